#include "game/screens/heroes/hero_menu.h"
#include "game/core/types/hero_type.h"

#include "engine/canvas/text.h"
#include "engine/render/body_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/economy_assets.h"
#include "game/economy/heroes/hero_so.h"
#include "game/offers/shop_window.h"
#include "game/player/inventory/player_weapon.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/heroes/hero_ability.h"
#include "game/screens/heroes/hero_choose_element.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_rotator.h"
#include "game/screens/heroes/hero_star.h"
#include "game/screens/heroes/hero_unlock_panel.h"
#include "game/widgets/blocker.h"
#include "game/widgets/onboarding_hand.h"
#include "game/widgets/pop_up_notificator.h"
#include "support/menu_test.h"

using namespace game;

namespace {

class HeroMenuTest : public MenuTest {
protected:
    static constexpr HeroType kRare = HeroType::outfit_blaze;

    HeroMenuTest() { StartLevel({.WithMenuButtons = true}); }

    static HeroManager& Roster() { return *HeroManager::instance; }
    static int Tokens() { return CurrencyManager::instance->GetCurrency(RewardType::Tokens); }
    static void GiveTokens(int amount) {
        CurrencyManager::instance->ChangeAmount(RewardType::Tokens, amount - Tokens(), "test");
    }
    static UIHeroMenu& Menu() { return Get<UIHeroMenu>(); }
    static UIHeroInfoMenu& Page() { return *Menu().heroInfoMenu; }
    static UIHeroChooseMenu& Grid() { return *Menu().heroChooseMenu; }

    void Open() {
        UISystem::BuildAndShow<UIHeroMenu>();
        Pass(0.7f);
    }
    void OpenPage(HeroType hero) {
        Open();
        const int place = Grid().FindElementIndex(hero);
        const int cards = static_cast<int>(Roster().GetPlayableHeroes().size());
        Grid().scrollRect->SetNormalizedPosition({0, 1 - UIHeroChooseMenu::ScrollFraction(place, cards)});
        world.Tick();
        Tap(*Grid().GetElement(hero));
        ASSERT_TRUE(Page().Object().ActiveInHierarchy());
        Pass(0.2f);
    }
    // Taps the upgrade button as soon as it can be tapped, and twice.
    void BuyAStar() {
        for (int i = 0; i < 900 && !Page().upgradeButton->CanBeClicked(); ++i) world.Tick();
        Tap(*Page().upgradeButton);
        Tap(*Page().upgradeButton);
    }
};

}  // namespace

TEST_F(HeroMenuTest, RareHeroTakesTenStarsAndNoEleventh) {
    Roster().Unlock(kRare, "test");
    int price = 0;
    for (int level = 0; level < 10; ++level) price += Roster().GetUpgradeCost(kRare, level);
    GiveTokens(price + 1000);
    OpenPage(kRare);
    const float health = Roster().GetHealthUnscaled(kRare);
    for (int star = 1; star <= 10; ++star) {
        BuyAStar();
        ASSERT_EQ(Roster().GetLevel(kRare), star);
    }
    Pass(8);
    EXPECT_GT(Roster().GetHealthUnscaled(kRare), health);
    EXPECT_FALSE(Page().upgradeButton->Object().ActiveInHierarchy());
    UIHeroInfoMenu::EventUpgrading(kRare);  // as if there were a button
    Pass(8);
    EXPECT_EQ(Roster().GetLevel(kRare), 10);
    EXPECT_EQ(Tokens(), 1000);
    EXPECT_TRUE(Page().backButton->CanBeClicked());

    Tap(*Page().backButton);
    OpenPage(kRare);
    EXPECT_FALSE(Page().upgradeButton->Object().ActiveInHierarchy());
    EXPECT_TRUE(Page().upgradesComingSoon->Object().ActiveInHierarchy());
}

TEST_F(HeroMenuTest, WithoutEnoughTokensNothingIsBought) {
    GiveTokens(Roster().GetUpgradeCost(kFirstHero) - 1);
    const int before = Tokens();
    OpenPage(kFirstHero);
    BuyAStar();
    EXPECT_EQ(Roster().GetLevel(kFirstHero), 0);
    EXPECT_EQ(Tokens(), before);
    ASSERT_TRUE(IsOpen<UIShop>()) << "that is where tokens are to be had";
    Pass(1);
    Tap(*Get<UIShop>().backButton);
    Pass(0.5f);
    EXPECT_TRUE(Page().Object().ActiveInHierarchy());
}

