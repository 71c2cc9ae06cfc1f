#include "game/core/types/hero_type.h"
#include "game/events/missions/missions_menu.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/offers/offer_onboardings.h"
#include "game/widgets/blocker.h"
#include "game/widgets/onboarding_hand.h"
#include "support/menu_test.h"
#include "templates/menu/onboardings.h"

using namespace game;

namespace {

// Opens the menu and lays the offer over it.
class GivenOffer final : public LimitedHeroOfferOnboarding {
    void Show() override {
        UISystem::BuildAndShow<UIMainMenu>();
        UISystem::BuildAndShow<UILimitedHeroOfferPopup>();
    }
};

struct Occasion {
    const char* name;
    std::unique_ptr<IOnboarding> (*make)();
};
template <typename T>
std::unique_ptr<IOnboarding> Make() {
    return std::make_unique<T>();
}
constexpr Occasion kOccasions[] = {{"tutorial", &Make<HeroUpgradeTutorOnboarding>},
                                   {"new hero", &Make<HeroUnlockOnboarding>},
                                   {"offer", &Make<GivenOffer>},
                                   {"missions", &Make<MissionUnlockOnboarding>},
                                   {"upgrade", &Make<HeroUpgradeOnboarding>}};

std::vector<const Occasion*> due;
Onboardings MakeDue() {
    Onboardings steps;
    for (const Occasion* occasion : due) steps.push_back(occasion->make());
    return steps;
}

class OnboardingTest : public MenuTest {
protected:
    OnboardingTest() {
        due.clear();
        addWindows = [](SceneObject& windows) {};
        OnboardingManager::AllOnboardingsEnded.Add(nullptr, [this] { ++ends; });
    }
    ~OnboardingTest() override { OnboardingManager::AllOnboardingsEnded.Clear(); }

    void StartLevelWith(std::vector<const Occasion*> occasions, MainMenuParameters parameters) {
        due = std::move(occasions);
        setUpWindows = [](Scene& scene) {
            for (OnboardingManager* manager : scene.FindAll<OnboardingManager>(true))
                manager->findDue = &MakeDue;
        };
        ends = 0;
        StartLevel(parameters);
    }
    // Closes the window that keeps the player from the menu, if he can.
    void CloseWhatIsOpen() {
        if (UIBlocker::IsBlocking()) return;
        if (IsOpen<UILimitedHeroOfferPopup>()) {
            UILimitedHeroOfferPopup::Closed();
            UISystem::Hide<UILimitedHeroOfferPopup>();
        } else if (IsOpen<UIHeroMenu>()) {
            Get<UIHeroMenu>().Close();
        } else if (IsOpen<UIMissionsMenu>()) {
            UISystem::HideWindowAndShowPreviousWindow<UIMissionsMenu>();
        }
    }
    static OnboardingManager& Manager() { return *OnboardingManager::instance; }

    int ends = 0;
};

}  // namespace

// An impatient player, who also touches the screen and the play button all the time.
TEST_F(OnboardingTest, AfterEveryPairOfOccasionsTheLevelStarts) {
    for (const bool withPlayButton : {false, true}) {
        for (const Occasion& first : kOccasions) {
            for (const Occasion* second = &first; second != std::end(kOccasions); ++second) {
                const std::string what = std::string(first.name) + " and " + second->name +
                                         (withPlayButton ? " with a play button" : "");
                std::vector<const Occasion*> occasions{&first};
                if (second != &first) occasions.push_back(second);
                TutorialState::instance->IsViewedMissionsMenu.SetValue(false);
                StartLevelWith(occasions, {.WithMenuButtons = true, .WithPlayButton = withPlayButton});
                EXPECT_EQ(starts, 0) << what;
                for (int i = 0; i < 60 && starts == 0; ++i) {
                    Touch(kMiddle, 1);
                    if (Get<UIMainMenu>().playButton->Object().ActiveInHierarchy())
                        Tap(*Get<UIMainMenu>().playButton);
                    if (i % 3 == 2) CloseWhatIsOpen();
                    Pass(0.25f);
                }
                EXPECT_EQ(starts, 1) << what;
                EXPECT_EQ(ends, 1) << what;
                Pass(0.5f);
                EXPECT_FALSE(UIBlocker::IsBlocking() || IsOpen<UIMainMenu>() || IsOpen<UIHeroMenu>()) << what;
            }
        }
    }
}

TEST_F(OnboardingTest, HeroesThatCanBeUpgradedWaitForEverythingElse) {
    StartLevelWith({&kOccasions[4], &kOccasions[1]}, {});
    EXPECT_EQ(Manager().CurrentOnboardingType(), typeid(HeroUnlockOnboarding));
    EXPECT_FALSE(Manager().NeedToShowOnboarding());
    due = {&kOccasions[4]};
    Manager().Init();
    EXPECT_TRUE(Manager().HasInQueue<HeroUpgradeOnboarding>());
}

