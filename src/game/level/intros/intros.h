#pragma once
#include "game/level/intros/level_with_intro.h"

namespace game {

// Shows the boss of the level and his name.
class BossFightIntro final : public LevelWithIntro {
public:
    std::string toxicBossID, iceBossID;  // bosses whose names have a look of their own

    BossFightIntro() { titleTime_ = 0.2f; }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

// Shows the golden enemy who is nearest to the middle of them all.
class GemRushIntro final : public LevelWithIntro {
protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

// Shows one place until the caller sends the camera back.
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

// Shows the mech that the hero can take over.
class MechHijackIntro final : public LevelWithIntro {
public:
    void Init(SceneObject& mech) { mech_ = &mech; }

protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;

private:
    Ref<SceneObject> mech_;
};

// Shows people whom zombies have infected or may infect, with a text of the caller's. Can be used repeatedly.
class ZombieModeInfectionIntro final : public LevelWithIntro {
public:
    bool failed = false;  // the camera stays at the target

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

// Shows the first zombie of the level.
class ZombieModeSurvivalIntro final : public LevelWithIntro {
protected:
    bool InitTarget(Vec3& target) override;
    void InitLabel(UIBossFightLabel::BossType& type, std::string& text) override;
};

}  // namespace game
