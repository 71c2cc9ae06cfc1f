#include "game/offers/limited_hero_popup.h"
#include "support/played_game.h"

namespace game {
namespace {

class HeroOffer : public PlayedGame {
protected:
    HeroOffer() { hadHisOffer = false; }
};

// The menu stands open below the offer, before the level can begin.
TEST_F(HeroOffer, WhoHasSeenItCanBeginHisContract) {
    KeyValueStore& saved = KeyValueStore::Shared();
    saved.Set("G_Current_Pack", 6);
    saved.Set("T_AnimationFirstTime", 0);
    Start();
    ASSERT_TRUE(PassUntil([] {
        return UISystem::Has(typeid(UILimitedHeroOfferPopup)) &&
               UISystem::IsOpened<UILimitedHeroOfferPopup>();
    }));
    EXPECT_TRUE(PassUntil([&] {
        if (InLevel() && !PassMenuAndShop()) Steer(kForward);
        return Playing();
    }));
}

}  // namespace
}  // namespace game