TEST_F(HeroMenuTest, MessageStaysWithTheHeroItSpeaksOf) {
    Roster().Unlock(kRare, "test");
    OpenPage(kFirstHero);
    Page().ShowMessage("too dear");
    Pass(0.3f);
    const auto messages = [&] { return Page().Object().GetComponentsInChildren<UIPopUpMessage>().size(); };
    EXPECT_EQ(messages(), 1u);
    Tap(*Page().rightArrowBtn);
    EXPECT_NE(Page().Hero(), kFirstHero);
    EXPECT_EQ(messages(), 0u);
}

TEST_F(HeroMenuTest, InTheLessonTheHandPointsOnlyAtKeysThatAnswer) {
    GiveTokens(1000);
    OpenPage(kFirstHero);
    UIHeroInfoMenu& page = Page();
    page.ForceClickOnboarding();
    for (const Ref<UIButton>& key : {page.upgradeButton, page.upgradeButton, page.selectButton}) {
        for (int i = 0; i < 300 && !page.hand->Enabled(); ++i) world.Tick();
        ASSERT_TRUE(page.hand->Enabled());
        EXPECT_TRUE(key->CanBeClicked());
        Tap(*key);
        EXPECT_FALSE(page.hand->Enabled());
    }
    EXPECT_EQ(Roster().GetLevel(kFirstHero), 2);
}

TEST_F(HeroMenuTest, PageLeftInTheMiddleOfAnUpgradeCanBeUsedAgain) {
    GiveTokens(1000);
    OpenPage(kFirstHero);
    for (const float moment : {0.05f, 0.3f, 0.8f, 1.3f}) {
        BuyAStar();
        Pass(moment);
        UISystem::BuildAndShow<UIMainMenu>();
        Pass(0.5f);
        OpenPage(kFirstHero);
        EXPECT_TRUE(Page().backButton->CanBeClicked());
        EXPECT_TRUE(Page().upgradeButton->CanBeClicked());
        EXPECT_EQ(Page().heroPicture->Object().LocalScale(), Vec3(1));
    }
    EXPECT_EQ(Roster().GetLevel(kFirstHero), 4);
}

TEST_F(HeroMenuTest, HeroesWhoAreHisComeFirst) {
    Roster().Unlock(HeroType::outfit_hacker, "test");
    Open();
    EXPECT_EQ(Grid().FindElementIndex(kFirstHero), 0);
    EXPECT_EQ(Grid().FindElementIndex(HeroType::outfit_hacker), 1);
    OpenPage(kFirstHero);
    EXPECT_FALSE(Page().leftArrowBtn->Object().ActiveInHierarchy());
    Tap(*Page().rightArrowBtn);
    EXPECT_EQ(Page().Hero(), HeroType::outfit_hacker);
    Tap(*Page().selectButton);
    Pass(0.5f);
    EXPECT_EQ(HeroManager::GetSelected(), HeroType::outfit_hacker);
    EXPECT_FALSE(IsOpen<UIHeroMenu>());
}

TEST_F(HeroMenuTest, EveryHeroHasAPage) {
    OpenPage(kFirstHero);
    int pages = 1;
    for (; Page().rightArrowBtn->Object().ActiveInHierarchy(); ++pages) {
        Tap(*Page().rightArrowBtn);
        Pass(0.1f);
        EXPECT_NE(Page().nameText->text, "");
        EXPECT_EQ(Page().selectButton->Object().ActiveInHierarchy(), Roster().IsUnlocked(Page().Hero()));
        EXPECT_FALSE(Page().upgradeButton->Object().ActiveInHierarchy());
    }
    EXPECT_EQ(pages, static_cast<int>(Roster().GetPlayableHeroes().size()));
}

