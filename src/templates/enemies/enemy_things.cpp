#include "engine/scene/scene.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/run_away.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level/layout/things.h"

namespace game {
namespace {

const EnemyKind& ReadKind(const ThingSettings& settings, const std::string& otherwise) {
    if (const EnemyKind* kind = FindEnemyKind(settings.Text("kind", otherwise))) return *kind;
    std::string names;
    for (const EnemyKind* kind : EnemyKinds()) names += (names.empty() ? "" : ", ") + kind->prefab.name;
    settings.Complain("kind", "one of " + names);
}

void Place(SceneObject& object, const EnemyKind& kind) {
    object.SetName(kind.prefab.name);
    kind.prefab.build(object);
}

// Along the way and back, or round and round; without a way he stands and turns about.
void SetRound(SceneObject& enemy, const std::vector<Vec3>& way, bool cycled) {
    if (PatrolModFSM* patrol = enemy.GetComponent<PatrolModFSM>()) {
        using Mode = PatrolModFSM::PatrolMode;
        patrol->patrolMode = way.size() > 1 ? Mode::Patrol : Mode::Rotation;
        patrol->points = way;
        patrol->cycled = cycled;
    }
    if (RunAwayModFSM* flight = enemy.GetComponent<RunAwayModFSM>(); flight && !way.empty()) {
        SceneObject& goal = enemy.Scene()->Create("Goal");
        goal.SetPosition(way.back());
        flight->target = &goal;
    }
}

// A boss begins at the first place of his way. Each heavy blow drives him to the next one, and he walks up
// and down from there.
void SetBossPlaces(SceneObject& boss, const std::vector<Vec3>& way) {
    constexpr size_t kPhases = 12;
    const size_t count = way.size();
    BossRunnerModFSM* runner = boss.GetComponent<BossRunnerModFSM>();
    BossBaseFSM* master = boss.GetComponent<BossBaseFSM>();
    if (count < 2 || !runner || !master) return;
    master->phasesType = BossBaseFSM::PhasesType::Patrol;
    for (size_t i = 0; i < kPhases; ++i) {
        const Vec3 here = way[i % count], next = way[(i + 1) % count];
        master->patrolPointsGroups.push_back({here, next});
        runner->bossPoints.push_back({next, LookRotation(way[(i + 2) % count] - next)});
    }
}

}  // namespace

void AddEnemyThings(ThingCatalogue& catalogue) {
    catalogue.Add("enemy", [](SceneObject& object, const ThingSettings& settings) {
        Place(object, ReadKind(settings, "enemy_johnny"));
        SetRound(object, settings.Points("way"), settings.Flag("cycled", false));
    });
    catalogue.Add("boss", [](SceneObject& object, const ThingSettings& settings) {
        Place(object, ReadKind(settings, "boss_shotgun"));
        const std::vector<Vec3> way = settings.Points("way");
        SetRound(object, way, true);
        SetBossPlaces(object, way);
    });
}

}  // namespace game
