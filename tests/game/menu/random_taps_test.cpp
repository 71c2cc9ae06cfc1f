#include "engine/canvas/button.h"
#include "engine/canvas/canvas_system.h"
#include "engine/core/random.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "support/played_game.h"

namespace game {
namespace {

// Somebody who taps whatever he sees, also what is still on its way, and whose device fails now and then.
class RandomTaps : public PlayedGame, public testing::WithParamInterface<uint64_t> {
protected:
    // All that money can buy, and what is left of it.
    using Belongings = std::vector<int>;

    RandomTaps() : random_(GetParam()) {
        knowsTheEvents = hadHisOffer = tapsTheWayOn = false;
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", 9);
        for (int service = 0; service < 3; ++service)
            saved.Set("G_GameService_" + std::to_string(service), std::string("1.0.0"));
    }

    static bool IsReady() { return CurrencyManager::instance && HeroManager::instance && UISystem::instance; }
    static Belongings Owned() {
        Belongings owned;
        for (const RewardType type : {RewardType::Money, RewardType::Gems, RewardType::Tokens})
            owned.push_back(CurrencyManager::instance->GetCurrency(type));
        for (const HeroType hero : HeroManager::instance->GetAllPlayableHeroTypes())
            owned.push_back(
                HeroManager::instance->IsUnlocked(hero) ? 1 + HeroManager::instance->GetLevel(hero) : 0);
        return owned;
    }

    static std::vector<const Button*> InSight() {
        std::vector<const Button*> keys;
        for (const Button* key : World::Current().FindAll<Button>()) {
            if (!key->Object().Rectangle()) continue;
            const Vec2 place = key->Object().Rectangle()->CenterOnScreen();
            if (!Rect{0, 0, Input::ScreenSize().x, Input::ScreenSize().y}.Contains(place)) continue;
            const SceneObject* hit = World::Current().System<CanvasSystem>().Hit(place);
            while (hit && hit != &key->Object()) hit = hit->Parent();
            if (hit) keys.push_back(key);
        }
        return keys;
    }
    static std::string WhatIsSeen() {
        std::string seen = World::Current().ActiveScene().Path();
        for (const Button* key : InSight()) seen += ", " + key->Object().Name();
        return seen;
    }
    void TapSomething() {
        const std::vector<const Button*> keys = InSight();
        if (!keys.empty()) Tap(keys[static_cast<size_t>(random_.Range(0, std::ssize(keys)))]->Object());
        Game().Tick(random_.Range(0, 40));
    }

    RandomSource random_;
};

TEST_P(RandomTaps, LeadOnAndLoseNothing) {
    constexpr int kTaps = 350, kPatience = 20 * Time::kTicksPerSecond;
    Start();
    ASSERT_TRUE(PassUntil(IsReady));
    for (const RewardType type : {RewardType::Money, RewardType::Gems, RewardType::Tokens})
        CurrencyManager::instance->ChangeAmount(type, 2000, "test");
    KeyValueStore::Shared().Flush();
    std::string seen;
    int64_t changed = 0;  // the last tick with play, or with something new in sight
    for (int tap = 0; tap < kTaps; ++tap) {
        TapSomething();
        if (const std::string now = WhatIsSeen(); Playing() || std::exchange(seen, now) != now)
            changed = Time::Tick();
        ASSERT_LT(Time::Tick() - changed, kPatience) << "nothing leads on from " << seen;
        if (!random_.Chance(0.05f)) continue;
        const Belongings owned = Owned();
        KillAndStart();
        changed = 0;
        ASSERT_TRUE(PassUntil(IsReady));
        EXPECT_EQ(Owned(), owned) << "after it was killed at " << seen;
    }
}
INSTANTIATE_TEST_SUITE_P(Seeds, RandomTaps, testing::Range<uint64_t>(1, 4));

}  // namespace
}  // namespace game