TEST_F(HeroMenuTest, AHeroComesIntoViewTogetherWithHisWeapon) {
    OpenPage(kFirstHero);
    const PlayerSkinHost& host = *Page().figure->host;
    const auto weaponIsSeen = [&] {
        return host.Place(BodyPart::HandR).GetComponentInChildren<MeshRenderer>()->Enabled();
    };
    UIHeroInfoMenu::EventChangedToNextHero();
    EXPECT_FALSE(host.BodyRenderer().Enabled());
    EXPECT_FALSE(weaponIsSeen());
    world.Tick();
    EXPECT_TRUE(host.BodyRenderer().Enabled());
    EXPECT_TRUE(weaponIsSeen());
}

TEST_F(HeroMenuTest, AHeroHoldsTheWeaponHeBeginsWith) {
    OpenPage(HeroType::outfit_trooper);
    EXPECT_EQ(Page().figure->host->Object().GetComponentInChildren<PlayerWeapon>()->id, "weapon_bow");
}

TEST_F(HeroMenuTest, PageOfALockedHeroTellsHowToWinHim) {
    struct Way {
        HeroType hero;
        const char* progress;  // null: no bar
        const char* message;   // of the locked button
    };
    const std::string missions =
        "0/" + std::to_string(EconomyAssets::Shared().heroesToUnlock[0].missionsToUnlock);
    const Way kWays[] = {{HeroType::outfit_imposter, missions.c_str(), "OPENS AT CONTRACT 9"},
                         {HeroType::outfit_crispy, "0/50", "OPENS AT CONTRACT 3"},
                         {kRare, nullptr, nullptr}};
    for (const Way& way : kWays) {
        SCOPED_TRACE(HeroTypeExtensions::GetId(way.hero));
        OpenPage(way.hero);
        const UIMissionsHeroUnlocker& panel = *Page().missionsHeroUnlocker;
        EXPECT_EQ(panel.unlockPanel.front()->ActiveInHierarchy(), way.progress != nullptr);
        EXPECT_EQ(panel.lockTitleForNormalHeroes->ActiveInHierarchy(), way.progress == nullptr);
        if (way.progress) {
            const auto& bar = panel.missions.container->ActiveSelf() ? panel.missions : panel.stars;
            EXPECT_EQ(bar.counter->text, way.progress);
            Tap(*panel.lockedButton);
            const auto clicks = [](const AudioEmitter* sound) {
                return sound->IsPlaying() && sound->MyPlace() == AudioPlace::UI_Button_Click;
            };
            EXPECT_EQ(std::ranges::count_if(world.FindAll<AudioEmitter>(), clicks), 1);
            const auto* message = panel.notificator->Object().GetComponentInChildren<UIPopUpMessage>();
            ASSERT_TRUE(message);
            EXPECT_EQ(message->messageText->text, way.message);
        }
        Tap(*Page().backButton);
        Pass(2);
    }
}

TEST_F(HeroMenuTest, BadgeTellsOfAnUpgradeUntilHeWasLookedAt) {
    constexpr HeroType hero = kFirstHero;
    for (const bool enough : {false, true}) {
        GiveTokens(Roster().GetUpgradeCost(hero) + (enough ? 1 : 0));
        HeroMenuController::HeroNotifications::NeedToRefreshNotifications = true;
        EXPECT_EQ(HeroMenuController::HasNotifications(), enough);
        EXPECT_EQ(HeroMenuController::IsHeroNotified(hero), enough);
    }
    EXPECT_FALSE(HeroMenuController::IsHeroNotified(kRare));  // another hero has no badge
    OpenPage(hero);
    EXPECT_FALSE(HeroMenuController::HasNotifications());

    // The hero of an event takes shards.
    constexpr HeroType ofEvent = HeroType::outfit_blackgoo;
    Roster().Unlock(ofEvent, "test");
    GiveTokens(1000);
    for (const int shards : {0, 1000}) {
        CurrencyManager::instance->ChangeShardsAmount(ofEvent, shards, "test");
        HeroMenuController::HeroNotifications::NeedToRefreshNotifications = true;
        EXPECT_TRUE(HeroMenuController::HasNotifications()) << "of the first hero";
        EXPECT_EQ(HeroMenuController::IsHeroNotified(ofEvent), shards > 0);
    }

    constexpr HeroType other = HeroType::outfit_agirl;
    Roster().Unlock(other, "test");
    GiveTokens(Roster().GetUpgradeCost(other) + 1);
    HeroMenuController::HeroNotifications::NeedToRefreshNotifications = true;
    EXPECT_TRUE(HeroMenuController::HasNotifications());
    EXPECT_TRUE(HeroMenuController::IsHeroNotified(hero));
    UIHeroInfoMenu::EventUpgrading(other);
    EXPECT_FALSE(HeroMenuController::IsHeroNotified(hero)) << "his tokens were spent on another";
}

