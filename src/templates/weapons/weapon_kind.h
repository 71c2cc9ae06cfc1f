#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/types/hero_id.h"

namespace game {

class WeaponModificationSO;

// An upgrade of a weapon, as shops offer it.
struct WeaponUpgradeKind {
    std::string id;
    std::string name, description;  // English
    int price = 300;                // money
    std::vector<std::shared_ptr<WeaponModificationSO>> modifications;
};

// Everything about one of the hero's weapons. Each has a file in kinds/ and a line in weapon_kinds.cpp; its
// item, icon and shop entries are made from this.
struct WeaponKind {
    std::string id;
    std::string name;         // English
    std::string description;  // what it does, in a few words
    HeroType hero = kNoHero;  // the hero to whom the weapon belongs; kNoHero if all can have it
    bool isDefault = false;   // `hero` has it from the start
    int rarity = 1;           // a value of PlayerItem::RarityType
    int price = 300;          // money
    // The mesh, from which the icon is drawn, too. In the hand, its forward axis points along the forearm,
    // and its up axis along the thumb.
    std::shared_ptr<Mesh> (*model)() = nullptr;
    void (*build)(SceneObject& weapon) = nullptr;
    std::vector<WeaponUpgradeKind> upgrades;
};

}  // namespace game
