#include "game/core/sound/audio_emitter.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/offers/limited_hero_popup.h"
#include "game/widgets/special_offer_button.h"
#include "support/played_game.h"

namespace game {
namespace {

class HeroOffer : public PlayedGame {
protected:
    HeroOffer() { hadHisOffer = false; }

    void BeginWithTheOffer() {
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", 6);
        saved.Set("T_AnimationFirstTime", 0);
        saved.Set("T_IsViewedMissionsMenu", 1);
        saved.Flush();
        Start();
        ASSERT_TRUE(PassUntil([] { return IsOffered(); }));
    }
    static bool IsOffered() {
        return UISystem::Has(typeid(UILimitedHeroOfferPopup)) &&
               UISystem::IsOpened<UILimitedHeroOfferPopup>();
    }
    void TakeIt() {
        tapsTheWayOn = false;
        const UIButton& take = *UISystem::Get<UILimitedHeroOfferPopup>().offerButton;
        ASSERT_TRUE(PassUntil([&] { return take.CanBeClicked() && IsInSight(take); }));
        Tap(take.Object());
        tapsTheWayOn = true;
    }
    static auto Heroes() {
        const HeroManager& roster = *HeroManager::instance;
        return std::ranges::count_if(roster.GetAllPlayableHeroTypes(),
                                     [&](HeroType hero) { return roster.IsUnlocked(hero); });
    }
};

TEST_F(HeroOffer, ClicksOnceAsItComesAndGoes) {
    BeginWithTheOffer();
    const auto heard = [&] {
        return std::ranges::count_if(Game().FindAll<AudioEmitter>(), [](const AudioEmitter* sound) {
            const AudioPlace place = sound->MyPlace();
            return sound->IsPlaying() &&
                   (place == AudioPlace::UI_Button_Click || place == AudioPlace::Button_Click);
        });
    };
    EXPECT_EQ(heard(), 1) << "it opens by itself";
    tapsTheWayOn = false;
    const auto clicks = [&](const UIButton& key) {
        EXPECT_TRUE(PassUntil([&] { return key.CanBeClicked() && IsInSight(key); }));
        Pass(1);
        Tap(key.Object());
        return heard();
    };
    const UILimitedHeroOfferPopup& offer = UISystem::Get<UILimitedHeroOfferPopup>();
    EXPECT_EQ(clicks(*offer.closeButton), 1);
    EXPECT_EQ(clicks(*UISystem::Get<UIMainMenu>().limitedOfferButton->button), 1);
    EXPECT_EQ(clicks(*offer.closeButton), 1);
    UISystem::BuildAndShow<UIShop>();
    EXPECT_EQ(clicks(*UISystem::Get<UIShop>().limitedHeroPanel), 1);
    EXPECT_EQ(clicks(*offer.offerButton), 1) << "though the shop goes with it";
}

// The menu is open below the offer, before the level can begin.
TEST_F(HeroOffer, WhoHasSeenItCanBeginHisContract) {
    BeginWithTheOffer();
    EXPECT_TRUE(SteerIntoPlay());
}

// If the menu came back earlier, what the player opens from it would close when the lift arrives.
TEST_F(HeroOffer, MenuComesBackWhenHeMayBegin) {
    for (const bool takesIt : {false, true}) {
        BeginWithTheOffer();
        if (takesIt) TakeIt();
        ASSERT_TRUE(PassUntil([] { return Gameplay::introStarted && UISystem::IsOpened<UIMainMenu>(); }));
        EXPECT_FALSE(UIMainMenu::StartLevel.Empty()) << takesIt;
        End();
    }
}

TEST_F(HeroOffer, WhoseGameIsKilledOverTheChestHasItsHeroOnce) {
    BeginWithTheOffer();
    const auto before = Heroes();
    TakeIt();
    tapsTheWayOn = false;
    EXPECT_EQ(Heroes(), before + 1);
    for (int kills = 0; kills < 2; ++kills) {
        KillAndStart();
        ASSERT_TRUE(PassUntil([] { return HeroManager::instance && UISystem::instance; }));
        Pass(3);
        EXPECT_EQ(Heroes(), before + 1);
        EXPECT_FALSE(IsOffered());
    }
}

}  // namespace
}  // namespace game
