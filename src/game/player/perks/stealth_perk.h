#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class IHittable;
class PlayerWeapon;

// While the hero stands still he hides inside something harmless. Until he moves on, enemies ignore him, and
// he starts no attack.
class StealthPerk final : public PlayerPerk {
public:
    const Template* stealthPrefab = nullptr;     // the object in which the hero hides
    const Template* hideEffectPrefab = nullptr;  // may be null
    // If true, only the hero's weapon disappears, and his body stays visible in place of `stealthPrefab`.
    bool showAsCharacter = true;

    bool Detectable() const { return !hidden_; }
    // Sets another way to hide. A hero who is hiding changes to it at once.
    void Setup(const Template* hideEffect, const Template* stealth, bool asCharacter);

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void Hide(bool silent = false);
    void Show();
    void ShowModel();

    void OnMoveBegin();
    void OnMoveEnd();
    void OnWeaponAcquired(PlayerWeapon& weapon);
    void OnAttackOrdered(IHittable*);
    void OnAttackDone();
    void OnRevive();

    Ref<SceneObject> model_;
    bool hidden_ = false;
    bool moving_ = false;
    bool inAttackAnimation_ = false;  // an attack was ordered, and hasn't been carried out yet
    bool hideAfterAttack_ = false;
};

}  // namespace game
