#pragma once
#include <vector>

#include "templates/weapons/weapon_kind.h"

namespace game {

const std::vector<WeaponKind>& WeaponKinds();
const WeaponKind& WeaponKindOf(std::string_view id);  // raises an error for an unknown id
// The weapon that the hero holds when he has no other. For a hero without a weapon of his own, it is the
// rookie's.
const WeaponKind& DefaultWeaponOf(HeroType hero);

// The template has a WeaponGameplayController and a WeaponVisual.
const Template& WeaponTemplate(const WeaponKind& kind);

}  // namespace game
