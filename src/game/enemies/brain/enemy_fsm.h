#pragma once
#include <array>

#include "game/core/units/targets.h"
#include "game/enemies/brain/master.h"

namespace game {

class AttackModFSM;
class Damageable;
class EnemyRagdoll;
class EnemySkinHost;
class HearAlertModFSM;
class MovementModFSM;
class Targeting;

// One enemy, as the rest of the game knows him: weapons hit him here, traps stun him, the alarm wakes him.
// He neither walks nor shoots himself: in each tick of play his Cycle chooses the module that does.
class EnemyFSM : public MasterFSM, public Unit {
public:
    static constexpr int kOrder = -10;  // wakes first, so that he hears of his death before his body does

    // --- what he is made of
    Damageable& GetDamageable() const;
    EnemySkinHost* GetSkinHost() const { return skinHost_.Get(); }
    Targeting* GetTargeting() const { return targeting_.Get(); }
    EnemyRagdoll* TryGetRagdoll() const { return ragdoll_.Get(); }  // null when he has none
    MovementModFSM* MovementMod() const { return movementMod_.Get(); }
    HearAlertModFSM* HearMod() const { return hearMod_.Get(); }
    AttackModFSM* AttackMod() const { return attackMod_.Get(); }

    // --- as a unit
    Vec3 Position() const override;
    UnitRole Role() const override { return UnitRole::Enemy; }
    bool IsTargetable() const override;
    SceneObject& HitBone() const override;  // he himself when he has no skin
    void TakeHit(const Hit& hit) override;
    void SetInSmoke(bool inSmoke) override;
    void ShowInSmoke(bool visible) override;
    // Overrides what smoke says until the next change; see the subclasses for who respects it longer.
    void EnableTargetableOverride(bool targetable);
    void DisableTargetableOverride() { isOverridingTargetable_ = false; }

    bool Died() const;
    virtual bool IsBoss() const { return false; }
    bool IsLastHit() const;  // whether a hit of the hero that begins now will kill him
    bool IsAggroed() const override;
    virtual bool IsMagnetic() const { return true; }  // whether magnetic weapons may pull him
    virtual bool CanPlayDeathSound() const { return true; }

    // --- what happens to him
    virtual void Alert(Vec3 position);
    virtual void Stun(HitType type, Vec3 direction);
    virtual void Unstun();  // a dead one stays dead
    bool Stunned() const { return stunned_; }
    void ShowCones(bool active);
    void OnSliced() { canInteractSmoke_ = false; }  // smoke neither hides nor shows his pieces

    void SwitchCurrent(ModuleFSM* next) override;
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

protected:
    virtual void Cycle(float delta) = 0;
    virtual void StopHearing() {}  // he is dead and cut up, if anybody wanted that
    void LookForHero();            // at the place where the hero is now
    bool IsCurrent(const ModuleFSM* module) const { return module && Current() == module; }

    Ref<MovementModFSM> movementMod_;
    Ref<HearAlertModFSM> hearMod_;  // may be none
    Ref<AttackModFSM> attackMod_;
    Ref<Targeting> targeting_;
    Ref<Damageable> damageable_;
    Ref<EnemySkinHost> skinHost_;
    Ref<EnemyRagdoll> ragdoll_;
    bool isTargetable_ = true;  // smoke clears it
    bool isOverridingTargetable_ = false;
    bool stunned_ = false;

private:
    std::array<ModuleFSM*, 3> Modules() const;  // each may be none
    void SetVisible(bool visible);
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnPostDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    bool canInteractSmoke_ = true;
    bool isVisibleInAttack_ = false;
};

}  // namespace game
