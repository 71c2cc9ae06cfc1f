#include "support/zombie_goal.h"

#include <algorithm>

#include "game/base/hierarchy_ext.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/level_end_node.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/modes/infection/hostage_group.h"
#include "game/modes/survival/zombie_spawner.h"

namespace game {
namespace {
Vec3 NearestOf(const auto& things) {
    const Vec3 hero = HeroPlace();
    const auto distance = [&](const auto* thing) { return glm::distance(thing->Object().Position(), hero); };
    return (*std::ranges::min_element(things, {}, distance))->Object().Position();
}
}  // namespace

std::optional<Vec3> ZombieGoal() {
    const std::vector<HostageGroup*> groups = Find<HostageGroup>();
    if ((groups.empty() && !ZombieSpawner::instance) || LevelEndNode::instance->IsOpen()) return std::nullopt;
    const CureOnCharacter* carried = CureOnCharacter::instance.Get();
    if (!groups.empty() && carried && carried->HasCure()) {
        std::vector<HostageGroup*> ill = groups;
        std::erase_if(ill, [](const HostageGroup* group) { return !group->IsInfected(); });
        return NearestOf(ill.empty() ? groups : ill);
    }
    const std::vector<CurePickup*> cures = Find<CurePickup>();
    if (!groups.empty() && !cures.empty()) return NearestOf(cures);
    std::vector<EnemyFSM*> enemies;
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (enemy && !enemy->Died()) enemies.push_back(enemy.Get());
    return enemies.empty() ? Vec3{8, 0, 12} : NearestOf(enemies);
}

}  // namespace game
