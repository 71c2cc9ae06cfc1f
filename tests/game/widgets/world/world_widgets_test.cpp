#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/world/bubble_factory.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/marker_factory.h"
#include "game/widgets/world/overhead_text.h"
#include "support/hud_test.h"
#include "templates/widgets/overhead.h"

using namespace game;

namespace {
class WorldWidgetsTest : public HudTest {
protected:
    SceneObject& CreateAt(Vec3 position) {
        SceneObject& object = Create("thing");
        object.SetPosition(position);
        return object;
    }
};
}  // namespace

// --- markers

TEST_F(WorldWidgetsTest, AMarkerStandsAtTheEdgeOnTheSideOfWhatIsOutOfSight) {
    SceneObject& target = CreateAt(kZero);
    UIMarker& marker = UIMarkerFactory::Create<UIMarker>(target, UIMarkerIcon::Elevator);
    const SceneObject& seen = marker.canvasGroup->Object();
    const Vec2 edge = Vec2(540, 960) * (1.0f - Vec2(marker.borderX, marker.borderY));
    const struct {
        Vec3 target;
        Vec2 place;
    } cases[] = {{{100, 0, 0}, {edge.x, 0}},
                 {{-100, 0, 0}, {-edge.x, 0}},
                 {{0, 0, 100}, {0, edge.y}},
                 {{-100, 0, -100}, -edge}};
    for (const auto& c : cases) {
        target.SetPosition(kZero);
        Pass(0.4f);
        EXPECT_FALSE(seen.ActiveSelf()) << "it is in view";
        target.SetPosition(c.target);
        Pass(0.6f);
        EXPECT_TRUE(seen.ActiveSelf());
        EXPECT_FLOAT_EQ(marker.canvasGroup->alpha, 1);
        EXPECT_NEAR(glm::distance(seen.Rectangle()->AnchoredPosition(), c.place), 0, 0.1f);
    }
    Destroy(target);
    world.Tick(2);  // nothing to follow any more, and no error
    const Ref<UIMarker> alive = &marker;
    marker.HideAndDestroy();
    Pass(0.2f);
    EXPECT_TRUE(alive);
    Pass(0.2f);
    EXPECT_FALSE(alive);
}

TEST_F(WorldWidgetsTest, MissingLooksAreNamed) {
    const MarkersConfig empty;
    EXPECT_THROW(
        try { empty.GetIcon(UIMarkerIcon::Hostage); } catch (const Error& error) {
            EXPECT_STREQ(error.what(), "ADD TARGET MARKER WITH TYPE Hostage");
            throw;
        },
        Error);
    EXPECT_THROW(
        try { empty.GetPrefab<UIMarker>(); } catch (const Error& error) {
            EXPECT_STREQ(error.what(), "ADD UI MARKER WITH TYPE UIMarker");
            throw;
        },
        Error);
}

// --- timers

TEST_F(WorldWidgetsTest, ATimerFollowsBlinksAndGoesWithItsCall) {
    SceneObject& hero = CreateAt({2, 0, 0});
    const TimerHandle call = SingletonTimer::AddTimer(2, nullptr);
    UITimer& timer = UITimerManager::AddTimer<UITimer>(hero, kZero, call);
    timer.SetupVisual(true, false, true, kWhite);
    world.Tick();
    const Vec3 expected = Camera::Main()->WorldToScreenPoint({2, 0, 0});
    EXPECT_NEAR(glm::distance(Vec2(timer.Object().Position()), Vec2(expected)), 0, 0.1f);

    const struct {
        float left;
        bool seen;
        float alpha;
    } cases[] = {{1.7f, true, 1}, {1.3f, false, 1}, {1.1f, true, 1},   {0.9f, false, 1},
                 {0.6f, true, 1}, {0.4f, false, 1}, {0.1f, true, 0.5f}};
    for (const auto& c : cases) {
        call->timer = 2 - c.left;
        world.Tick();
        EXPECT_EQ(timer.fillImage->Enabled(), c.seen) << c.left;
        EXPECT_FLOAT_EQ(timer.fillImage->Alpha(), c.alpha) << c.left;
        EXPECT_NEAR(timer.fillImage->fillAmount, c.left / 2, 0.02f);
    }
    const Ref<UITimer> alive = &timer;
    call->Stop();
    world.Tick();
    EXPECT_FALSE(alive);
}

// --- bubbles

TEST_F(WorldWidgetsTest, ABubbleShownRightAfterItWasHiddenStays) {
    UIBubble& bubble = UIBubbleFactory::Create<UIBubble>(CreateAt(kZero), RewardType::Shards, 5, 20);
    bubble.Show();
    Pass(0.5f);
    bubble.Hide();
    Pass(0.1f);
    bubble.Show();
    Pass(0.5f);
    EXPECT_TRUE(bubble.Object().ActiveSelf());
    EXPECT_FLOAT_EQ(bubble.Object().LocalScale().x, 1);
    bubble.Hide();
    Pass(0.3f);
    EXPECT_FALSE(bubble.Object().ActiveSelf());
}

TEST_F(WorldWidgetsTest, TheScreensEdgeCutsNoBubbleOfWhatIsInSight) {
    SceneObject& heap = CreateAt(kZero);
    UIBubble& bubble = UIBubbleFactory::Create<UIBubble>(heap, RewardType::Shards, 5, 20);
    bubble.Show();
    Pass(1);
    const RectTransform& rect = *bubble.Object().Rectangle();
    for (const Vec3 place : {Vec3(-5.8f, 0, 0), Vec3(5.8f, 0, 0), Vec3(0, 0, 10.5f)}) {
        heap.SetPosition(place);
        world.Tick();
        const Vec2 half = rect.Size() / 2.0f - 1.0f, middle = rect.CenterOnScreen();
        for (const Vec2 corner : {middle - half, middle + half})
            EXPECT_TRUE(rect.OwnCanvas()->PixelRect().Contains(corner)) << place.x << " " << place.z;
    }
}

