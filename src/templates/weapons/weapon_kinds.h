#pragma once
#include <vector>

#include "templates/weapons/weapon_kind.h"

namespace game {

const std::vector<WeaponKind>& WeaponKinds();
const WeaponKind& WeaponKindOf(std::string_view id);  // an error for an id that there is not
// Held by the hero when he has nothing else; what the rookie has, when he has none of his own.
const WeaponKind& DefaultWeaponOf(HeroType hero);

// With a WeaponGameplayController and a WeaponVisual.
const Template& WeaponTemplate(const WeaponKind& kind);

}  // namespace game
