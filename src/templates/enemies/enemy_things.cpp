#include "game/enemies/modules/patrol.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level/layout/things.h"

namespace game {
namespace {

std::string KnownNames() {
    std::string names;
    for (const EnemyKind* kind : EnemyKinds()) names += (names.empty() ? "" : ", ") + kind->prefab.name;
    return names;
}

// Along the way and back, or round and round; without a way he stands and turns about.
void SetRound(SceneObject& enemy, const ThingSettings& settings) {
    const std::vector<Vec3> way = settings.Points("way");
    const bool cycled = settings.Flag("cycled", false);
    PatrolModFSM* patrol = enemy.GetComponent<PatrolModFSM>();
    if (!patrol) return;
    patrol->patrolMode =
        way.size() > 1 ? PatrolModFSM::PatrolMode::Patrol : PatrolModFSM::PatrolMode::Rotation;
    patrol->points = way;
    patrol->cycled = cycled;
}

}  // namespace

void AddEnemyThings(ThingCatalogue& catalogue) {
    catalogue.Add("enemy", [](SceneObject& object, const ThingSettings& settings) {
        const EnemyKind* kind = FindEnemyKind(settings.Text("kind", "enemy_johnny"));
        if (!kind) settings.Complain("kind", "one of " + KnownNames());
        object.SetName(kind->prefab.name);
        kind->prefab.build(object);
        SetRound(object, settings);
    });
}

}  // namespace game
