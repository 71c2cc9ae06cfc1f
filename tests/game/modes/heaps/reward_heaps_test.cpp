#include "game/core/types/hero_type.h"
#include "game/modes/heaps/reward_heap_controller.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/scene/scene.h"
#include "game/base/shared_values.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/menu/advert_screen.h"
#include "game/widgets/world/bubble.h"
#include "support/played_game.h"

using namespace game;

namespace {

// Live events whose hero still needs shards.
struct OneEvent final : EventHeroes {
    HeroType GetHeroType(EventType) const override { return HeroType::outfit_sleekhand; }
    int GetNextLevelShards(EventType) const override { return 10; }
    RewardPtr TransferGemsIfNeeded(EventType, RewardPtr reward, bool) const override { return reward; }
    int GetTowerTags(bool) const override { return 1; }
};

class RewardHeapsTest : public PlayedGame {
protected:
    ~RewardHeapsTest() override { EventHeroes::current = nullptr; }

    const EventHeroes* event = nullptr;  // null: no hero needs shards

    // Heaps lie in the levels of the tower alone, so this one becomes such a level while it is played.
    void LayHeaps(const std::vector<Vec3>& places, bool inTower = true) {
        Start("first_steps_1");
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        EventHeroes::current = event;
        if (inTower) LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTesla);
        for (const Vec3& place : places) {
            SceneObject& object = Game().ActiveScene().Create("heap");
            object.SetPosition(HeroPlace() + place);
            (*ThingCatalogue::Shared().Find("reward_heap"))(object, ThingSettings());
        }
        Pass(0.1f);
    }
    void LayHeapAmongZombies() {
        LayHeaps({});
        Gameplay::mode = GameModeType::ZombieSurvival;
        SceneObject& place = Game().ActiveScene().Create("heap");
        (*ThingCatalogue::Shared().Find("reward_heap"))(place, ThingSettings());
        Pass(0.1f);
    }
    static std::vector<RewardHeap*> Heaps() { return Find<RewardHeap>(); }
    static bool BubblesShown() { return !Find<UIBubble>().empty(); }
    void DieAndComeBack() {
        PlayerStatsHandler::instance->Death(kUp, true);
        Pass(2);
        PlayerStatsHandler::instance->Revive();
        Pass(2);
    }
    static bool CanBeHurt() {
        const float before = PlayerStatsHandler::instance->Health();
        PlayerStatsHandler::instance->GetHit(HitType::UnreflectableDirect, nullptr, 1, kUp);
        return PlayerStatsHandler::instance->Health() < before;
    }
    static int Gems() { return CurrencyManager::instance->GetCurrency(RewardType::Gems); }
    static int Shards() { return CurrencyManager::instance->GetShards(HeroType::outfit_sleekhand); }
};

}  // namespace

TEST_F(RewardHeapsTest, OnlyTheTowerHasHeaps) {
    LayHeaps({{0, 0, 3}}, false);
    EXPECT_TRUE(Heaps().empty());
}

TEST_F(RewardHeapsTest, AHeapIsTakenOnce) {
    LayHeaps({{0, 0, 3}});
    ASSERT_EQ(Heaps().size(), 1u);
    RewardHeap& heap = *Heaps().front();
    int claimed = 0;
    RewardHeapController::HeapClaimed.Add(&heap, [&](RewardType type, int, bool forGems) {
        ++claimed;
        EXPECT_EQ(type, RewardType::Gems) << "nobody takes shards";
        EXPECT_FALSE(forGems);
    });
    const int before = Gems();
    heap.EventRewardClicked(heap, true, kZero);
    heap.EventRewardClicked(heap, true, kZero);
    EXPECT_EQ(claimed, 1);
    EXPECT_EQ(Gems() - before, RemoteConfigInitter::PurchasesSettings->EventHeapGems);
    Pass(1);
    EXPECT_TRUE(Heaps().empty() || !Heaps().front()->Object().ActiveSelf());
}

