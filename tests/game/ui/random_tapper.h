#pragma once
#include <typeindex>
#include <unordered_set>

#include "engine/core/random.h"
#include "game/core/types/reward.h"
#include "support/world_test.h"

// A player who taps whatever he finds, at any moment, in the whole game. No window has to be named here: the
// test opens every one that the shared scene has.
class RandomTapperTest : public WorldTest {
protected:
    RandomTapperTest();
    ~RandomTapperTest() override;

    // Starts the game for a player who has reached this contract, and waits for the first level.
    void StartGame(int contract, uint64_t seed = 1);
    void Tap(int times);
    // Lets go, ends adverts and pauses as a player would, and sees that nothing was left halfway.
    void LetSettleAndCheck();

    std::unordered_set<std::type_index> opened_;  // windows that the test has opened

private:
    engine::Vec2 ChoosePoint();
    void TapOnce();
    void Touch(int finger, engine::Vec2 pixels, int ticks);
    void OpenAWindow();
    void OnReward(const game::Reward& reward);

    engine::RandomSource random_;
    int nextFinger_ = 0;

    // The wallet's book-keeping.
    std::unordered_set<const game::Reward*> granted_;
    int owed_ = 0, paid_ = 0;        // what the rewards held, and what the wallet got
    int payments_ = 0, bought_ = 0;  // number of adverts and payments, and of rewards that are not free
};
