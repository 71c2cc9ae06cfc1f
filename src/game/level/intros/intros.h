#pragma once
#include "game/level/intros/level_with_intro.h"

namespace game {

// The boss of the level, under his name.
class BossFightIntro final : public LevelWithIntro {
public:
    std::string toxicBossID, iceBossID;  // those whose names are written in their own manner

    BossFightIntro() { titleTime_ = 0.2f; }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

// One of the golden enemies, from their midst.
class GemRushIntro final : public LevelWithIntro {
protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

// A look at one place, for as long as the caller wants.
class FrozenLevelIntro final : public LevelWithIntro {
public:
    Event<> CameraOnPosition;

    void SetTarget(Vec3 point) { target_ = point; }
    void ReturnToPlayer() { MoveToPlayer(); }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
    void ShowTitle() override { CameraOnPosition(); }

private:
    Vec3 target_{0};
};

// The mech that waits to be taken.
class MechHijackIntro final : public LevelWithIntro {
public:
    void Init(SceneObject& mech) { mech_ = &mech; }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;

private:
    Ref<SceneObject> mech_;
};

// Shown more than once in a level: whom the zombies got, or might get.
class ZombieModeInfectionIntro final : public LevelWithIntro {
public:
    bool failed = false;  // the camera stays with the lost ones

    void SetTarget(Vec3 point) { target_ = point; }
    void SetText(std::string text) { text_ = std::move(text); }
    void RemoveDelay() { delay_ = 0; }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
    void ShowTitle() override;

private:
    Vec3 target_{0};
    std::string text_;
};

// The first zombie of the level.
class ZombieModeSurvivalIntro final : public LevelWithIntro {
protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

}  // namespace game
