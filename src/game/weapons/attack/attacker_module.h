#pragma once
#include <functional>
#include <string>

#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/character/held_weapon.h"

namespace game {

class IHittable;
class WeaponGameplayController;

// The hero's attack, which nobody orders: as long as he can move he looks for whom his weapon reaches, and
// strikes. Sits beside his mover.
class AttackerModule final : public SingletonMono<AttackerModule> {
public:
    Vector2Reference magnetic = SharedValues::magneticPull;
    std::function<bool()> holdsFire;  // while it says so, he starts no attack; may be empty

    Event<WeaponGameplayController*> EventWeaponChanged;

    // What he has in his hand now, which may be nothing. He takes it even while he cannot attack.
    void SetWeapon(WeaponGameplayController* weapon, const std::string& id = "");
    WeaponGameplayController* Weapon() const { return weapon_.Get(); }
    bool Attacking() const;  // from the order to the hit
    void StopAllAttacks();
    void SetPaused(bool isPaused);  // whoever is dead or has won stays as he is

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void RefreshAttacking(IHittable* target);
    void RefreshMagnetic(IHittable* target);
    void OnDeath() { SetEnabled(false); }
    void OnRevive() { SetPaused(false); }
    void OnFinished();
    void OnHit(IHittable*) { HeldWeapon::attacking = false; }

    Ref<WeaponGameplayController> weapon_;
    bool finished_ = false;
};

}  // namespace game
