#include "game/modes/sniper/sniper_gameplay.h"

#include "engine/render/camera.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/level_content/devices/character_enter_zone.h"
#include "game/modes/sniper/fair_sniper.h"
#include "game/modes/sniper/recorder_tmp.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/player/character/camera_controller.h"
#include "game/player/character/player_stats_handler.h"
#include "support/played_game.h"

using namespace game;

namespace {

class SniperTest : public PlayedGame {
protected:
    void Begin(const std::string& level = "sniper/terrace") {
        Start(level);
        Game().Tick(2);
        Game().ActiveScene().Create("rec").AddComponent<Recorder>();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        SniperShooter::EventAllTargetsKilled.Add(SniperGameplay::instance.Get(), [this] { ++wins; });
    }
    bool WalkToTheNest() {
        const Vec3 nest = SniperGameplay::instance->Object().Position();
        return WalkTo({nest.x, nest.z}, 0.6f) &&
               PassUntil([] { return UISniperMode::instance->Object().ActiveSelf(); }, 90 * 6);
    }
    // False when he did not make it in that time.
    bool Snipe(FairSniper& player, float seconds = 120) {
        const bool won = PassUntil(
            [&] {
                player.Play();
                return wins > 0 || PlayerStatsHandler::instance->Dead();
            },
            static_cast<int>(seconds * 90));
        player.LetGo();
        return won && wins > 0;
    }
    int wins = 0;
};

}  // namespace

TEST_F(SniperTest, AFairPlayerWinsAndTheExitOpens) {
    for (const char* level : {"sniper/terrace", "sniper/lounge"}) {
        SCOPED_TRACE(level);
        Begin(level);
        ASSERT_TRUE(WalkToTheNest());
        EXPECT_FALSE(LevelEndNode::instance->IsOpen());
        FairSniper player(1);
        const double began = Time::Now();
        ASSERT_TRUE(Snipe(player)) << "health " << PlayerStatsHandler::instance->Health();
        printf("%s %.1f s health %.1f\n", level, Time::Now() - began, PlayerStatsHandler::instance->Health());
        EXPECT_TRUE(LevelEndNode::instance->IsOpen());
        Pass(1);
        EXPECT_NEAR(CameraController2::instance->cameraObj->fieldOfView, 40, 0.5f);
        EXPECT_TRUE(PlayLevel()) << "he walks on as before";
        EXPECT_EQ(wins, 1);
        wins = 0;
        End();
    }
}
