#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class IHittable;
class PlayerWeapon;

// Standing still he is nobody: he hides in something harmless, until he moves on or strikes.
class StealthPerk final : public PlayerPerk {
public:
    const Template* stealthPrefab = nullptr;     // what he hides in
    const Template* hideEffectPrefab = nullptr;  // may be none
    // Only his weapon disappears, and his body stays in sight.
    bool showAsCharacter = true;

    bool Detectable() const { return !hidden_; }
    // Another way to hide. If he hides already he changes at once.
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
    bool inAttackAnimation_ = false;  // ordered, and not carried out yet
    bool hideAfterAttack_ = false;
};

}  // namespace game
