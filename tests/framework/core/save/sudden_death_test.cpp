#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/random.h"
#include "engine/data/record.h"
#include "framework/core/save/deep_save.h"
#include "framework/core/save/game_state.h"
#include "support/temporary_folder.h"

using namespace game;

namespace {
constexpr int kSteps = 200;

// The saved state as the game has it after starting with what the store holds.
class StartedState {
public:
    StartedState() {
        PrefsWrapperBase::ClearDeepSaveWrappers();
        state_.Init();
        PrefsWrapperBase::OverrideAllValues();
        PrefsWrapperBase::SubscribeEvents();
    }
    std::string Text() const { return WriteRecord(state_); }

private:
    GameState state_;
};

int StepsDone() { return KeyValueStore::Shared().Get("test_step", 0); }

// One change of flow with the play after it, always the same for the same step: a mission, the core loop, the
// tower, the core loop...
void ChangeFlow() {
    const int step = StepsDone();
    switch (step % 4) {
        case 0:
            StateDeepSave::Save(LevelFlowType::Core);
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Missions);
            break;
        case 1:
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Core);
            StateDeepSave::Load(LevelFlowType::Core);
            break;
        case 2:
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTower);
            StateDeepSave::Save(LevelFlowType::Core);
            StateDeepSave::Load(LevelFlowType::EventTesla);
            break;
        case 3:
            StateDeepSave::Save(LevelFlowType::EventTesla);
            StateDeepSave::Load(LevelFlowType::Core);
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Core);
            break;
    }
    CharacterState& hero = *CharacterState::instance;
    hero.Health.SetValue(hero.Health.Value() + static_cast<float>(step));
    hero.Ammo.SetValue(hero.Ammo.Value() * 3 % 1000 + step);
    PlayerInventoryItemsState::instance->Perks[step % 10].SetValue("perk " + std::to_string(step));
    KeyValueStore::Shared().Set("test_step", step + 1);
}

// Plays until it is killed or has done every step.
[[noreturn]] void PlayAndExit(const std::filesystem::path& file) {
    KeyValueStore::Shared().Open(file);
    {
        StartedState state;
        while (StepsDone() < kSteps) {
            ChangeFlow();
            KeyValueStore::Shared().Flush();
        }
    }
    _exit(0);
}
}  // namespace

// However the game ends, it goes on from the last change of flow that was saved, whole.
TEST(SuddenDeath, NeverLeavesHalfAStash) {
    KeyValueStore& store = KeyValueStore::Shared();
    store.Close();
    std::vector<std::string> expected{StartedState().Text()};  // after each step
    for (int step = 0; step < kSteps; ++step) {
        {
            StartedState playing;
            ChangeFlow();
        }
        expected.push_back(StartedState().Text());
    }

    TemporaryFolder folder;
    const std::filesystem::path file = folder / "saves.db";
    RandomSource random(7);
    int kills = 0;
    for (bool finished = false; !finished;) {
        const pid_t game = fork();
        ASSERT_GE(game, 0);
        if (game == 0) PlayAndExit(file);
        usleep(static_cast<useconds_t>(random.Range(500, 15000)));
        kill(game, SIGKILL);
        int status = 0;
        waitpid(game, &status, 0);
        finished = WIFEXITED(status);
        kills += !finished;

        store.Open(file);
        ASSERT_EQ(StartedState().Text(), expected[StepsDone()]) << "after step " << StepsDone();
        store.Close();
    }
    EXPECT_GT(kills, 3);
    EXPECT_EQ(Log::ErrorCount(), 0);
}
