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

// Brings him back from death, once in a run. The level's flow sees that it will, and leaves him alone.
class RevivePerk : public PlayerPerk {
public:
    bool WillRevive() const override { return willRevive_; }
    bool IsReviving() const override { return isReviving_; }

    void OnStarted() override;

protected:
    virtual PrefsWrapperDeepSaveBool& ReviveUsed() const = 0;
    virtual bool NeedToRevive() const { return willRevive_; }
    virtual Routine DoEffect() = 0;  // of bringing him back

    // Sparks, then he stands up again, and the camera glides to him.
    Routine StandUp(float effectDelay, float wakeUpDelay);
    virtual void BeforeStandingUp() {}
    void EndReviving() { isReviving_ = false; }

private:
    void OnDeath();
    void StayDead();  // the level is lost in another way
    void StandAtStart() const;

    RoutineHandle reviving_;
    Vec3 startPos_{0};
    float cameraSmoothSpeed_ = 0;  // as it is in play
    bool willRevive_ = false;
    bool isReviving_ = false;
};

// He stands up where the level began. It is used before every other.
class ExtraLifePerk final : public RevivePerk {
public:
    float effectDelay = 0.7f;  // seconds
    float wakeUpDelay = 1.5f;

    void Bought() override;  // a new one counts again

protected:
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
};

// Those that wait until the extra life is used up.
class SpareRevivePerk : public RevivePerk {
protected:
    bool NeedToRevive() const override;
};

// Only a shell stays where he fell. He stands up at the start, in other colours.
class ImposterRevivePerk final : public SpareRevivePerk {
public:
    struct Data {
        float EffectDelay = 0.7f;  // seconds
        float WakeUpDelay = 1.5f;
        // Before it was used, and after.
        std::array<std::shared_ptr<Material>, 2> SkinMaterials, MasterSkinMaterials;
    } data;

    void OnTake() override { SetTexture(); }
    void OnLoad() override { SetTexture(); }
    void SetTexture() const;  // after whatever changed his looks

protected:
    void OnPostInstantiate() override { SetTexture(); }
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
    void BeforeStandingUp() override;
};

// He rises from the ground where he lies.
class ZombieRevivePerk final : public SpareRevivePerk {
public:
    const Template* effect = nullptr;
    float effectDelay = 0.7f;  // seconds
    float wakeUpDelay = 1.5f;
    float timeToRevive = 1.5f;  // from when he begins to rise

protected:
    PrefsWrapperDeepSaveBool& ReviveUsed() const override;
    Routine DoEffect() override;
};

}  // namespace game
