#include "game/ui/random_tapper.h"

#include <functional>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/canvas/button.h"
#include "engine/canvas/rect_transform.h"
#include "engine/input/input.h"
#include "engine/store/key_value_store.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

using namespace game;

namespace {
constexpr Vec2 kScreen{540, 960};
constexpr int kFingers = 2;

}  // namespace

RandomTapperTest::RandomTapperTest() {
    KeyValueStore::Shared().Close();  // in memory alone
    Input::SetScreen(kScreen);
    Random::Seed(7);
    RewardManager::EventRewardReceived.Add(nullptr, [this](const Reward& reward) { OnReward(reward); });
    Pellum::EventAdvertShown.Add(nullptr, [this](const Advert&) { ++payments_; });
    CurrencyManager::EventChanged.Add(nullptr, [this](RewardType, int delta, int, const std::string&) {
        if (delta < 0) {
            ++payments_;
        } else {
            paid_ += delta;
        }
    });
}

RandomTapperTest::~RandomTapperTest() {
    RewardManager::EventRewardReceived.Clear();
    CurrencyManager::EventChanged.Clear();
    Pellum::EventAdvertShown.Clear();
    KeyValueStore::Shared().Close();
}

void RandomTapperTest::OnReward(const Reward& reward) {
    EXPECT_TRUE(granted_.insert(&reward).second) << reward.source << " was granted twice";
    for (const RewardItem& item : reward.items)
        if (item.type != RewardType::Hero && item.type != RewardType::Shards) owed_ += item.amount;
    bought_ += !reward.isFree;
}

void RandomTapperTest::StartGame(int contract, uint64_t seed) {
    random_.Seed(seed);
    game::StartGame(world, {});
    while (!GameStateManager::instance) world.Tick();
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(contract);
    for (int i = 0; i < 3000 && !UISystem::instance; ++i) world.Tick();
    ASSERT_TRUE(UISystem::instance) << "the game did not begin";
}

// --- the finger

Vec2 RandomTapperTest::ChoosePoint() {
    std::vector<Vec2> places;  // of the buttons that a finger can reach
    for (const Button* button : world.FindAll<Button>()) {
        const Vec2 place = button->Object().Rectangle()->CenterOnScreen();
        if (place.x >= 0 && place.y >= 0 && place.x <= kScreen.x && place.y <= kScreen.y)
            places.push_back(place);
    }
    if (places.empty() || random_.Chance(0.25f)) return Vec2(random_.Value(), random_.Value()) * kScreen;
    return places[random_.Range(0, static_cast<int>(places.size()))];
}

void RandomTapperTest::Touch(int finger, Vec2 pixels, int ticks) {
    const Vec2 part{pixels.x / kScreen.x, 1 - pixels.y / kScreen.y};
    Input::Press(finger, part);
    world.Tick(ticks);
    if (random_.Chance(0.15f)) {
        Input::Move(finger, part + Vec2(random_.Range(-0.2f, 0.2f), random_.Range(-0.2f, 0.2f)));
        world.Tick(ticks);
    }
    Input::Release(finger);
}

void RandomTapperTest::TapOnce() {
    const Vec2 point = ChoosePoint();
    Touch(nextFinger_ = (nextFinger_ + 1) % kFingers, point, random_.Range(1, 8));
    if (random_.Chance(0.2f)) {  // impatient
        world.Tick();
        Touch(nextFinger_, point, 1);
    }
    if (random_.Chance(0.01f)) {
        Input::PressKey("Escape");
        world.Tick();
        Input::ReleaseKey("Escape");
    }
    // Mostly the player does not wait for an animation to end.
    world.Tick(random_.Chance(0.1f) ? random_.Range(40, 200) : random_.Range(0, 12));
}

void RandomTapperTest::Tap(int times) {
    for (int i = 0; i < times; ++i) {
        if (i % 50 == 10) OpenAWindow();  // as some event would
        if (i % 100 == 99) {
            LetSettleAndCheck();
            LevelManager::GameStart();  // back to the menu
            world.Tick(random_.Range(1, 150));
        }
        TapOnce();
        if (HasFailure()) return;
    }
}

// --- windows

void RandomTapperTest::OpenAWindow() {
    if (!UISystem::instance || UIBlocker::IsBlocking()) return;
    std::vector<std::type_index> types;
    for (const auto& [type, window] : UISystem::instance->Windows()) types.push_back(type);
    std::ranges::sort(types, {}, [](std::type_index type) { return std::string(type.name()); });
    if (types.empty()) return;
    // First the windows that have not been opened yet.
    const auto isNew = [this](std::type_index type) { return !opened_.contains(type); };
    if (std::ranges::any_of(types, isNew)) std::erase_if(types, std::not_fn(isNew));
    const std::type_index type = types[random_.Range(0, static_cast<int>(types.size()))];
    UISystem::BuildAndShow(type);
    opened_.insert(type);
}

void RandomTapperTest::LetSettleAndCheck() {
    Input::LetGo();
    // What stops the game has a button that lets it go on.
    for (int i = 0; i < 500 && Time::Scale() == 0; ++i) TapOnce();
    EXPECT_GT(Time::Scale(), 0) << "the game stands still and nothing helps";
    Pass(6);
    if (!UISystem::instance) return;
    EXPECT_FALSE(UIBlocker::IsBlocking()) << "all touches are swallowed";
    for (const auto& [type, window] : UISystem::instance->Windows()) {
        const std::string name = TypeName(typeid(*window));
        EXPECT_EQ(window->IsOpened(), window->Object().ActiveSelf()) << name << " is half open";
        EXPECT_TRUE(window->IsOpened() || !window->IsAnimating()) << name << " does not come to its end";
    }
    EXPECT_EQ(paid_, owed_) << "the wallet got something else than the rewards";
    EXPECT_LE(bought_, payments_) << "more was given than was paid for";
}

class EachRandomTapper : public RandomTapperTest, public testing::WithParamInterface<uint64_t> {};
INSTANTIATE_TEST_SUITE_P(Players, EachRandomTapper, testing::Range<uint64_t>(1, 5));

TEST_P(EachRandomTapper, NoOrderOfTapsBreaksTheGame) {
    ASSERT_NO_FATAL_FAILURE(StartGame(12, GetParam()));
    Tap(2500);
    for (const auto& [type, window] : UISystem::instance->Windows())
        EXPECT_TRUE(opened_.contains(type)) << type.name() << " was never opened";
}

TEST_F(RandomTapperTest, NorTheFirstContract) {
    ASSERT_NO_FATAL_FAILURE(StartGame(0));
    Tap(2000);
}