TEST_F(RewardHeapsTest, ABubbleTellsFromAfarWhatLiesThereAndFromNearWhatItCosts) {
    LayHeaps({{0, 0, 3}});
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    RewardHeap& heap = *Heaps().front();
    const UIBubble& bubble = *Find<UIBubble>().front();
    const struct {
        const char* what;
        float distance;
        bool seen, offered;
    } places[] = {{"beside it", 5.5f, true, true},
                  {"near", 6.5f, true, false},
                  {"far away", 20.5f, false, false},
                  {"as far as he sees", 19.5f, true, false}};
    for (const auto& place : places) {
        SCOPED_TRACE(place.what);
        heap.Object().SetPosition(HeroPlace() + kForward * place.distance);
        Pass(1);
        EXPECT_EQ(bubble.Object().ActiveInHierarchy(), place.seen);
        EXPECT_EQ(bubble.buttonsGroup->alpha > 0.9f, place.offered);
    }
}

TEST_F(RewardHeapsTest, ShardsArePaidForWithGems) {
    static const OneEvent one;
    event = &one;
    LayHeaps({{0, 0, 3}, {1, 0, 3}, {2, 0, 3}, {0, 0, 4}, {1, 0, 4}, {2, 0, 4}, {0, 0, 5}, {1, 0, 5}});
    RewardHeapController& controller = *RewardHeapController::instance;
    int shards = 0, offers = 0;
    std::function<void()> closeOffer;
    controller.showEventHero = [&](int amount) { shards = amount; };
    controller.showGemsPopup = [&](std::function<void()> onHidden) {
        ++offers;
        closeOffer = std::move(onHidden);
    };
    const int price = RewardHeapController::GemPrice();
    ASSERT_GT(price, 0);
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, price - 1 - Gems(), "test");
    RewardHeap* heap = nullptr;
    for (RewardHeap* candidate : Heaps())
        if (candidate->Object().Name() == "heap of shards") heap = candidate;
    ASSERT_TRUE(heap) << "of eight heaps none had shards";

    Gameplay::Resume();
    heap->EventRewardClicked(*heap, false, kZero);
    EXPECT_EQ(offers, 1);
    EXPECT_FALSE(Gameplay::going);
    EXPECT_FALSE(CanBeHurt()) << "he would die while he reads";
    EXPECT_EQ(Shards(), 0);
    closeOffer();
    EXPECT_TRUE(Gameplay::going);
    EXPECT_TRUE(CanBeHurt());

    CurrencyManager::instance->ChangeAmount(RewardType::Gems, 1, "test");
    heap->EventRewardClicked(*heap, false, kZero);
    EXPECT_EQ(Gems(), 0);
    EXPECT_GT(Shards(), 0);
    EXPECT_EQ(Shards(), shards);
}

// A heap's buttons appear where the player's thumb steers.
TEST_F(RewardHeapsTest, AThumbThatSteersAcrossAHeapsKeysBuysNothing) {
    static const OneEvent one;
    event = &one;
    LayHeaps(std::vector<Vec3>(10, {0, 0, 3}));
    bool isLeft = false;
    for (RewardHeap* heap : Heaps())
        if (heap->Object().Name() != "heap of shards" || std::exchange(isLeft, true)) heap->SetActive(false);
    ASSERT_TRUE(isLeft) << "of ten heaps none had shards";
    CurrencyManager::instance->ChangeAmount(RewardType::Gems, RewardHeapController::GemPrice(), "test");
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    Pass(2);  // until the camera stands still
    const int before = Gems();
    const auto buttons = Find<UIBubble>().front()->buttons;
    ASSERT_EQ(buttons.size(), 2u);
    for (const Ref<UIButton>& key : buttons) {
        const Vec2 middle = key->Object().Rectangle()->CenterOnScreen() / Input::ScreenSize();
        Input::Press(1, {middle.x - 0.04f, 1 - middle.y});
        Pass(0.1f);
        Input::Move(1, {middle.x + 0.04f, 1 - middle.y});
        Pass(0.1f);
        Input::Release(1);
        Pass(0.1f);
        EXPECT_EQ(Gems(), before);
        EXPECT_FALSE(Game().FindFirst<AdvertScreen>()) << "an advert runs";
        Pass(1);  // until the camera has followed the step that the hero took
    }
    Tap(buttons.front()->Object());
    EXPECT_LT(Gems(), before);
}

