#include "engine/canvas/button.h"
#include "engine/core/random.h"
#include "game/events/missions/missions_menu.h"
#include "game/offers/booster_pack.h"
#include "game/offers/event_shop_timers.h"
#include "game/offers/offers_test.h"
#include "game/offers/started_pack.h"
#include "game/ui/gems/gems_popup.h"
#include "game/widgets/blocker.h"
#include "support/temporary_folder.h"
#include "support/way_on.h"

using namespace game;

namespace {

// Players who tap whatever shop and offers have, often twice and while things close, until their device
// loses its power.
class ShopTappers : public OffersTest, public testing::WithParamInterface<int> {
protected:
    ShopTappers() {
        KeyValueStore::Shared().Open(folder_.Path() / "saves.db");
        random_.Seed(static_cast<uint64_t>(GetParam()));
        Random::Seed(7);
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(9);
        TeslaFlowState::instance->CurrentPackIndex.SetValue(2);
        TeslaEventState::instance->SetIsEventRunning(true);
        CurrencyManager::EventChanged.Add(nullptr, [this](RewardType, int delta, int, const std::string&) {
            if (delta < 0) isOwed_ = true;
        });
        RewardManager::EventRewardReceived.Add(nullptr, [this](const Reward& reward) { OnReward(reward); });
    }
    ~ShopTappers() override {
        CurrencyManager::EventChanged.Clear();
        RewardManager::EventRewardReceived.Clear();
    }

    void OnReward(const Reward& reward) {
        isOwed_ = false;
        EXPECT_TRUE(granted_.insert(&reward).second) << reward.source << " was granted twice";
        if (reward.source == "event_free_gems") {
            EXPECT_GE(TrustedClock::Now() - lastFreeGems_, std::chrono::hours(4) - std::chrono::seconds(1));
            lastFreeGems_ = TrustedClock::Now();
        }
        const SpecialOfferState& offers = *SpecialOfferState::instance;
        std::string start;
        if (reward.source == "limited_hero_offer") start = offers.LimitedHeroOfferStartDate.Value();
        if (reward.source == "purchases_shop")
            start = reward.items.size() == 1 ? offers.EventBoosterPackStartDate.Value()
                                             : offers.EventStartedPackStartDate.Value();
        if (start.empty()) return;
        EXPECT_TRUE(packs_.insert(std::to_string(reward.items.size()) + reward.source + start).second)
            << "a pack was taken twice";
    }

    void SitDown(LevelFlowType flow) {
        GoTo(LevelFlowType::Core);
        StartLevel({.WithMenuButtons = true});
        GoTo(flow);
        UISystem::BuildAndShow<UIShop>();
        const auto giveIfDue = [](auto& offer) {
            if (!offer.CanShow()) return;
            offer.GiveOffer();
        };
        if (random_.Chance(0.5f)) giveIfDue(*LimitedHeroOfferController::instance);
        if (random_.Chance(0.5f)) giveIfDue(*StartedPackController::instance);
        if (random_.Chance(0.5f)) giveIfDue(*BoosterPackController::instance);
        if (random_.Chance(0.1f)) UISystem::BuildAndShow<UIGemsPopup>();
    }
    void TapSomething() {
        std::vector<Button*> buttons = world.FindAll<Button>();
        // Other screens have tests of their own.
        const auto leadsAway = [](const Button* button) {
            return std::ranges::any_of(std::array<UIWindow*, 2>{&Get<UIHeroMenu>(), &Get<UIMainMenu>()},
                                       [&](const UIWindow* window) {
                                           const auto all =
                                               window->Object().GetComponentsInChildren<Button>();
                                           return std::ranges::count(all, button) > 0;
                                       });
        };
        std::erase_if(buttons, leadsAway);
        if (buttons.empty()) return UISystem::BuildAndShow<UIShop>();
        const Button& button =
            *buttons[static_cast<size_t>(random_.Range(0, static_cast<int>(buttons.size())))];
        const Vec2 at = button.Object().Rectangle()->CenterOnScreen() / Input::ScreenSize();
        for (int taps = random_.Chance(0.4f) ? 2 : 1; taps > 0; --taps) Touch({at.x, 1 - at.y}, 1);
        world.Tick(random_.Chance(0.2f) ? random_.Range(30, 120) : random_.Range(0, 15));
        EXPECT_FALSE(isOwed_) << "something was paid for and did not come";
    }
    std::array<int, 3> Wallet() const {
        return {Has(RewardType::Gems), Has(RewardType::Tokens), Has(RewardType::Money)};
    }
    void LosePower() {
        const std::array<int, 3> before = Wallet();
        KeyValueStore::Shared().Close();
        KeyValueStore::Shared().Open(folder_.Path() / "saves.db");
        EXPECT_EQ(Wallet(), before);
    }
    // Leads the player home from wherever he is, closing what can be closed.
    void GoHome() {
        for (int i = 0; i < 400 && !IsHome(); ++i) {
            if (const UIButton* key = WayOn()) Tap(*key);
            if (IsOpen<UIMissionsMenu>()) Tap(*Get<UIMissionsMenu>().backButton);
            for (const auto& [type, window] : UISystem::instance->Windows())
                if (const auto* popup = dynamic_cast<const UIPopup*>(window.Get());
                    popup && popup->IsOpened())
                    Tap(*popup->closeButton);
            Pass(0.2f);
        }
        for (const auto& [type, window] : UISystem::instance->Windows())
            EXPECT_TRUE(!window->IsOpened() || type == typeid(UIMainMenu))
                << "there is no way out of " << window->Object().Name();
        EXPECT_FALSE(UIBlocker::IsBlocking());
    }
    static bool IsHome() {
        return !UIBlocker::IsBlocking() &&
               std::ranges::all_of(UISystem::instance->Windows(), [](const auto& entry) {
                   return entry.second->IsOpened() == (entry.first == typeid(UIMainMenu));
               });
    }

    TemporaryFolder folder_;
    RandomSource random_;
    std::unordered_set<const Reward*> granted_;
    Moment lastFreeGems_{};
    bool isOwed_ = false;  // paid, and nothing came for it yet
    std::set<std::string> packs_;
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(Groups, ShopTappers, testing::Range(1, 6));

TEST_P(ShopTappers, PayForWhatTheyGetLoseNothingAndFindTheWayOut) {
    for (int player = 0; player < 100 && !HasFailure(); ++player) {
        SCOPED_TRACE(player);
        SitDown(player % 2 ? LevelFlowType::EventTower : LevelFlowType::Core);
        for (int taps = random_.Range(3, 20); taps > 0 && CurrentFlow() != LevelFlowType::EventTesla; --taps)
            TapSomething();
        if (player % 20 == 0) GoHome();
        LosePower();
        Wait(random_.Chance(0.2f) ? 3.5 : 0.05);
    }
    EXPECT_GT(packs_.size(), 2u);
}