TEST_F(HeroMenuTest, TutorialPaysForTwoStarsAndEndsWithTheChoice) {
    Roster().Unlock(kRare, "test");
    GiveTokens(0);
    UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UpgradeOnboarding);
    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(4);
    EXPECT_FALSE(UIBlocker::IsBlocking());
    EXPECT_FALSE(Page().backButton->Object().ActiveInHierarchy());
    BuyAStar();
    BuyAStar();
    EXPECT_EQ(Roster().GetLevel(kFirstHero), 2);
    EXPECT_EQ(Tokens(), 0);
    Pass(5);
    Tap(*Page().selectButton);
    Pass(0.5f);
    EXPECT_FALSE(IsOpen<UIHeroMenu>());
    EXPECT_EQ(TutorialState::GetLastUnlockedSkin(), kRare) << "a new hero is still to be presented";
    OpenPage(kFirstHero);
    EXPECT_TRUE(Page().backButton->CanBeClicked());
}

TEST_F(HeroMenuTest, EscapeDoesNotLeaveTheTutorial) {
    UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UpgradeOnboarding);
    UISystem::BuildAndShow<UIHeroMenu>();
    for (int i = 0; i < 400; ++i) {
        world.Tick();
        ASSERT_FALSE(UIButton::WayBack()) << i;
    }
}

TEST_F(HeroMenuTest, NewHeroIsPresentedOnce) {
    Roster().Unlock(kRare, "test");
    TutorialState::instance->LastUnlockedSkinId.SetValue(HeroTypeExtensions::GetId(kRare));
    UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UnlockHero);
    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(10);
    EXPECT_EQ(Page().Hero(), kRare);
    EXPECT_EQ(TutorialState::GetLastUnlockedSkin(), kNoHero);
    EXPECT_FALSE(UIBlocker::IsBlocking());
    EXPECT_TRUE(Page().backButton->CanBeClicked());
    EXPECT_TRUE(Page().selectButton->CanBeClicked());
    Tap(*Page().backButton);
    EXPECT_TRUE(Grid().Object().ActiveInHierarchy());
}

TEST_F(HeroMenuTest, WhoHasFoundHisNewHeroIsNotShownHimAgain) {
    Roster().Unlock(kRare, "test");
    OpenPage(kFirstHero);
    EXPECT_EQ(TutorialState::GetLastUnlockedSkin(), kRare) << "he has looked at somebody else";
    Tap(*Page().backButton);
    Pass(0.7f);
    Tap(*Grid().backButton);
    Pass(0.5f);
    OpenPage(kRare);
    EXPECT_EQ(TutorialState::GetLastUnlockedSkin(), kNoHero);
}

TEST_F(HeroMenuTest, PresentationOfANewHeroKeepsTheFingerOffUntilItsEnd) {
    Roster().Unlock(kRare, "test");
    TutorialState::instance->LastUnlockedSkinId.SetValue(HeroTypeExtensions::GetId(kRare));
    UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UnlockHero);
    UISystem::BuildAndShow<UIHeroMenu>();
    for (int i = 0; i < 900; ++i) {
        ASSERT_TRUE(UIBlocker::IsBlocking() || Page().backButton->Object().ActiveInHierarchy()) << i;
        world.Tick();
    }
}

TEST_F(HeroMenuTest, PageLeftInTheMiddleOfAPresentationCanBeUsedAgain) {
    Roster().Unlock(kRare, "test");
    for (const float moment : {3.0f, 4.0f, 5.0f, 6.0f}) {
        TutorialState::instance->LastUnlockedSkinId.SetValue(HeroTypeExtensions::GetId(kRare));
        UIHeroMenu::Prepare(UIHeroMenu::ShowingMode::UnlockHero);
        UISystem::BuildAndShow<UIHeroMenu>();
        Pass(moment);
        UISystem::BuildAndShow<UIMainMenu>();
        Pass(0.5f);
        OpenPage(kRare);
        EXPECT_TRUE(Page().backButton->CanBeClicked()) << moment;
        EXPECT_TRUE(Page().selectButton->CanBeClicked()) << moment;
        EXPECT_TRUE(Page().rightArrowBtn->CanBeClicked()) << moment;
        EXPECT_TRUE(Page().upgradeButton->CanBeClicked()) << moment;
        EXPECT_EQ(Page().upgradePanelCanvasGroup->alpha, 1) << moment;
        Tap(*Page().backButton);
    }
}

