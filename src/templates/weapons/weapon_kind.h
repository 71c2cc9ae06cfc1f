#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/types/hero_id.h"

namespace game {

class WeaponModificationSO;

// Something that makes a weapon better, as shops offer it.
struct WeaponUpgradeKind {
    std::string id;
    std::string name, description;  // English
    int price = 300;                // money
    std::vector<std::shared_ptr<WeaponModificationSO>> modifications;
};

// All that one weapon of the hero is. Each has a file in kinds/ and a line in weapon_kinds.cpp; items, shops,
// icons and heroes follow from them.
struct WeaponKind {
    std::string id;
    std::string name;         // English
    std::string description;  // what it does, in three or four words
    HeroType hero = kNoHero;  // whose own it is; none: anybody's
    bool isDefault = false;   // he has it from the start
    int rarity = 1;           // of PlayerItem::RarityType
    int price = 300;          // money
    // Also drawn as its icon. In the hand, forward is where the forearm points and up where the thumb does.
    std::shared_ptr<Mesh> (*model)() = nullptr;
    void (*build)(SceneObject& weapon) = nullptr;
    std::vector<WeaponUpgradeKind> upgrades;
};

}  // namespace game
