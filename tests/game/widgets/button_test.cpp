#include "templates/widgets/buttons.h"

#include "engine/canvas/canvas_group.h"
#include "support/ui_test.h"

using namespace game;

namespace {
class ButtonTest : public UiTest {
protected:
    static float ScaleOf(const UIButton& button) {
        return button.scaleObjects[0]->Object().LocalScale().x / button.scaleReference;
    }
    UIButton& button = AddButton(AddPlace({500, 500}), {.label = "GO"});
};
}  // namespace

TEST_F(ButtonTest, GivesWayUnderTheFingerAlsoWhileTheGameStands) {
    Time::SetScale(0);
    Press({402, 500});  // at the very edge: it must not slip away from the finger
    world.Tick(10);
    EXPECT_FLOAT_EQ(ScaleOf(button), 0.9f);
    Release();
    EXPECT_EQ(button.ClickCount(), 1);
    world.Tick(10);
    EXPECT_GT(ScaleOf(button), 1) << "it springs back";
    world.Tick(60);
    EXPECT_FLOAT_EQ(ScaleOf(button), 1);
}

TEST_F(ButtonTest, ShakesItsHeadWhenDisabledAndComesToRestWhereItWas) {
    button.SetInteractable(false);
    RectTransform& seen = *button.scaleObjects[0];
    float widest = 0;
    for (int tap = 0; tap < 5; ++tap) {
        Press({500, 500});
        for (int i = 0; i < 10; ++i, world.Tick())
            widest = std::max(widest, std::abs(seen.AnchoredPosition().x));
        Release();
    }
    EXPECT_GT(widest, 4);
    Pass(1.1f);
    EXPECT_LT(std::abs(seen.AnchoredPosition().x), 0.01f);
    EXPECT_EQ(button.ClickCount(), 0);
}

TEST_F(ButtonTest, NothingIsPressedAnyMoreOnceAnotherSceneIsToCome) {
    button.Click();
    world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}, ""}; });
    world.LoadScene("next");
    button.Click();
    EXPECT_EQ(button.ClickCount(), 1);
}

TEST_F(ButtonTest, WindowThatClosesLeavesItsButtonsDead) {
    canvas.AddComponent<CanvasGroup>().interactable = false;
    Press({500, 500});
    world.Tick(10);
    EXPECT_FLOAT_EQ(ScaleOf(button), 1);
    Release();
    EXPECT_EQ(button.ClickCount(), 0);
}

TEST_F(ButtonTest, PulsesInOneRhythmUntilItIsToldToStop) {
    const auto pulses = [&](float seconds) {
        int count = 0;
        bool down = false;
        for (int i = 0; i < static_cast<int>(seconds * Time::kTicksPerSecond); ++i) {
            world.Tick();
            const bool nowDown = ScaleOf(button) < 0.92f;
            count += nowDown && !down;
            down = nowDown;
        }
        return count;
    };
    button.autoScale = true;
    button.autoScaleOffset = 0;
    button.UpdateButton();
    EXPECT_EQ(pulses(0.9f), 0);
    EXPECT_EQ(pulses(4), 2);  // 1 and 3 seconds after the start

    // Off and on within one period must not leave two rhythms behind.
    button.autoScale = false;
    button.UpdateButton();
    button.autoScale = true;
    button.UpdateButton();
    button.UpdateButton();
    EXPECT_EQ(pulses(6.5f), 3);

    Press({500, 500});
    world.Tick(10);
    EXPECT_EQ(pulses(4), 1) << "only the finger that already rests on it";
    Release();
    button.autoScale = false;
    button.UpdateButton();
    Pass(1);
    EXPECT_EQ(pulses(6), 0);
}

// A button that waits for calm opens an advert or costs something, and may appear where the player is
// tapping.
TEST_F(ButtonTest, OneThatWaitsForCalmHearsWhoMeansIt) {
    const struct {
        const char* who;
        std::vector<float> taps;  // seconds after the button came
        int heard;                // how many of them count as clicks
    } players[]{
        {"who sat still", {0.3f}, 1},
        {"whose tap brought it", {-0.1f, 0.55f}, 1},
        {"whose double tap brought it", {-0.1f, 0.2f, 0.85f}, 1},
        {"who taps on", {-0.2f, 0.05f, 0.3f, 0.55f, 0.8f, 1.05f, 1.3f, 1.55f}, 0},
        {"who taps twice just as it comes", {0.05f, 0.3f}, 0},
        {"who begins to tap when it is there", {0.2f, 0.4f, 0.6f, 0.8f}, 2},
    };
    button.waitsForCalm = true;
    for (const auto& [who, taps, heard] : players) {
        button.Object().SetActive(false);
        Pass(1);
        const int before = button.ClickCount();
        float now = -0.2f;
        for (const float tap : taps) {
            for (; now < tap; now += Time::kTick) {
                if (now >= 0) button.Object().SetActive(true);
                world.Tick();
            }
            Tap({500, 500});
            now += 2 * Time::kTick;
        }
        EXPECT_EQ(button.ClickCount() - before, heard) << who;
    }
}