TEST(HeroGridTest, ScrollsToWhereACardStands) {
    struct Case {
        int index, cards;
        float fraction;
    };
    for (const Case& c : {Case{7, 10, 0.75f}, {0, 3, 0}, {2, 3, 0}, {14, 15, 1}, {0, 1, 0}, {9, 10, 1}})
        EXPECT_FLOAT_EQ(UIHeroChooseMenu::ScrollFraction(c.index, c.cards), c.fraction) << c.index;
}

TEST_F(HeroMenuTest, FigureTurnsUnderTheFingerAndSpinsOut) {
    OpenPage(kFirstHero);
    UIHeroRotator& rotator = *Page().heroRotator;
    const auto yaw = [&] { return ToEuler(rotator.hero->Rotation()).y; };
    const float before = yaw();
    Input::Press(0, {0.3f, 0.45f});
    world.Tick(2);
    for (int i = 1; i <= 10; ++i) {
        Input::Move(0, {0.3f + 0.02f * static_cast<float>(i), 0.45f});
        world.Tick();
    }
    const float dragged = yaw();
    EXPECT_GT(std::abs(dragged - before), 30);
    Input::Release(0);
    world.Tick(3);
    EXPECT_NE(yaw(), dragged);
    Pass(2);
    const float still = yaw();
    Pass(0.2f);
    EXPECT_EQ(yaw(), still);

    // With two fingers on the hero's figure, it doesn't leap from one finger to the other.
    for (const int finger : {1, 2}) {
        Input::Press(finger, {0.2f * static_cast<float>(finger), 0.45f});
        world.Tick(2);
        Input::Move(finger, {0.2f * static_cast<float>(finger) + 0.05f, 0.45f});
        world.Tick();
    }
    const float held = yaw();
    Input::Move(1, {0.26f, 0.45f});
    world.Tick();
    EXPECT_NEAR(DeltaAngle(held, yaw()), -4, 0.1f);
}

TEST_F(HeroMenuTest, SaysWhatTheNextStarGivesAndWhatIsTapped) {
    Roster().Unlock(kRare, "test");
    OpenPage(kRare);
    const std::string next = Page().abilityWords->text;
    EXPECT_TRUE(next.starts_with("STAR ")) << next;
    std::vector<UIHeroAbility*> given;
    for (const Ref<UIHeroStar>& star : Page().starsForNormal)
        if (star->uiAbility->HasAbility()) given.push_back(star->uiAbility.Get());
    ASSERT_GE(given.size(), 2u);
    Tap(*given.back()->button);
    EXPECT_NE(Page().abilityWords->text, next);
    Tap(*given[1]->button);
    EXPECT_EQ(Page().abilityWords->text, "STAR 3, IN SHOPS: FIREBALL") << "he doesn't have it from the start";
    Tap(*given.front()->button);
    EXPECT_EQ(Page().abilityWords->text, next);
}

TEST_F(HeroMenuTest, AllThatAMasterHasEarnedCanBeTapped) {
    constexpr HeroType kMythical = HeroType::outfit_blackgoo;  // with six abilities
    Roster().Unlock(kMythical, "test");
    while (!Roster().IsMaster(kMythical)) Roster().IncreaseLevel(kMythical);
    OpenPage(kMythical);
    ASSERT_TRUE(Page().rightArrowBtn->Object().ActiveInHierarchy());
    std::set<std::string> told;
    for (const Ref<UIHeroAbility>& ability : Page().oldAbilities) {
        Tap(*ability->button);
        told.insert(Page().abilityWords->text);
    }
    EXPECT_EQ(told.size(), Page().oldAbilities.size());
    EXPECT_EQ(Page().Hero(), kMythical);
}
