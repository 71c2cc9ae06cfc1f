#include "game/character/player_stats_handler.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/level/flow/revive_popup.h"
#include "game/modes/frozen/frozen_mode.h"
#include "support/played_game.h"

// The two modes as their event will play them: with a shop before, and the offer of a second life.
namespace game {
namespace {

class IceBaseEvent : public PlayedGame {
protected:
    bool Enter(const std::string& level) {
        Start();
        if (!PassUntil([] { return InLevel(); })) return false;
        IceBaseEventState::instance->SetStartedEventCount(1);
        LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
        Game().LoadScene("ice_base/" + level);
        Game().Tick();
        int shops = 0;
        const bool plays = PassUntil([&] {
            if (InLevel() && Character::instance) {
                if (PassMenuAndShop()) {
                    ++shops;
                } else {
                    Steer(kForward);
                }
            }
            return Playing();
        });
        LetGo();
        EXPECT_GT(shops, 0) << "the level began without its shop";
        return plays;
    }
};

TEST_F(IceBaseEvent, EachLevelBeginsWithItsShop) {
    for (const char* level : {"mech_1", "frozen_1"}) {
        EXPECT_TRUE(Enter(level)) << level;
        Pass(3);
        EXPECT_TRUE(Character::instance->Enabled()) << level;
        End();
    }
}

TEST_F(IceBaseEvent, AHeroWhoFellInTheColdComesBackAndGoesOn) {
    ASSERT_TRUE(Enter("frozen_1"));
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1000, "test");
    Pass(1);
    PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    hero.Death(kZero, true);
    ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
    UIRevivePopup::GemButtonClicked();
    ASSERT_TRUE(PassUntil([&] { return !hero.Dead(); }));
    Pass(1);
    const Vec3 before = HeroPlace();
    Steer(kForward);
    Pass(1);
    EXPECT_GT(glm::distance(HeroPlace(), before), 1);
}

}  // namespace
}  // namespace game
