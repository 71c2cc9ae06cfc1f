#include <limits>
#include <numeric>

#include "engine/scene/scene.h"
#include "game/character/skin_host.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/kinds/gem_hoarder.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/run_away.h"
#include "game/enemies/turret/turret.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/road/locations/location_specific.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level_content/devices/circuit.h"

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

// The enemy patrols along the way and back, or in a circle if `cycled`. Without a way he stands and looks
// around. An enemy who runs away runs to the way's end.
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

// The enemy stands and looks in one direction until he hears or sees the hero.
void StandStill(SceneObject& enemy) {
    if (PatrolModFSM* patrol = enemy.GetComponent<PatrolModFSM>())
        patrol->lookTime = std::numeric_limits<float>::infinity();
}

constexpr size_t kPhases = 12;  // more phases than a boss survives

// The boss or gem hoarder begins at the first place of his way. A hit, for a boss a heavy one, makes him run
// to the next place, where he turns to the middle of them all.
void SetRunPlaces(SceneObject& enemy, const std::vector<Vec3>& way) {
    const size_t count = way.size();
    BossRunnerModFSM* runner = enemy.GetComponent<BossRunnerModFSM>();
    if (!runner || count < 2) return;
    const Vec3 middle = std::accumulate(way.begin(), way.end(), kZero) / static_cast<float>(count);
    for (size_t i = 1; i <= kPhases; ++i)
        runner->bossPoints.push_back({way[i % count], LookRotation(middle - way[i % count])});
}

// After a boss has run to his next place, he patrols between there and the place before, where he left the
// hero. A boss who sprays walks on ahead instead: meeting the hero face to face each time, he would be too
// strong.
void SetBossRounds(SceneObject& boss, const std::vector<Vec3>& way) {
    const size_t count = way.size();
    BossBaseFSM* master = boss.GetComponent<BossBaseFSM>();
    if (count < 2 || !master) return;
    master->phasesType = BossBaseFSM::PhasesType::Patrol;
    const bool goesOn = dynamic_cast<BossStreamFSM*>(master) != nullptr;
    for (size_t i = 0; i < kPhases; ++i) {
        const size_t other = i == 0 || goesOn ? i + 1 : i - 1;
        master->patrolPointsGroups.push_back({way[i % count], way[other % count]});
    }
}

}  // namespace

void AddEnemyThings(ThingCatalogue& catalogue) {
    catalogue.Add("enemy", [](SceneObject& object, const ThingSettings& settings) {
        const EnemyKind& kind = ReadKind(settings, "enemy_johnny");
        Place(object, kind);
        if (EnemySkinHost* skin = object.GetComponent<EnemySkinHost>())
            object.AddComponent<LocationSpecific>([&](LocationSpecific& clothes) {
                clothes.uniqueString = kind.prefab.name;
                clothes.changeType = LocationSpecific::ChangeType::SkinnedMeshMat;
                clothes.skin = skin;
            });
        const std::vector<Vec3> way = settings.Points("way");
        SetRound(object, way, settings.Flag("cycled", false));
        if (settings.Flag("still", false)) StandStill(object);
        if (object.GetComponent<GemHoarderFSM>()) SetRunPlaces(object, way);
        if (object.GetComponent<TurrelFSM>()) JoinCircuit(object, settings);
    });
    catalogue.Add("boss", [](SceneObject& object, const ThingSettings& settings) {
        Place(object, ReadKind(settings, "boss_shotgun"));
        const std::vector<Vec3> way = settings.Points("way");
        SetRound(object, way, true);
        SetRunPlaces(object, way);
        SetBossRounds(object, way);
    });
}

}  // namespace game
