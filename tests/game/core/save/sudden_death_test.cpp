#include <gtest/gtest.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>

#include "engine/core/random.h"
#include "engine/data/record.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/game_state.h"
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

// One change of flow with the play after it, always the same for the same step.
void PlayElsewhere() {
    using enum LevelFlowType;
    constexpr LevelFlowType kWay[] = {Missions, Core, EventTower, Missions, EventTesla, EventIceBase, Core};
    const int step = StepsDone();
    ChangeFlow(kWay[static_cast<size_t>(step) % std::size(kWay)]);
    CharacterState& hero = *CharacterState::instance;
    hero.Health.SetValue(hero.Health.Value() + static_cast<float>(step));
    hero.Ammo.SetValue(hero.Ammo.Value() * 3 % 1000 + step);
    PlayerInventoryItemsState::instance->Perks[step % 10].SetValue("perk " + std::to_string(step));
    KeyValueStore::Shared().Set("test_step", step + 1);
}

// The game in a process of its own, which takes as many steps as it is told to.
class OtherProcess {
public:
    explicit OtherProcess(const std::filesystem::path& file) {
        if (socketpair(AF_UNIX, SOCK_STREAM, 0, sockets_) != 0) abort();
        process_ = fork();
        if (process_ == 0) PlayAndExit(file);
        close(sockets_[1]);
    }
    void Allow(int steps) { (void)!write(sockets_[0], std::string(steps, '+').data(), steps); }
    void WaitFor(int steps) {
        for (char done; steps > 0 && read(sockets_[0], &done, 1) == 1;) --steps;
    }
    void Kill() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
        close(sockets_[0]);
    }

private:
    [[noreturn]] void PlayAndExit(const std::filesystem::path& file) {
        close(sockets_[0]);
        KeyValueStore::Shared().Open(file);
        StartedState state;
        char step;
        while (StepsDone() < kSteps && read(sockets_[1], &step, 1) == 1) {
            PlayElsewhere();
            KeyValueStore::Shared().Flush();
            if (write(sockets_[1], &step, 1) != 1) break;
        }
        _exit(0);
    }

    int sockets_[2];
    pid_t process_;
};
}  // namespace

// However the game ends, it goes on from the last change of flow that was saved, whole.
TEST(SuddenDeath, NeverLeavesHalfAStash) {
    KeyValueStore& store = KeyValueStore::Shared();
    store.Close();
    std::vector<std::string> expected{StartedState().Text()};  // after each step
    for (int step = 0; step < kSteps; ++step) {
        {
            StartedState playing;
            PlayElsewhere();
        }
        expected.push_back(StartedState().Text());
    }

    TemporaryFolder folder;
    const std::filesystem::path file = folder / "saves.db";
    store.Close();
    RandomSource random(7);
    while (StepsDone() < kSteps) {
        store.Close();
        OtherProcess game(file);
        const int steps = random.Range(2, 12);
        game.Allow(steps);
        game.WaitFor(steps - 1);
        using Clock = std::chrono::steady_clock;  // the game is killed at some moment of its last step
        const auto moment = Clock::now() + std::chrono::microseconds(random.Range(0, 200));
        while (Clock::now() < moment) {
        }
        game.Kill();

        store.Open(file);
        ASSERT_TRUE(StartedState().Text() == expected[StepsDone()]) << "after step " << StepsDone();
    }
    store.Close();
    EXPECT_EQ(Log::ErrorCount(), 0);
}
