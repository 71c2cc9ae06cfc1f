#pragma once
#include <functional>
#include <string>

#include "game/base/shared_values.h"
#include "game/base/singletons.h"
#include "game/character/held_weapon.h"

namespace game {

class IHittable;
class WeaponGameplayController;

// The hero attacks by himself: as long as he can move, this looks for a target within his weapon's reach, and
// strikes. Sits on the hero's object.
class AttackerModule final : public SingletonMono<AttackerModule> {
public:
    Vector2Reference magnetic = SharedValues::magneticPull;
    std::function<bool()> holdsFire;  // while it returns true, the hero starts no attack; may be empty

    Event<WeaponGameplayController*> EventWeaponChanged;

    // Puts a weapon into the hero's hand; null empties it. This also works while he cannot attack.
    void SetWeapon(WeaponGameplayController* weapon, const std::string& id = "");
    WeaponGameplayController* Weapon() const { return weapon_.Get(); }
    bool Attacking() const;  // from the start of an attack to its hit
    void StopAllAttacks();
    void SetPaused(bool isPaused);  // a hero who is dead or has won stays paused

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
