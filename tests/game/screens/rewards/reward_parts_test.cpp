#include <algorithm>

#include "engine/canvas/image.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/routines.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/types/hero_type.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/better_than_text.h"
#include "game/screens/rewards/chest_motion.h"
#include "game/screens/rewards/icon_reward_item.h"
#include "game/screens/rewards/reward_screen_base.h"
#include "game/spare/screens/reward_case.h"
#include "game/spare/screens/reward_fx_controller.h"
#include "game/widgets/entrances.h"
#include "support/ui_test.h"
#include "templates/screens/rewards/reward_cards.h"
#include "templates/screens/rewards/reward_screen_parts.h"
#include "templates/ui/icons/game_icons.h"

using namespace game;

class RewardPartsTest : public UiTest {
protected:
    RewardPartsTest() {
        RegisterGameIcons();
        world.Persistent().Create("host").AddComponent<CoroutineHost>();
    }
    UIRewardScreenBase::Cards BuildCards(const std::vector<RewardItem>& items) {
        UIRewardScreenBase::Cards cards;
        for (const RewardItem& item : items) cards.push_back(&RewardCards().Build(canvas, item, true));
        return cards;
    }
};

TEST_F(RewardPartsTest, CardsStandInARowAndPrizesInItsMiddle) {
    const RewardItem money{RewardType::Money, 5}, tokens{RewardType::Tokens, 5}, gems{RewardType::Gems, 5},
        hero{RewardType::Hero, 1, HeroType::outfit_agirl};
    const struct {
        std::vector<RewardItem> items;
        std::vector<float> places;
    } cases[] = {
        {{money}, {0}},
        {{gems, money}, {-110, 110}},
        {{tokens, tokens, money}, {-110, 0, 110}},
        {{gems, money, hero}, {-110, 110, 0}},
        {{gems, tokens, money}, {-220, 0, 220}},
    };
    for (const auto& c : cases) {
        const UIRewardScreenBase::Cards cards = BuildCards(c.items);
        for (int i = 0; i < static_cast<int>(cards.size()); ++i)
            EXPECT_FLOAT_EQ(UIRewardScreenBase::CalculateUiRewardItemLocalPositionX(cards, i, 220),
                            c.places[static_cast<size_t>(i)]);
    }
    EXPECT_LT(UIRewardScreenBase::GetUiRewardItemOrder(RewardType::Tokens),
              UIRewardScreenBase::GetUiRewardItemOrder(RewardType::Money));
    EXPECT_EQ(UIRewardScreenBase::GetUiRewardItemOrder(RewardType::Keys),
              UIRewardScreenBase::GetUiRewardItemOrder(RewardType::Hero));
}

TEST_F(RewardPartsTest, OneSetOfEffectsIsShownAtATime) {
    SceneObject &first = Create("first"), &second = Create("second");
    UIRewardFXController& effects = canvas.AddComponent<UIRewardFXController>(
        [&](UIRewardFXController& made) { made.fx = {{{}, {&first}}, {{}, {&second}}}; });
    effects.StopAll();
    EXPECT_FALSE(first.ActiveSelf());
    EXPECT_EQ(effects.GetObjectByID(0), &second);
    effects.AppearFX();
    EXPECT_TRUE(second.ActiveSelf());

    ChestMotion& lid = Create("chest").AddComponent<ChestMotion>();
    UIRewardCase& chest = lid.Object().AddComponent<UIRewardCase>([&](UIRewardCase& made) {
        made.animator = &lid;
        made.particles = &lid.Object().AddComponent<ParticleSystem>();
    });
    int opened = 0;
    chest.EventCaseOpened.Add(&chest, [&] { ++opened; });
    lid.TopOpened();
    EXPECT_EQ(opened, 1);
}

TEST_F(RewardPartsTest, SummaryIsAGridWhoseRowsAreCentred) {
    const auto at = [](int index, int count) {
        return UIRewardSummaryView::CalculateItemPosition(index, count, 3, {100, 50});
    };
    EXPECT_EQ(at(0, 1), Vec2(0, 0));
    EXPECT_EQ(at(1, 2), Vec2(50, 0));
    EXPECT_EQ(at(0, 7), Vec2(-100, 50));
    EXPECT_EQ(at(5, 7), Vec2(100, 0));
    EXPECT_EQ(at(6, 7), Vec2(0, -50));
}

TEST_F(RewardPartsTest, EveryKindOfRewardHasACard) {
    for (const RewardType type : RewardTypeExtensions::All()) {
        const bool ofHero = type == RewardType::Hero || type == RewardType::Shards;
        RewardCards().Build(canvas, {type, 1, ofHero ? HeroType::outfit_blackgoo : kNoHero}, true);
    }
    UIRewardItemBuilder empty;
    EXPECT_THROW(empty.FindUIRewardByType(RewardType::Keys), Error);
}

