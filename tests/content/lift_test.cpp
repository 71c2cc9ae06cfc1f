#include <functional>
#include <sstream>

#include "game/character/player_stats_handler.h"
#include "game/core/save/deep_save.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/tuning/adaptive_difficulty_calculator.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/missions_pack.h"
#include "support/begun_contract.h"

namespace game {
namespace {

// A row of levels that are played one after the other. Several rows may share a level, some with other guards
// there.
struct LevelRun {
    std::string name;
    LevelFlowType flow;
    std::function<void(int level)> goTo;  // in the saved game

    friend void PrintTo(const LevelRun& run, std::ostream* out) { *out << run.name; }
};

std::vector<LevelRun> AllRuns() {
    std::vector<LevelRun> runs;
    const auto add = [&](const std::string& name, LevelFlowType flow, int count, auto goTo) {
        for (int i = 0; i < count; ++i)
            runs.push_back({name + std::to_string(i + 1), flow, [=](int level) { goTo(i, level); }});
    };
    add("Contract", LevelFlowType::Core, CoreLoopPack::Shared().GetDifferentPacksCount(),
        [](int contract, int level) {
            CoreLoopFlowState::instance->CurrentPackIndex.SetValue(contract);
            CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(level);
        });
    const EventFlowPack& towers = EventFlowPack::Shared();
    add("Tower", LevelFlowType::EventTesla,
        static_cast<int>(towers.towerPacks.size() + towers.cyclicTowerPacks.size()),
        [](int tower, int level) {
            TeslaFlowState::instance->CurrentPackIndex.SetValue(tower);
            TeslaFlowState::instance->CurrentLevelIndex.SetValue(level);
        });
    add("IceBase", LevelFlowType::EventIceBase,
        static_cast<int>(IceBaseFlowPack::Shared().LevelPacks().size()), [](int chain, int level) {
            IceBaseEventState::instance->SetStartedEventCount(chain + 1);
            IceBaseFlowState::instance->PassedLevelCount.SetValue(level);
        });
    for (const bool isFirst : {true, false})  // the first mission of a mode teaches it
        add(isFirst ? "LessonOfMission" : "Mission", LevelFlowType::Missions,
            MissionsPack::Shared().GetMissionCount(), [=](int mission, int level) {
                MissionFlowState& saved = *MissionFlowState::instance;
                saved.CurrentMissionIndex.SetValue(mission);
                saved.CurrentLevelIndex.SetValue(level);
                FindRecord<&MissionProgressData::Type>(saved.MissionProgress,
                                                       MissionsPack::Shared().GetGameModeType(mission))
                    ->Count.SetValue(isFirst ? 0 : 1);
            });
    return runs;
}

// Whether enemies come for the hero in this mode anyway, or there are none.
bool IsLeftOut(GameModeType mode) {
    using enum GameModeType;
    constexpr GameModeType kLeftOut[] = {Boss, EventBoss, ZombieInfection, ZombieSurvival};
    return IsShop(mode) || std::ranges::find(kLeftOut, mode) != std::end(kLeftOut);
}

class Lift : public BegunContract, public testing::WithParamInterface<LevelRun> {
protected:
    Lift() {
        KeyValueStore& saved = KeyValueStore::Shared();
        // Guards see as far as they ever do, and a hero who has only his katana alarms nobody with a shot.
        saved.Set("Difficulty_intPrefs", AdaptiveDifficultyCalculator::kHighest);
        saved.Set("G_Inv_SecondaryWeapon", std::string());
    }

    bool Enter(int level) {
        const Ref<LevelFlowController> former = LevelFlowController::instance;
        ChangeFlow(GetParam().flow);
        GetParam().goTo(level);
        LevelManager::instance->InitLoopManager();
        LevelManager::instance->LoadSavedData();
        LevelManager::instance->LoadLevel();
        Game().Tick();
        return PassUntil([&] { return !former && InLevel(); });
    }

    // Returns who troubles the hero in the lift, counted from the moment when he can walk: nobody moves
    // before. Empty when he is left alone.
    std::string WaitInTheLift() {
        constexpr int kLooksRound = 6 * Time::kTicksPerSecond;
        constexpr float kTouch = 0.1f;  // metres that the hero has gone before he stops
        if (!SteerIntoPlay()) return "play never begins";
        const float start = HeroPlace().z;
        PassUntil([&] {
            Steer(kForward);
            return HeroPlace().z > start + kTouch;
        });
        LetGo();
        trouble_.clear();
        PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get();
        hero->EventPreDamage.Add(hero, [this](HitType, Component* source, float&) {
            trouble_ = source ? source->Object().Name() : "something";
        });
        int tick = 0;
        for (; tick < kLooksRound && trouble_.empty(); ++tick) {
            Game().Tick();
            if (AlertEnabler::IsEnabled()) trouble_ = "the alarm";
        }
        if (trouble_.empty()) return "";
        std::ostringstream report;
        report << trouble_ << " after " << static_cast<float>(tick) * Time::kTick << " seconds";
        for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
            if (!enemy->Died() && enemy->IsAggroed())
                report << ", seen by " << enemy->Object().Name() << " at " << enemy->Position().x << " "
                       << enemy->Position().z;
        return report.str();
    }

private:
    std::string trouble_;
};

INSTANTIATE_TEST_SUITE_P(Runs, Lift, testing::ValuesIn(AllRuns()),
                         [](const auto& run) { return run.param.name; });

TEST_P(Lift, WhoeverLooksRoundFirstIsLeftAlone) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    int levels = 1;
    for (int level = 0; level < levels; ++level) {
        ASSERT_TRUE(Enter(level));
        levels = LevelManager::instance->GetLevelsCount();
        if (!IsLeftOut(Gameplay::mode)) EXPECT_EQ(WaitInTheLift(), "") << "in " << Level();
    }
}

}  // namespace
}  // namespace game