// Heaps lie where the hero fights a boss, so their bubbles must not keep the player from steering.
TEST_F(RewardHeapsTest, AThumbThatComesDownOnAHeapsBubbleSteers) {
    LayHeaps({{0, 0, 3}});
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    Pass(2);
    const UIBubble& bubble = *Find<UIBubble>().front();
    for (const SceneObject* touched : {&bubble.rewardIconSmall->Object(), &bubble.buttons.back()->Object()}) {
        const Vec2 place = touched->Rectangle()->CenterOnScreen() / Input::ScreenSize();
        Input::Press(1, {place.x, 1 - place.y});
        Pass(0.1f);
        EXPECT_EQ(SharedValues::stickSpeed.Value(), 0);
        Input::Move(1, {place.x + 0.05f, 1 - place.y});
        Pass(0.1f);
        EXPECT_GT(SharedValues::stickSpeed.Value(), 0) << touched->Name();
        Input::Release(1);
        Pass(0.1f);
    }
}

TEST_F(RewardHeapsTest, WhenTheHeroIsAMasterNoShardsAreLeft) {
    static const OneEvent one;
    event = &one;
    LayHeaps({{0, 0, 3}, {1, 0, 3}, {2, 0, 3}, {0, 0, 4}, {1, 0, 4}, {2, 0, 4}, {0, 0, 5}, {1, 0, 5}});
    const auto shardHeaps = [] {
        return std::ranges::count_if(Heaps(), [](const RewardHeap* heap) {
            return heap->Object().Name() == "heap of shards" && heap->Object().ActiveSelf();
        });
    };
    ASSERT_GT(shardHeaps(), 0);
    EventHeroes::current = nullptr;  // no hero needs shards any more
    for (RewardHeap* heap : Heaps())
        if (heap->Object().Name() == "heap of gems") {
            heap->EventRewardClicked(*heap, true, kZero);
            break;
        }
    Pass(1);
    EXPECT_EQ(shardHeaps(), 0);
}

TEST_F(RewardHeapsTest, AmongZombiesTheyWaitForTheOpenExit) {
    LayHeapAmongZombies();
    EXPECT_TRUE(Heaps().empty() || !Heaps().front()->Object().ActiveInHierarchy());
    DieAndComeBack();
    EXPECT_FALSE(BubblesShown()) << "over nothing";
    LevelEndNode::instance->EventRemovedRestricion();
    Pass(0.1f);
    ASSERT_EQ(Heaps().size(), 1u);
    EXPECT_TRUE(Heaps().front()->Object().ActiveInHierarchy());
    EXPECT_TRUE(BubblesShown());
}

// The last zombie may burn to death after the hero has died.
TEST_F(RewardHeapsTest, WhoLiesDeadWhenTheExitOpensFindsThemWhenHeIsBack) {
    LayHeapAmongZombies();
    PlayerStatsHandler::instance->Death(kUp, true);
    LevelEndNode::instance->EventRemovedRestricion();
    Pass(2);
    EXPECT_FALSE(BubblesShown());
    PlayerStatsHandler::instance->Revive();
    Pass(2);
    ASSERT_EQ(Heaps().size(), 1u);
    EXPECT_TRUE(Heaps().front()->Object().ActiveInHierarchy());
    EXPECT_TRUE(BubblesShown());
}

// The bubbles come back with the hero, whatever has revived him.
TEST_F(RewardHeapsTest, TheDeadAreOfferedNothing) {
    LayHeaps({{0, 0, 3}});
    EXPECT_TRUE(BubblesShown());
    PlayerStatsHandler::instance->Death(kUp, true);
    Pass(2);
    EXPECT_FALSE(BubblesShown());
    PlayerStatsHandler::instance->Revive();
    Pass(2);
    EXPECT_TRUE(BubblesShown());
}
