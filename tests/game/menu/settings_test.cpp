#include "game/menu/settings.h"

#include "engine/canvas/canvas.h"
#include "game/base/game_speed.h"
#include "game/character/steering.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/events/tower/tower_windows.h"
#include "game/menu/ingame_settings.h"
#include "game/menu/pause_screen.h"
#include "game/spare/screens/custom_rate_us.h"
#include "game/widgets/button.h"
#include "game/widgets/pop_up_notificator.h"
#include "support/menu_test.h"
#include "support/temporary_folder.h"

using namespace game;

class SettingsTest : public MenuTest {
protected:
    ~SettingsTest() override { SingletonHaptic::HasHaptic = true; }
};

TEST_F(SettingsTest, SwitchesSurviveARestart) {
    const TemporaryFolder folder;
    KeyValueStore::Shared().Open(folder / "saves.db");
    StartLevel({.WithMenuButtons = true});
    Tap(*world.FindFirst<UISettingsButton>());
    Pass(0.5f);
    UISettings& settings = Get<UISettings>();
    const auto onAndOff = settings.soundSpr;
    EXPECT_EQ(settings.soundImg->sprite, onAndOff[0]);
    Tap(*settings.soundBtn);
    EXPECT_EQ(settings.soundImg->sprite, onAndOff[1]);
    Tap(*settings.vibroBtn);
    Tap(*settings.vibroBtn);
    Tap(*settings.vibroBtn);
    Tap(*settings.closeButton);
    Pass(0.5f);
    EXPECT_FALSE(settings.Object().ActiveSelf());
    EXPECT_EQ(starts, 0);

    world.QuitApplication();
    KeyValueStore::Shared().Close();
    SingletonHaptic::HasHaptic = true;
    KeyValueStore::Shared().Open(folder / "saves.db");
    StartLevel({.WithMenuButtons = true});
    EXPECT_TRUE(IngameSettings::IsSoundMuted());
    EXPECT_FALSE(SingletonHaptic::HasHaptic);
}

TEST_F(SettingsTest, AWideThumbBesideTheCrossClosesThem) {
    StartLevel({.WithMenuButtons = true});
    UISystem::BuildAndShow<UISettings>();
    Pass(0.5f);
    const RectTransform& cross = *Get<UISettings>().closeButton->Object().Rectangle();
    const Vec2 beside = cross.Size() * cross.OwnCanvas()->ScaleFactor() * 0.6f;
    const Vec2 at = (cross.CenterOnScreen() + beside) / Input::ScreenSize();
    Touch({at.x, 1 - at.y});
    Pass(0.5f);
    EXPECT_FALSE(IsOpen<UISettings>());
}

TEST_F(SettingsTest, TheOwnRatingPanelIsShownOnce) {
    UICustomRateUs& panel = Create("rating").AddComponent<UICustomRateUs>();
    panel.Fade();
    EXPECT_FALSE(UICustomRateUs::isRateShown());
    panel.ShowRatePopup();
    EXPECT_TRUE(UICustomRateUs::isRateShown());
    EXPECT_TRUE(panel.Object().ActiveSelf());
}

TEST_F(SettingsTest, SigningInNeedsTheInternet) {
    StartLevel({.WithMenuButtons = true});
    UISystem::BuildAndShow<UISettings>();
    Pass(0.5f);
    UILoginButton& login = *Get<UISettings>().loginButton;
    EXPECT_FALSE(login.Object().ActiveSelf()) << "there is no account to sign in to";
    login.Object().SetActive(true);
    login.SetModel({.HasLinked = true, .Id = "Robin"});
    EXPECT_EQ(login.id->text, "your id: Robin");
    EXPECT_FALSE(login.infoButton->Object().ActiveSelf());
    login.SetModel({});
    EXPECT_FALSE(login.id->Object().ActiveSelf());

    int clicks = 0;
    UILoginButton::HasInternet = [] { return false; };
    UILoginButton::Clicked.Add(&login, [&] { ++clicks; });
    login.signButton->Click();
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(login.Object().GetComponentInChildren<UIPopUpMessage>()->messageText->text, "NO INTERNET");
    UILoginButton::HasInternet = [] { return true; };
    login.signButton->Click();
    EXPECT_EQ(clicks, 1);
    UILoginButton::HasInternet = &IsNetworkReachable;

    login.infoButton->Click();
    Pass(1);
    EXPECT_EQ(login.infoText->Alpha(), 1);
    EXPECT_EQ(login.buttonText->Alpha(), 0);
    Pass(2);
    EXPECT_EQ(login.buttonText->Alpha(), 1);
}

TEST_F(SettingsTest, EscapeLeadsBackFromAWindow) {
    StartLevel({.WithMenuButtons = true});
    UIPauseScreen& pause = *world.FindFirst<UIPauseScreen>(true);
    TapKey("Escape");
    EXPECT_FALSE(pause.Object().ActiveSelf()) << "nobody plays yet";
    Tap(*world.FindFirst<UISettingsButton>());
    Pass(0.5f);
    EXPECT_TRUE(IsOpen<UISettings>());
    TapKey("Escape");
    Pass(0.5f);
    EXPECT_FALSE(IsOpen<UISettings>());

    UISystem::BuildAndShow<UIHeroMenu>();
    Pass(1);
    UISystem::BuildAndShow<UISettings>();
    Pass(0.5f);
    TapKey("Escape");
    Pass(1);
    EXPECT_FALSE(IsOpen<UISettings>());
    EXPECT_TRUE(IsOpen<UIHeroMenu>()) << "only what lies on top";
    TapKey("Escape");
    Pass(1);
    EXPECT_FALSE(IsOpen<UIHeroMenu>());
    EXPECT_TRUE(IsOpen<UIMainMenu>());
    EXPECT_FALSE(pause.Object().ActiveSelf());
    EXPECT_EQ(starts, 0);

    UISystem::BuildAndShow<UIFinishScreen>();
    Pass(0.5f);
    TapKey("Escape");
    EXPECT_FALSE(IsOpen<UIFinishScreen>()) << "its only key says OK";
}

TEST_F(SettingsTest, EscapeStopsTheGameAndLetsItGoOn) {
    StartLevel();
    Touch(kMiddle);
    Pass(1);
    ASSERT_EQ(starts, 1);
    GameSpeed::Set(GameSpeed::kPlay);
    UIPauseScreen& screen = *world.FindFirst<UIPauseScreen>(true);
    const auto press = [&] { TapKey("Escape"); };
    press();
    EXPECT_EQ(Time::Scale(), 0);
    press();
    EXPECT_EQ(Time::Scale(), GameSpeed::kPlay);
    press();
    Touch({0.5f, 0.1f});
    EXPECT_FALSE(Steering::Current().Who()) << "nothing behind it is touched";
    const std::vector<UIButton*> buttons = screen.Object().GetComponentsInChildren<UIButton>();
    ASSERT_EQ(buttons.size(), 2u);
    Tap(*buttons.front());
    EXPECT_TRUE(IngameSettings::IsSoundMuted());
    EXPECT_EQ(screen.soundImg->sprite, screen.soundSpr[1]);
    Tap(*buttons.front());
    EXPECT_FALSE(IngameSettings::IsSoundMuted());
    Tap(*buttons.back());
    EXPECT_EQ(Time::Scale(), GameSpeed::kPlay);
    EXPECT_FALSE(screen.Object().ActiveSelf());
}