TEST_F(RewardPartsTest, AmountsGoDownInFiveSteps) {
    const auto countDown = [&](int amount) {
        std::vector<int> shown;
        CoroutineHost::instance->StartRoutine(
            CountDown(amount, 0.25f, [&](int left) { shown.push_back(left); }));
        Pass(0.5f);
        return shown;
    };
    EXPECT_EQ(countDown(12), (std::vector{10, 8, 6, 4, 2}));
    EXPECT_EQ(countDown(3), (std::vector{2, 1, 0}));
    EXPECT_EQ(countDown(0), std::vector<int>{});
}

TEST_F(RewardPartsTest, CardMayGoWhileItsAmountIsHandedOver) {
    const UIRewardScreenBase::Cards cards = BuildCards({{RewardType::Money, 100}});
    CoroutineHost::instance->StartRoutine(cards[0]->GiveRewardAnimation());
    Pass(0.1f);
    Destroy(cards[0]->Object());
    Pass(1);
}

TEST_F(RewardPartsTest, CardOfASpinThatWasUsedDoesNotComeUpAgain) {
    UIRewardItemBase& card = *BuildCards({{RewardType::Roulette, 1}})[0];
    CoroutineHost::instance->StartRoutine(card.GiveRewardAnimation());
    Pass(0.1f);
    CoroutineHost::instance->StartRoutine(card.DisappearAnimation());
    for (int tick = 0; tick < 30 && card.Object().ActiveSelf(); ++tick, world.Tick())
        EXPECT_LT(card.Object().LocalScale().x, 0.01f) << tick;
}

TEST_F(RewardPartsTest, ChanceIsWhatTheGeneratorSaysOrLiesInTheRangeOfTheChest) {
    using Mode = BestPrizeParams::ProbabilityMode;
    const struct {
        Mode mode;
        float value;
        std::array<int, 2> range;
        float percents;
    } cases[] = {
        {Mode::AsOverrideValue, 0.375f, {0, 0}, 38},        {Mode::AsOverrideValue, 0.125f, {0, 0}, 12},
        {Mode::AsProbabilityProgress, 0.5f, {20, 60}, 40},  {Mode::AsProbabilityProgress, 1.7f, {20, 60}, 60},
        {Mode::AsProbabilityProgress, -0.2f, {20, 60}, 20}, {Mode::AsProbabilityProgress, 0.5f, {10, 15}, 12},
    };
    for (const auto& c : cases)
        EXPECT_EQ(RewardScreenDataPreparer::GetPercents(c.range, {.mode = c.mode, .modeValue = c.value}),
                  c.percents);

    RewardScreenDataPreparer preparer;
    RectTransform& place = AddPlace({500, 500});
    for (const int threshold : {0, 30, 30})
        preparer.bestPrizePreviews.push_back(&AddBestPrizePreview(place, threshold, kWhite));
    EXPECT_EQ(preparer.GetBestPrizePreview(31), preparer.bestPrizePreviews[2].Get());
    EXPECT_EQ(preparer.GetBestPrizePreview(30), preparer.bestPrizePreviews[0].Get());
    EXPECT_EQ(preparer.GetBestPrizePreview(0), nullptr);
}

TEST_F(RewardPartsTest, LargerHeapOfTokensIsTheBestPrizeAndComesLast) {
    const RewardPtr reward = Reward::Make(
        true, "test", {{RewardType::Tokens, 50}, {RewardType::Tokens, 200}, {RewardType::Money, 5}});
    const auto prize = RewardScreenDataPreparer::GenerateBestPrizeRewardItem({reward}, {});
    EXPECT_EQ(prize, (RewardItem{RewardType::Tokens, 200}));
    EXPECT_EQ(reward->items.back(), *prize);
    EXPECT_EQ(reward->items.size(), 3u);

    const RewardPtr plain = Reward::Make(true, "test", {{RewardType::Tokens, 50}});
    const auto prizeFor = [&](const BestPrizeParams& params) {
        return RewardScreenDataPreparer::GenerateBestPrizeRewardItem({plain}, params);
    };
    EXPECT_EQ(prizeFor({}), std::nullopt);
    EXPECT_EQ(prizeFor({.extraTokens = true}), (RewardItem{RewardType::Tokens, 0}));
    EXPECT_EQ(prizeFor({.spinInstead = true}), (RewardItem{RewardType::Roulette, 1}));
    EXPECT_EQ(prizeFor({.spinInstead = true, .possibleHero = HeroType::outfit_blaze}),
              (RewardItem{RewardType::Hero, 1, HeroType::outfit_blaze}));
}

TEST_F(RewardPartsTest, PraiseCountsUpToWhatWasReached) {
    UIBetterThanText& text = AddBetterThanText(AddPlace({500, 500}));
    for (const auto& [random, shown] : {std::pair{0.5f, "75%"}, {7.0f, "90%"}, {-1.0f, "60%"}}) {
        text.Init(60, 90, random);
        CoroutineHost::instance->StartRoutine(text.AppearRoutine());
        Pass(1.5f);
        EXPECT_EQ(text.motivationTextPercentage->text, shown);
        EXPECT_EQ(text.motivationTextPercentage->Object().LocalScale().x, 1);
    }
}
