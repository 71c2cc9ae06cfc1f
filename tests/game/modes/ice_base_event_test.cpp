#include "game/character/player_stats_handler.h"
#include "game/core/save/states_events.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/level/flow/revive_popup.h"
#include "game/modes/frozen/frozen_mode.h"
#include "support/played_game.h"

// The levels with the mech and the frozen ones as their live event plays them: with a shop before, and the
// offer of a second life.
namespace game {
namespace {

class IceBaseEvent : public PlayedGame {
protected:
    static constexpr int kMech = 1, kFrozen = 2;  // indices in the event's first chain of levels

    bool Enter(int level) {
        Start();
        if (!PassUntil([] { return InLevel(); })) return false;
        IceBaseEventState::instance->SetStartedEventCount(1);
        IceBaseFlowState::instance->PassedLevelCount.SetValue(level);
        IceBaseEventFlow::instance->EnterCurrentLevel();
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
    for (const int level : {kMech, kFrozen}) {
        EXPECT_TRUE(Enter(level)) << level;
        Pass(3);
        EXPECT_TRUE(Character::instance->Enabled()) << level;
        End();
    }
}

TEST_F(IceBaseEvent, AHeroWhoFellInTheColdComesBackAndGoesOn) {
    ASSERT_TRUE(Enter(kFrozen));
    ASSERT_EQ(Gameplay::mode, GameModeType::Frozen);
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
