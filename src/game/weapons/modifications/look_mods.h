#pragma once
#include <functional>
#include <memory>

#include "game/weapons/modifications/weapon_modification_so.h"

namespace game {

class IEffect;
class SkinChange;

// With every attack the hero looks like a master for a second.
class ChangeSkinOnEatSO final : public WeaponModificationSO {
public:
    struct Skins {
        std::shared_ptr<const SkinChange> master;  // null: the hero looks like a master already
        std::shared_ptr<const SkinChange> normal;
    };
    // Returns the looks of the hero whom the player has chosen. They must not replace his bones, as that
    // would restart his animation in the middle of the attack.
    std::function<Skins()> selectedSkins;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;

private:
    void OnAttackStart(IHittable* target);
    static void Wear(const SkinChange& skin);

    Skins skins_;
    bool transformed_ = false;
};

// Another swing for a weapon that hits several enemies at once.
class MeleeSplashChangeSO final : public WeaponModificationSO {
public:
    int newAnimStyle = 0;
    float newDistance = 3;               // metres
    float newSplashAng = 150;            // degrees
    std::shared_ptr<IEffect> newEffect;  // plays when the hero draws back; null: the old effect stays

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
};

// The explosion when a symbiont takes a body. This class only stands for the upgrade:
// WeaponSymbiontAttackElement makes the explosion as soon as the weapon has one.
class SymbiontAOEModSO final : public WeaponModificationSO {};

}  // namespace game
