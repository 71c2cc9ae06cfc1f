#include "game/spare/screens/paged_scroll.h"

#include "game/spare/screens/currency_adder2.h"
#include "game/spare/screens/currency_adder_2d.h"
#include "game/spare/screens/currency_node.h"
#include "support/ui_test.h"

using namespace game;

namespace {
class PagedScrollTest : public UiTest {
protected:
    PagedScrollTest() {
        view.AddComponent<TouchArea>();
        UIScrollDots& dots = view.AddComponent<UIScrollDots>();
        RectTransform& content = AddRect(view, "content");
        scroll.content = &content;
        scroll.scrollDots = &dots;
        for (int i = 0; i < 4; ++i) {
            scroll.nodes.push_back(&AddRect(view, "page"));
            dots.dots.push_back(&AddRect(view, "dot").Object().AddComponent<Image>([](Image& dot) {
                dot.raycastTarget = false;
            }));
        }
        UIScroll::UIScrollPageChanged.Add(&view, [this](int page) { turned += std::to_string(page); });
    }
    // Drags from the middle. The speed is in canvas units a second.
    void Drag(float way, float speed) {
        Press({540, 960});
        const int ticks = std::max(1, static_cast<int>(std::abs(way) / speed * Time::kTicksPerSecond));
        for (int i = 1; i <= ticks; ++i)
            Move({540 + way * static_cast<float>(i) / static_cast<float>(ticks), 960});
        Release();
        Pass(0.5f);
    }
    SceneObject& view = AddPlace({540, 960}, {800, 600}).Object();
    UIScroll& scroll = view.AddComponent<UIScroll>();
    std::string turned;
};
}  // namespace

TEST_F(PagedScrollTest, TurnsAPageWhenDraggedPastTheMiddleOrSwiped) {
    scroll.SetupScroll(3);
    scroll.SetPositionOnPage(0);
    Drag(-300, 400);
    EXPECT_EQ(turned, "") << "not far enough";
    EXPECT_NEAR(scroll.NormalizedPosition().x, 0, 1e-3f);
    Drag(-450, 400);
    EXPECT_EQ(turned, "1");
    EXPECT_NEAR(scroll.NormalizedPosition().x, 0.5f, 1e-3f);
    Drag(-150, 2000);
    EXPECT_EQ(turned, "12") << "a swipe";
    Drag(-300, 2000);
    EXPECT_EQ(turned, "12") << "there are no more";
    EXPECT_NEAR(scroll.NormalizedPosition().x, 1, 0.01f);
    EXPECT_EQ(scroll.scrollDots->dots[2]->color, scroll.scrollDots->activeColor);
    EXPECT_FALSE(scroll.scrollDots->dots[3]->Object().ActiveSelf());
}

TEST_F(PagedScrollTest, OnePageStaysWhereItIs) {
    scroll.SetupScroll(1);
    scroll.SetPositionOnPage(0);
    Drag(-500, 2000);
    EXPECT_EQ(turned, "");
    EXPECT_NEAR(scroll.content->AnchoredPosition().x, 0, 1);
}

TEST_F(UiTest, SideCounterCountsUpToWhatIsAlreadySaved) {
    Wallet().ChangeAmount(RewardType::Money, 995, "test");
    RectTransform& panel = AddPlace({900, 1800});
    UICurrencyNode2& node = canvas.AddComponent<UICurrencyNode2>([&](UICurrencyNode2& part) {
        part.destination = &panel;
        part.iconImg = &AddRect(panel, "icon").Object().AddComponent<Image>();
        part.currencyCountText = &AddRect(panel, "count").Object().AddComponent<Text>();
        part.visual = UICurrencyNode2::Visual::Counter;
        part.thousandsReduction = true;
    });
    const auto shown = [&] { return node.currencyCountText->text; };
    EXPECT_EQ(shown(), "995");
    node.AddCurrency(3, 10, 1);
    EXPECT_EQ(node.GetCurrency(), 998);
    EXPECT_EQ(shown(), "995");
    for (int i = 0; i < 3; ++i) node.Flew();
    EXPECT_EQ(shown(), "998");
    node.AddCurrency(250, 10, 1);
    Pass(1.4f);
    EXPECT_EQ(shown(), "998");
    Pass(1.2f);
    EXPECT_EQ(shown(), "1.2K");
    node.AddCurrencyReal(10000, "test");
    node.Flew(0.5f);
    EXPECT_EQ(shown(), "6.2K");
    node.Flew(1);
    EXPECT_EQ(shown(), "11.2K");

    // Both kinds of flying icons bring the whole amount.
    const Template icon{"icon", [](SceneObject& object) { object.AddComponent<Image>(); }};
    UICurrencyAdder2& bow = canvas.AddComponent<UICurrencyAdder2>([&](UICurrencyAdder2& adder) {
        adder.flyingObj = &icon;
        adder.currencyNode = &node;
    });
    UICurrencyAdder2D& handful = canvas.AddComponent<UICurrencyAdder2D>([&](UICurrencyAdder2D& adder) {
        adder.flyingObj = &icon;
        adder.currencyNode = &node;
    });
    Pass(0.1f);
    bow.AddCurrency(752, kZero, 1);
    Pass(4);
    EXPECT_EQ(shown(), "12.0K");
    handful.AddCurrency(kZero, 1000, "test");
    Pass(2);
    EXPECT_EQ(shown(), "13.0K");
    EXPECT_EQ(node.GetCurrency(), 13000);

    RewardCurrencyBtn& gift = canvas.AddComponent<RewardCurrencyBtn>([&](RewardCurrencyBtn& button) {
        button.currencyAdder = &bow;
        button.typeSpr = std::make_shared<Sprite>();
        button.typeImg = &AddRect(panel, "gift").Object().AddComponent<Image>();
        button.currencyCountText = &AddRect(panel, "amount").Object().AddComponent<Text>();
    });
    int given = 0;
    RewardCurrencyBtn::AddRewardCurrency.Add(&gift, [&](int amount, Vec3) { given += amount; });
    gift.WatchRewardADSFinished();
    EXPECT_EQ(gift.typeImg->sprite, gift.typeSpr);
    EXPECT_EQ(gift.currencyCountText->text, "+50");
    EXPECT_EQ(given, 50);
    EXPECT_EQ(node.GetCurrency(), 13050);
}
