#pragma once
#include <functional>
#include <memory>

#include "game/weapons/modifications/weapon_modification_so.h"

namespace game {

class IEffect;
class SkinChange;

// With every attack the hero is his master self for a second.
class ChangeSkinOnEatSO final : public WeaponModificationSO {
public:
    struct Skins {
        std::shared_ptr<const SkinChange> master;  // none: he is his master self already
        std::shared_ptr<const SkinChange> normal;
    };
    // Of the hero who plays. They must leave his bones alone: the weapon hangs on them.
    std::function<Skins()> selectedSkins;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;

private:
    void OnAttackStart(IHittable* target);
    static void Wear(const SkinChange& skin);

    Skins skins_;
    bool transformed_ = false;
};

// Another swing for a weapon that hits several at once.
class MeleeSplashChangeSO final : public WeaponModificationSO {
public:
    int newAnimStyle = 0;
    float newDistance = 3;               // units
    float newSplashAng = 150;            // degrees
    std::shared_ptr<IEffect> newEffect;  // when he draws back; none: the old one stays

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
};

// The burst with which a symbiont takes a body. His weapon makes it itself as soon as it has an upgrade.
class SymbiontAOEModSO final : public WeaponModificationSO {};

}  // namespace game
