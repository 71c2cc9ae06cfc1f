#pragma once
#include <string>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

struct FigureLook;
struct FigureStyle;

// One kind of enemy. Each is defined in a file below this folder, and named in the list of enemy_kinds.cpp.
struct EnemyKind {
    Template prefab;  // the template's name is the one that level files use
    std::string id;   // name of the table with the enemy's numbers; several kinds may share a table
    const FigureStyle* style = nullptr;  // the style for the enemy's portrait; null for machines
};

// The look that all enemies of a kind share.
const std::shared_ptr<const FigureLook>& LookOf(const EnemyKind& kind);

}  // namespace game
