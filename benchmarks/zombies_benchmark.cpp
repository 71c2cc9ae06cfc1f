#include <benchmark/benchmark.h>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_survival_perk.h"
#include "templates/enemies/enemy_kinds.h"

using namespace game;

namespace {

// Twenty zombies, and those of the waves, around a hero who has every perk at its highest level. Neither he
// nor the twenty can die.
struct FullFight {
    FullFight() {
        KeyValueStore::Shared().Close();
        Input::SetScreen({540, 960});
        Random::Seed(1);
        RunOptions options;
        options.level = "zombies/car_park";
        StartGame(world, options);
        world.Tick(90 * 3);
        Input::Press(1, {0.5f, 0.7f});  // the hero runs, and play begins
        world.Tick();
        Input::Move(1, {0.5f, 0.6f});
        world.Tick(90);
        Input::Release(1);
        if (!SurvivalPerkLevels::current) throw Error("the waves did not begin");
        PlayerStatsHandler::instance->EventPreDamage.Add(
            PlayerStatsHandler::instance.Get(), [](HitType, Component*, float& damage) { damage = 0; });
        for (const auto& [perk, weight] : ItemsCatalogue().survivalPerks)
            for (int level = 0; level <= SurvivalPerkLevels::kHighest; ++level)
                SurvivalPerkLevels::current->UpgradePerk(perk->id, "Free");
        for (int i = 0; i < 20; ++i) AddZombie(Yaw(static_cast<float>(i) * 18) * kForward * 5.0f);
        world.Tick(90 * 5);
    }
    void AddZombie(Vec3 way) {
        const Vec3 hero = PlayerStatsHandler::instance->Object().Position();
        const Vec3 place = Navigation::Current().SamplePosition(hero + way, 10).value_or(hero);
        SceneObject& zombie = world.Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {place});
        EnemyFSM* const added[] = {zombie.GetComponent<EnemyFSM>()};
        added[0]->GetDamageable().SetHealth(1e9f);
        EnemyCollection::AddEnemies(added);
    }
    World world;
};

// Aim: less than 4 ms on one core.
void TickFullFight(benchmark::State& state) {
    FullFight fight;
    for (auto _ : state) fight.world.Tick();
    state.counters["living"] = EnemyCollection::instance->GetEnemiesLeft();
}
BENCHMARK(TickFullFight)->Unit(benchmark::kMicrosecond);

}  // namespace
