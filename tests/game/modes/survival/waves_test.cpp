#include "engine/canvas/text.h"
#include "game/base/math_ext.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/modes/survival/damage_throttler.h"
#include "game/modes/survival/experience_bar.h"
#include "game/modes/survival/experience_controller.h"
#include "game/modes/survival/perk_pieces.h"
#include "game/modes/survival/perks_config.h"
#include "game/modes/survival/perks_controller.h"
#include "game/modes/survival/projectile_direction.h"
#include "game/modes/survival/wave_widget.h"
#include "game/modes/survival/zombie_spawner.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "support/furnished_floor.h"
#include "support/road_place.h"
#include "templates/modes/survival/survival.h"

namespace game {
namespace {
using survival::PerkPauseState;

class WavesTest : public FurnishedFloor {
protected:
    WavesTest() {
        LevelProgress::current = &road_;
        SurvivalConfigsCollection::shared = &SurvivalConfigs();
    }
    ~WavesTest() override {
        SurvivalConfigsCollection::shared = nullptr;
        LevelProgress::current = nullptr;
    }

private:
    RoadPlace road_;
};

TEST_F(WavesTest, InACrowdHeTakesOneBlowASecond) {
    hero.AddComponent<CharacterDamageThrottler>();
    world.Tick();
    const struct {
        const char* what;
        float after, damage;  // `after`: seconds since the previous blow
        bool hurts;
    } blows[] = {
        {"what his armour took", 0, 0, false},
        {"the first", 0, 1, true},
        {"another zombie's", 0.5f, 1, false},
        {"a second later", 0.6f, 1, true},
    };
    for (const auto& blow : blows) {
        SCOPED_TRACE(blow.what);
        Pass(blow.after);
        const float before = Stats().Health();
        Stats().GetHit(HitType::Indirect, nullptr, blow.damage, kZero);
        EXPECT_EQ(Stats().Health() < before, blow.hurts);
    }
}

TEST_F(WavesTest, AWaveIsOverWhenTheLastOfItFalls) {
    Put("zombie_hole", {40, 0, 0});
    const Template& zombie = FindEnemyKind("enemy_zombie")->prefab;
    ZombieSpawner& waves = Create("waves").AddComponent<ZombieSpawner>();
    waves.InitSpawnPoints();
    EnemyCollection::instance->EventEnemyKill.Add(&waves,
                                                  [&](EnemyFSM& fallen) { waves.OnEnemyDeath(fallen); });
    int completed = 0, ended = 0;
    waves.WaveCompleted.Add(&waves, [&] { ++completed; });
    waves.WavesEnded.Add(&waves, [&] { ++ended; });
    std::vector<Ref<EnemyFSM>> came;
    waves.EventEnemyAdded.Add(&waves, [&](ZombieFSM*) {
        came.push_back(EnemyCollection::AllEnemies().back());
        if (completed > 0) return;
        EXPECT_EQ(came.back()->GetDamageable().Health(), 5);
        EXPECT_EQ(came.back()->GetComponent<LootOnDeath>()->lootAmount, 3);
    });
    EnemyFSM& guard = AddGuard({-40, 0, 0});
    waves.StartWaves({{{{&zombie, 2, 3, 5}}}, {{{&zombie, 1, 1, 1}}}, {{{&zombie, 1, 1, 1}}}}, 1);

    const struct {
        const char* what;
        std::function<void()> happens;
        float seconds;
        int came, completed, ended;
    } moments[] = {
        {.what = "the first", .happens = [] {}, .seconds = 1.1f, .came = 1},
        {.what = "he falls, but there is one to come", .happens = [&] { Kill(*came[0]); }, .came = 1},
        {.what = "the second", .happens = [] {}, .seconds = 1.1f, .came = 2},
        {.what = "somebody else falls", .happens = [&] { Kill(guard); }, .seconds = 0.1f, .came = 2},
        {.what = "the last", .happens = [&] { Kill(*came[1]); }, .came = 2, .completed = 1},
        {.what = "the next wave",
         .happens = [&] { waves.StartNextWave(); },
         .seconds = 1.1f,
         .came = 3,
         .completed = 1},
        {.what = "one who changes sides is not waited for",
         .happens = [&] { EnemyCollection::instance->DestroyEnemyFsm(*came[2]); },
         .seconds = 0.1f,
         .came = 3,
         .completed = 2},
        {.what = "the last wave",
         .happens = [&] { waves.StartNextWave(); },
         .seconds = 1.1f,
         .came = 4,
         .completed = 2},
        {.what = "that was all",
         .happens = [&] { Kill(*came[3]); },
         .seconds = 2,
         .came = 4,
         .completed = 2,
         .ended = 1},
    };
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        moment.happens();
        Pass(moment.seconds);
        EXPECT_EQ(std::ssize(came), moment.came);
        EXPECT_EQ(completed, moment.completed);
        EXPECT_EQ(ended, moment.ended);
    }
}

TEST_F(WavesTest, ExperienceTakesHimOneLevelUpAtATimeAndTheRestIsKept) {
    SurvivalModeConfig config;
    config.experienceForLevel = {10, 20, 30};
    ExperienceController& experience =
        Create().AddComponent<ExperienceController>([&](ExperienceController& made) {
            made.bar = AddSurvivalScreens().experienceBar;
            made.config = &config;
        });
    const struct {
        const char* what;
        RewardItem item;
        bool dead;
        int level, left;
    } gains[] = {
        {"a coin", {RewardType::Money, 50}, false, 0, 0},
        {"some", {RewardType::SurvivalExperience, 9}, false, 0, 9},
        {"what flies to a dead man", {RewardType::SurvivalExperience, 9}, true, 0, 9},
        {"enough for two levels", {RewardType::SurvivalExperience, 24}, false, 1, 23},
        {"the second comes with the next", {RewardType::SurvivalExperience, 1}, false, 2, 4},
        {"there is nothing above the last", {RewardType::SurvivalExperience, 100}, false, 2, 4},
    };
    for (const auto& gain : gains) {
        SCOPED_TRACE(gain.what);
        if (gain.dead) Stats().Death(kUp, true);
        experience.StartRoutine(experience.OnItemVisualised(gain.item, kZero, {}));
        if (gain.dead) Stats().Revive();
        EXPECT_EQ(experience.CurrentLevel(), gain.level);
        EXPECT_NEAR(experience.CalculateCurrentLevelProgress() *
                        static_cast<float>(config.GetExperienceForLevel(gain.level)),
                    gain.left, 0.01f);
    }
}

TEST_F(WavesTest, BetweenWavesOnlyWhatHelpsAgainstTheNextOneWorks) {
    constexpr float kLongest = 15;  // seconds within which each perk acts
    const auto works = [&] {
        for (const survival::Mine* mine : world.FindAll<survival::Mine>()) Destroy(mine->Object());
        for (const PlayerProjectile* shot : world.FindAll<PlayerProjectile>()) Destroy(shot->Object());
        world.Tick();
        const float health = Stats().Health();
        const auto acts = [&] {
            return Stats().Health() > health || world.FindFirst<survival::Mine>() ||
                   world.FindFirst<PlayerProjectile>();
        };
        return PassUntil(acts, kLongest);
    };
    const struct {
        const char* perk;
        bool betweenWaves;
    } cases[] = {{"rpg", false},      {"grenade", false}, {"swirlfin", false},
                 {"shuriken", false}, {"mine", true},     {"healthRegen", true}};
    for (const auto& [perk, betweenWaves] : cases) {
        const TableRow row(perk);
        SurvivalPerksController& perks = Create().AddComponent<SurvivalPerksController>();
        Stats().AddHealthArmor(1 - Stats().Health(), 0);
        perks.UpgradePerk(perk, "Free");
        EXPECT_TRUE(works());
        perks.RetainPerksPause(PerkPauseState::PausedBetweenWaves);
        EXPECT_EQ(works(), betweenWaves);
        perks.RetainPerksPause(PerkPauseState::PausedCompletely);
        EXPECT_FALSE(works()) << "he chooses a perk";
    }
}

TEST_F(WavesTest, SawsGoRoundHimWhicheverWayHeTurns) {
    Create().AddComponent<SurvivalPerksController>().UpgradePerk("saw", "Free");
    const SceneObject& saw = world.FindFirst<survival::SawProjectile>()->Object();
    const float speed = SurvivalConfigs().otherwise->GetPerksConfig().GetSawConfig(0).AngleSpeed;
    for (const float turn : {0.0f, 100.0f}) {
        const float before = YawAlong(ToXZ(saw.Position() - hero.Position()));
        hero.SetRotation(Yaw(turn));
        Pass(0.5f);
        const float after = YawAlong(ToXZ(saw.Position() - hero.Position()));
        EXPECT_NEAR(DeltaAngle(before, after), speed / 2, 5) << turn;
    }
}

TEST_F(WavesTest, EachWaveIsCountedDown) {
    UIWaveWidget& banner = *AddSurvivalScreens().waveWidget;
    banner.UpdateVisual(1, 5);
    EXPECT_EQ(banner.text->text, "2/5");
    banner.StartRoutine(banner.ShowWaveCompleteRoutine());
    EXPECT_EQ(banner.popupText->text, std::string(LocalizedConstants::SurvivalWaveCompleted));
    Pass(3);
    banner.StartRoutine(banner.ShowWaveStartRoutine(2));
    const struct {
        float seconds;
        const char* number;  // empty: the banner shows none
        bool counter;
    } moments[] = {{0.5f, "3", false}, {1, "2", false}, {1, "1", false}, {1, "", false}, {3, "", true}};
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.number);
        Pass(moment.seconds);
        const bool counts = banner.secondsText->Object().ActiveInHierarchy();
        EXPECT_EQ(counts ? banner.secondsText->text : "", moment.number);
        EXPECT_EQ(banner.waveCounter->ActiveInHierarchy(), moment.counter);
    }
}

TEST_F(WavesTest, AVolleyCountsItsAnglesFromTheWorldOrFromTheHero) {
    using survival::LaunchMode;
    const auto way = [&](LaunchMode mode, float angle) {
        return survival::ProjectileDirectionCalculator::Calculate(mode, hero, angle);
    };
    hero.SetRotation(Yaw(180));
    EXPECT_LT(glm::distance(way(LaunchMode::Absolute, 90), kRight), 0.01f);
    EXPECT_LT(glm::distance(way(LaunchMode::Relative, 90), -kRight), 0.01f);
}

}  // namespace
}  // namespace game
