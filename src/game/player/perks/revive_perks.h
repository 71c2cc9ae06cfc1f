#pragma once
#include <array>
#include <memory>

#include "engine/routines/routine.h"
#include "game/core/save/saved_value.h"
#include "game/player/inventory/player_perk.h"

namespace engine {
class Material;
}

namespace game {

// Brings the hero back from death, once in a run. The level's flow asks the perk, and doesn't end the level
// while it will revive him.
class RevivePerk : public PlayerPerk {
public:
    bool WillRevive() const override { return willRevive_; }
    bool IsReviving() const override { return isReviving_; }

    void OnStarted() override;

protected:
    virtual PrefsWrapperDeepSaveBool& ReviveUsed() const = 0;
    virtual bool NeedToRevive() const { return willRevive_; }
    virtual Routine DoEffect() = 0;  // shows and carries out the revival

    // Shows sparks, lets the hero stand up again, and makes the camera glide to him.
    Routine StandUp(float effectDelay, float wakeUpDelay);
    virtual void BeforeStandingUp() {}
    void EndReviving() { isReviving_ = false; }

private:
    void OnDeath();
    void StayDead();  // the level was lost, so the hero isn't revived any more
    void StandAtStart() const;

    RoutineHandle reviving_;
    Vec3 startPos_{0};
    float cameraSmoothSpeed_ = 0;  // the camera's ordinary smoothSpeed
    bool willRevive_ = false;
    bool isReviving_ = false;
};

// Lets the hero stand up where the level began; in the frozen base, where he fell. This perk is used up
// before the other revive perks.
class ExtraLifePerk final : public RevivePerk {
public:
    float effectDelay = 0.7f;  // seconds
    float wakeUpDelay = 1.5f;

    void Bought() override;  // a newly bought perk can revive the hero again

protected:
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
};

// Revive perks that work only after the extra life is used up.
class SpareRevivePerk : public RevivePerk {
protected:
    bool NeedToRevive() const override;
};

// Leaves an empty shell where the hero fell, and lets him stand up like the extra life, in other colours.
class ImposterRevivePerk final : public SpareRevivePerk {
public:
    struct Data {
        float EffectDelay = 0.7f;  // seconds
        float WakeUpDelay = 1.5f;
        // The hero's materials before and after the revival.
        std::array<std::shared_ptr<Material>, 2> SkinMaterials, MasterSkinMaterials;
    } data;

    void OnTake() override { SetTexture(); }
    void OnLoad() override { SetTexture(); }
    void SetTexture() const;  // must be called again whenever the hero's skin has changed

protected:
    void OnPostInstantiate() override { SetTexture(); }
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
    void BeforeStandingUp() override;
};

// Lets the hero rise from the ground where he lies.
class ZombieRevivePerk final : public SpareRevivePerk {
public:
    const Template* effect = nullptr;
    float effectDelay = 0.7f;  // seconds
    float wakeUpDelay = 1.5f;
    float timeToRevive = 1.5f;  // seconds that the hero takes to rise

protected:
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
};

}  // namespace game
