#include "game/weapons/attack/cheat_player_jumps.h"

#include "engine/scene/scene_object.h"
#include "game/core/units/breakables_util.h"

namespace game {

void CheatPlayerJumpsUtility::CheatDoorOpen(const SceneObject&) {}

void CheatPlayerJumpsUtility::CheatBreakProps(const SceneObject& hero) {
    constexpr float kRadius = 2, kPush = 0.1f;
    BreakablesUtil::AoeBreak(hero.Position(), kRadius, MaskOf(layers::kGlass), BreakSource::FromExplosion,
                             kPush);
}

}  // namespace game
