#pragma once
#include <string>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

struct FigureLook;
struct FigureStyle;

// One kind of enemy. Each has a file of its own below this folder, and a name in the list of enemy_kinds.cpp.
struct EnemyKind {
    Template prefab;                     // its name is what level files call him
    std::string id;                      // of his table of numbers; several kinds may share one
    const FigureStyle* style = nullptr;  // in which his portrait shows him; machines have none
};

// What he wears, the same for all of his kind.
const std::shared_ptr<const FigureLook>& LookOf(const EnemyKind& kind);

}  // namespace game