TEST_F(WorldWidgetsTest, ABubbleOffersWhatCanPayForItsReward) {
    std::vector<bool> byAdvert;
    const auto open = [&](RewardType reward) -> UIBubble& {
        UIBubble& bubble = UIBubbleFactory::Create<UIBubble>(CreateAt(kZero), reward, 5, 20);
        bubble.EventClicked.Add(&bubble, [&](bool advert, Vec3) { byAdvert.push_back(advert); });
        bubble.Show();
        bubble.ShowReward();  // the bubble shows it already
        EXPECT_FALSE(bubble.buttonsGroup->Object().ActiveSelf());
        bubble.ShowButtons();
        Pass(1);
        EXPECT_FLOAT_EQ(bubble.buttonsGroup->alpha, 1);
        EXPECT_FALSE(bubble.rewardGroup->Object().ActiveSelf());
        return bubble;
    };
    const UIBubble& shards = open(RewardType::Shards);
    ASSERT_EQ(shards.buttons.size(), 2u);
    EXPECT_EQ(shards.rewardTextBig->text, "5");
    EXPECT_EQ(shards.buttons[0]->Object().GetComponentInChildren<Text>()->text, "20");
    shards.buttons[0]->Click();
    EXPECT_EQ(byAdvert, std::vector<bool>{false});

    UIBubble& gems = open(RewardType::Gems);
    ASSERT_EQ(gems.buttons.size(), 1u);
    dynamic_cast<UIAdButton&>(*gems.buttons[0]).rewardedClick();
    EXPECT_EQ(byAdvert, (std::vector<bool>{false, true}));
    gems.ShowReward();
    Pass(0.5f);
    EXPECT_FALSE(gems.buttonsGroup->Object().ActiveSelf());
    EXPECT_FLOAT_EQ(gems.rewardGroup->alpha, 1);
}

// --- above the hero

TEST_F(WorldWidgetsTest, TheMoreImportantTextStaysAboveTheHero) {
    OverheadText& overhead = AddOverheadText(CreateAt(kZero));
    world.Tick();
    const SceneObject& rising = *overhead.textMesh->Object().Parent();
    overhead.SetText(1, "first", kWhite, 1);
    overhead.SetText(2, "second", kWhite, 1);
    overhead.SetText(1, "third", kWhite, 1);
    EXPECT_EQ(overhead.textMesh->text, "second");
    Pass(0.8f);
    EXPECT_GT(rising.LocalPosition().y, 0.1f);
    EXPECT_LT(overhead.textMesh->color.a, 0.9f);
    Pass(0.3f);
    EXPECT_FALSE(overhead.textMesh->Object().ActiveSelf());
    overhead.SetTextWithIcon(1, "third", kWhite, nullptr, 1);
    EXPECT_FLOAT_EQ(rising.LocalPosition().y, 0) << "it begins where the others began";
    world.Tick();
    EXPECT_EQ(overhead.textMesh->text, "third");
    EXPECT_FLOAT_EQ(overhead.icon->color.a, 1);
}

TEST_F(WorldWidgetsTest, WhatHasFadedAboveTheHeroStaysAwayAfterAPuzzle) {
    OverheadText& overhead = AddOverheadText(CreateAt(kZero));
    world.Tick();
    overhead.SetText(1, "+1", kWhite, 0.1f);
    overhead.HideForever(true);
    Pass(0.2f);
    overhead.HideForever(false);
    overhead.Fade(1);
    world.Tick();
    EXPECT_FLOAT_EQ(overhead.textMesh->color.a, 0);
}

TEST_F(WorldWidgetsTest, TheHealthBarShowsWhatAHitTook) {
    SceneObject& hero = CreateAt({3, 0, 1});
    HealthBarUI& bar = AddHealthBar(hero);
    bar.UpdateHealth(1, 0, -1);
    world.Tick();
    bar.UpdateHealth(0.5f, 0, 0);
    Pass(0.05f);
    EXPECT_FLOAT_EQ(bar.bars[0].fill, 0.5f);
    EXPECT_GT(bar.bars[1].fill, 0.6f);
    Time::SetScale(0);
    Pass(1);
    EXPECT_GT(bar.bars[1].fill, 0.6f) << "it moved in a pause";
    Time::SetScale(1);
    Pass(1);
    EXPECT_NEAR(bar.bars[1].fill, 0.5f, 0.01f);
    bar.UpdateHealth(2, 0, 0);
    world.Tick();
    EXPECT_NEAR(bar.bars[1].fill, 1, 0.01f);

    hero.SetRotation(Yaw(90));
    const Vec3 before = bar.barBack->Object().Position();
    world.Tick();
    EXPECT_NEAR(glm::distance(bar.barBack->Object().Position(), before), 0, 1.6f);

    bar.AppearHealth();  // nothing to do
    bar.FadeHealth();
    Pass(0.15f);
    const float alpha = bar.barBack->color.a;
    bar.FadeHealth();
    Pass(0.2f);
    EXPECT_LT(alpha, 1);
    EXPECT_FLOAT_EQ(bar.barBack->color.a, 0);
    bar.AppearHealth();
    EXPECT_FLOAT_EQ(bar.barBack->color.a, 1);
}
