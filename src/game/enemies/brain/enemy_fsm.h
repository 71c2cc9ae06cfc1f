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

// One enemy, as the rest of the game knows him: weapons hit and stun him here, the alarm wakes him. He
// neither walks nor shoots himself: in each tick of play his Cycle chooses the module that does.
class EnemyFSM : public MasterFSM, public Unit {
public:
    // Created before the enemy's other components, so that its death handler runs first.
    static constexpr int kOrder = -10;

    // --- the enemy's parts
    Damageable& GetDamageable() const;
    EnemySkinHost* GetSkinHost() const { return skinHost_.Get(); }
    Targeting* GetTargeting() const { return targeting_.Get(); }
    EnemyRagdoll* TryGetRagdoll() const { return ragdoll_.Get(); }  // null for an enemy without one
    MovementModFSM* MovementMod() const { return movementMod_.Get(); }
    HearAlertModFSM* HearMod() const { return hearMod_.Get(); }
    AttackModFSM* AttackMod() const { return attackMod_.Get(); }

    // --- as a unit
    Vec3 Position() const override;
    UnitRole Role() const override { return UnitRole::Enemy; }
    bool IsTargetable() const override;
    SceneObject& HitBone() const override;  // the enemy's own object when he has no skin
    void TakeHit(const Hit& hit) override;
    void SetInSmoke(bool inSmoke) override;
    void ShowInSmoke(bool visible) override;
    // Sets IsTargetable until smoke changes it again. MeleeJohnnyFSM can then be targeted even while he
    // leaps.
    void EnableTargetableOverride(bool targetable);
    void DisableTargetableOverride() { isOverridingTargetable_ = false; }

    bool Died() const;
    virtual bool IsBoss() const { return false; }
    bool IsLastHit() const;  // whether the hero's next hit, with damage 1, will kill the enemy
    bool IsAggroed() const override;
    virtual bool IsMagnetic() const { return true; }  // whether magnetic weapons pull the hero to this enemy
    virtual bool CanPlayDeathSound() const { return true; }

    // --- what happens to the enemy
    virtual void Alert(Vec3 position);
    virtual void Stun(HitType type, Vec3 direction);
    virtual void Unstun();  // does nothing for a dead enemy
    bool Stunned() const { return stunned_; }
    void ShowCones(bool active);
    void OnSliced() { canInteractSmoke_ = false; }  // smoke doesn't affect the pieces of a sliced enemy

    void SwitchCurrent(ModuleFSM* next) override;
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

protected:
    virtual void Cycle(float delta) = 0;
    virtual void StopHearing() {}  // after the enemy's death: unsubscribes from noises
    void LookForHero();            // sends the enemy to where the hero is now
    bool IsCurrent(const ModuleFSM* module) const { return module && Current() == module; }

    Ref<MovementModFSM> movementMod_;
    Ref<HearAlertModFSM> hearMod_;  // may be null
    Ref<AttackModFSM> attackMod_;
    Ref<Targeting> targeting_;
    Ref<Damageable> damageable_;
    Ref<EnemySkinHost> skinHost_;
    Ref<EnemyRagdoll> ragdoll_;
    bool isTargetable_ = true;  // false while smoke hides the enemy
    bool isOverridingTargetable_ = false;
    bool stunned_ = false;

private:
    std::array<ModuleFSM*, 3> Modules() const;  // each may be null
    void SetVisible(bool visible);
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnPostDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    bool canInteractSmoke_ = true;
    bool isVisibleInAttack_ = false;
};

}  // namespace game
