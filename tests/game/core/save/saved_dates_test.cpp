#include "game/core/time/local_timer.h"
#include "support/saved_game.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

TEST(SavedDates, NothingHasBegunLaterThanNow) {
    const Moment now = std::chrono::sys_days(std::chrono::year(2030) / 3 / 14) + 12h;
    World world;
    TrustedClock::FollowTicks(now);
    const std::string today = LocalTimer::FromDateTimeToString(now);
    const std::string earlier = LocalTimer::FromDateTimeToString(now - 24h);
    const char* const ahead[] = {"e_calendar_timer_start_date", "icebase_card_timer_start_datetime",
                                 "G_quest_timer_start_date", "G_MissionsRefreshTime",
                                 "G_Limited_hero_start_date"};
    KeyValueStore& store = KeyValueStore::Shared();
    store.Close();
    for (const char* key : ahead) store.Set(key, LocalTimer::FromDateTimeToString(now + 9000h));
    store.Set("icebase_calendar_timer_start_date", earlier);
    store.Set("T_LastUnlockedSkin", std::string("outfit_blaze"));
    world.Persistent().Create("saved state").AddComponent<GameStateManager>();
    for (const char* key : ahead) EXPECT_EQ(store.Get(key, std::string()), today) << key;
    EXPECT_EQ(store.Get("icebase_calendar_timer_start_date", std::string()), earlier);
    EXPECT_EQ(store.Get("T_LastUnlockedSkin", std::string()), "outfit_blaze");
    TrustedClock::FollowRealTime();
    store.Close();
}

}  // namespace