TEST_F(ButtonTest, OneThatWaitsForCalmIsTappedNotSteeredOn) {
    button.waitsForCalm = true;
    const struct {
        const char* who;
        float start;              // seconds after the button came
        std::vector<float> ways;  // where the finger goes, in pixels from where it came down
        int heard;
    } strokes[]{
        {"whose finger came down before it heard him", 0.2f, {0, 0}, 0},
        {"who presses it long", 0.5f, {0}, 1},
        {"whose thumb slips", 0.5f, {50, 20}, 1},
        {"who steers", 0.5f, {80}, 0},
        {"who steers to and fro", 0.5f, {80, -80, 0}, 0},
        {"who steers back and rests there", 0.5f, {80, 0, 0, 0, 0, 0, 0, 0}, 0},
    };
    for (const auto& [who, start, ways, heard] : strokes) {
        button.Object().SetActive(false);
        Pass(1);
        button.Object().SetActive(true);
        const int before = button.ClickCount();
        Pass(start);
        Press({500, 500});
        for (const float way : ways) {
            Move({500 + way, 500});
            Pass(0.2f);
        }
        Release();
        EXPECT_EQ(button.ClickCount() - before, heard) << who;
    }
}

TEST_F(ButtonTest, OneThatWaitsForCalmKnowsHowLongAFingerRestsOnASlowPhoneToo) {
    button.waitsForCalm = true;
    const auto comesUnderATap = [this] {
        button.Object().SetActive(false);
        Pass(1);
        Tap({500, 500});
        button.Object().SetActive(true);
    };
    comesUnderATap();
    for (int picture = 0; picture < 5; ++picture) {
        Input::PassUnplayed(0.1f);
        Pass(0.1f);
    }
    Tap({500, 500});
    EXPECT_EQ(button.ClickCount(), 1) << "who taps once a second, at five pictures";

    comesUnderATap();
    Pass(0.3f);
    Press({500, 500});
    Input::Release(0);  // the picture stands still, and the player taps on
    Input::Press(0, Place({500, 500}));
    Input::Release(0);
    Input::PassUnplayed(2);
    Pass(0.1f);
    EXPECT_EQ(button.ClickCount(), 1);
}

namespace {
class AdButtonTest : public UiTest {
protected:
    AdButtonTest() {
        button.Clicked.Add(&button, [this] { happened += "click "; });
        button.PrepareRewardedShow.Add(&button, [this] { happened += "prepare "; });
        button.rewardedClick.Add(&button, [this] { happened += "reward "; });
        button.RewardedShowResultAcquired.Add(
            &button, [this](bool watched) { happened += watched ? "watched " : "closed "; });
        Pass(0.3f);  // until the button accepts taps
    }
    std::string TapAndAnswer(bool watch) {
        happened.clear();
        Tap({500, 500});
        Pellum::CloseAdvert(watch);
        return happened;
    }
    std::string happened;
    UIAdButton& button = AddAdButton(AddPlace({500, 500}), "ad_test", "GET");
};
}  // namespace

TEST_F(AdButtonTest, GivesTheRewardForAWatchedAdvertAlone) {
    EXPECT_EQ(TapAndAnswer(true), "click ") << "there is no advert";
    EXPECT_TRUE(button.loadingImage->Object().ActiveSelf());
    ThereAreAdverts();
    world.Tick();
    EXPECT_TRUE(button.adImage->Object().ActiveSelf() && !button.loadingImage->Object().ActiveSelf());
    EXPECT_EQ(TapAndAnswer(true), "click prepare reward watched ");
    world.Tick();
    EXPECT_EQ(TapAndAnswer(false), "click prepare closed ");
    button.SetAdDisabled(true);
    EXPECT_EQ(TapAndAnswer(false), "click reward ");
}

TEST_F(AdButtonTest, AdvertThatOutlivesTheButtonReachesNobody) {
    ThereAreAdverts();
    world.Tick();
    Tap({500, 500});
    Destroy(button.Object());
    world.Tick();
    Pellum::CloseAdvert(true);
    EXPECT_EQ(happened, "click prepare ");
}

TEST_F(ButtonTest, LongWordsBesideAnIconStayOnTheirButton) {
    RectTransform& place = AddPlace({500, 200}, {400, 110});
    UIButton& sign = AddButton(place, {.label = "DER AUSGANG IST OFFEN!", .icon = "exit", .textSize = 60});
    world.Tick(2);
    const Text& words = *sign.Object().GetComponentInChildren<Text>();
    const auto reach = [](const RectTransform& rect) {
        const float middle = rect.Object().Position().x, half = rect.Size().x / 2;
        return std::pair(middle - half, middle + half);
    };
    const auto [left, right] = reach(words.Rectangle());
    const auto [buttonLeft, buttonRight] = reach(place);
    EXPECT_GE(left, buttonLeft);
    EXPECT_LE(right, buttonRight);
}