TEST_F(OnboardingTest, DueOccasionsFollowTheSavedState) {
    StartLevel({.WithMenuButtons = true});
    const auto isDue = [](std::type_index type) {
        return std::ranges::any_of(FindDueOnboardings(),
                                   [&](const auto& step) { return typeid(*step) == type; });
    };
    EXPECT_TRUE(FindDueOnboardings().empty());
    HeroManager::instance->EventHeroUnlocked(HeroType::outfit_agirl, "anything");
    EXPECT_TRUE(isDue(typeid(HeroUnlockOnboarding)));
    EXPECT_FALSE(isDue(typeid(HeroUpgradeTutorOnboarding))) << "too early";
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(2);
    StartLevel({.WithMenuButtons = true});
    Pass(3);
    EXPECT_FALSE(isDue(typeid(HeroUpgradeTutorOnboarding))) << "it was just shown";
    TutorialState::instance->AnimationFirstTime.SetValue(true);
    EXPECT_TRUE(isDue(typeid(HeroUpgradeTutorOnboarding)));
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Missions);
    EXPECT_TRUE(FindDueOnboardings().empty());

    // An occasion whose screen is missing has nothing to show.
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::Core);
    TutorialState::instance->AnimationFirstTime.SetValue(false);
    TutorialState::instance->LastUnlockedSkinId.SetValue("");
    CurrencyManager::instance->Spend(RewardType::Tokens, 15, "nothing to upgrade with");
    addWindows = nullptr;
    StartLevel({.WithMenuButtons = true});
    EXPECT_TRUE(FindDueOnboardings().empty());
    EXPECT_TRUE(IsOpen<UIMainMenu>());
}

// The publisher may open the missions with the first contract; its menu has no buttons yet.
TEST_F(OnboardingTest, MissionsAreShownOnlyWhereTheMenuLeadsToThem) {
    RemoteConfigInitter::MissionsStartAtContract = 0;
    for (const bool withButtons : {false, true}) {
        TutorialState::instance->IsViewedMissionsMenu.SetValue(false);
        StartLevel({.WithMenuButtons = withButtons});
        EXPECT_EQ(Manager().CurrentOnboardingType() == typeid(MissionUnlockOnboarding), withButtons);
        EXPECT_TRUE(IsOpen<UIMainMenu>());
    }
    RemoteConfigInitter::MissionsStartAtContract = 9;
}

TEST_F(OnboardingTest, HeroShownDuringPlayEndsWithTheHeroMenu) {
    StartLevel({.WithMenuButtons = true});
    Manager().ShowHeroInHeroMenu(HeroType::outfit_agirl);
    EXPECT_EQ(Manager().HeroShowHeroType(), HeroType::outfit_agirl);
    Manager().ShowHeroInHeroMenu(HeroType::outfit_blaze);
    Pass(0.2f);
    Get<UIHeroMenu>().Close();
    Pass(0.2f);
    EXPECT_EQ(Manager().CurrentOnboardingType(), std::nullopt);
    EXPECT_EQ(Manager().HeroShowHeroType(), kNoHero);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(IsOpen<UIMainMenu>());
}

TEST_F(OnboardingTest, HandPointsOnceASecond) {
    StartLevel();
    RectTransform& place = AddRect(Get<UIMainMenu>(), "place");
    Image& picture = AddRect(place, "hand").Object().AddComponent<Image>();
    UIOnboardingHand& hand = place.Object().AddComponent<UIOnboardingHand>([&](UIOnboardingHand& part) {
        part.hand = &picture;
        part.movementDelta = {0, 40};
    });
    const auto height = [&] { return picture.Object().LocalPosition().y; };
    EXPECT_FALSE(picture.Enabled());
    hand.Show(place.Object(), {0, 10, 0});
    Pass(0.5f);
    EXPECT_NEAR(height(), 50, 0.1f);
    Pass(0.5f);
    EXPECT_NEAR(height(), 10, 2);
    hand.Hide();
    EXPECT_FALSE(picture.Enabled());
}

TEST_F(OnboardingTest, OneThatWasGivenUpEndsNoOther) {
    StartLevel({.WithMenuButtons = true});
    Manager().ShowOnboarding();  // none is due
    Manager().ShowHeroInHeroMenu(HeroType::outfit_agirl);
    Manager().ClearQueue();
    EXPECT_EQ(Manager().CurrentOnboardingType(), std::nullopt);
    Manager().findDue = &MakeDue;
    due = {&kOccasions[2]};
    Manager().Init();
    Manager().ShowOnboarding();
    Pass(0.2f);
    UISystem::Hide<UIHeroMenu>();
    Pass(0.2f);
    EXPECT_EQ(ends, 0);
    EXPECT_EQ(Manager().CurrentOnboardingType(), typeid(GivenOffer));
    CloseWhatIsOpen();
    EXPECT_EQ(ends, 1);
}
