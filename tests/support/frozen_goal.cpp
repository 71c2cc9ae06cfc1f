#include "support/frozen_goal.h"

#include "game/base/hierarchy_ext.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/modes/frozen/boss_door.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/coffee.h"
#include "game/modes/mech/mech.h"

namespace game {
namespace {
// Before the mech; but first at a guard who attacks the hero from near.
Vec3 WhereToStand(const Mech& mech) {
    constexpr float kNear = 8;  // metres
    const Vec3 hero = HeroPlace();
    const EnemyFSM* guard = EnemyCollection::instance->GetNearest(hero);
    if (guard && guard->IsAggroed() && glm::distance(guard->Position(), hero) < kNear)
        return guard->Position();
    return mech.Object().Position() - kForward * 3.0f;
}
}  // namespace

std::optional<Vec3> FrozenGoal() {
    for (const Coffee* coffee : Find<Coffee>()) return coffee->Object().Position();
    for (const ElectricBossDoor* door : Find<ElectricBossDoor>())
        if (door->IsOpened()) return std::nullopt;  // boxes that are still frozen don't matter any more
    for (const BoxFrozen* box : Find<BoxFrozen>()) {
        if (!box->IsBroken()) return box->Object().Position();
        if (box->HasBoss() && box->robotBoss && !box->robotBoss->Died()) return box->robotBoss->Position();
    }
    if (const auto mechs = Find<Mech>(); !mechs.empty()) return WhereToStand(*mechs.front());
    return std::nullopt;
}

}  // namespace game
