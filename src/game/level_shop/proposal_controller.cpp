#include "game/level_shop/proposal_controller.h"

#include <algorithm>

#include "engine/store/key_value_store.h"
#include "game/base/log.h"
#include "game/base/timer_service.h"
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/level_progress.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level_shop/first_shop.h"
#include "game/level_shop/proposal_manager.h"
#include "game/level_shop/proposal_screen.h"
#include "game/level_shop/shop_items_generator.h"
#include "game/player/inventory/hero_free_weapon_giver.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/supplies.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kCloseDelay = 0.2f;  // seconds after the last card has landed
const LocalizedString kTakeAlong{"loc_shop_take_along", "TAKE SOMETHING ALONG"};
const LocalizedString kChooseOne{"loc_shop_take_one", "CHOOSE ONE"};
const LocalizedString kForContract{"loc_shop_for_contract", "FOR THIS CONTRACT"};
const LocalizedString kForThisTry{"loc_shop_for_this_try", "FOR THIS TRY ONLY"};
const LocalizedString kUnarmed{"loc_shop_unarmed", "YOUR OWN WEAPON STAYS AT HOME"};
}  // namespace

void ProposalController::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&ProposalController::OnContinuePressed>(UIProposalScreen::ContinuePressed);
    Listen<&ProposalController::OnSlotPressed>(UIProposalScreen::SlotPressed);
    Listen<&ProposalController::OnMoreMoneyPressed>(UIProposalScreen::MoreMoneyPressed);
}

// Draws the icons of the items that shops have for every hero, while the hero still waits in the lift.
void ProposalController::OnStarted() {
    if (!PlayerInventory::instance) return;
    for (const PlayerItem* item : PlayerInventory::instance->itemsCollection->GetAllAvailableItems())
        item->PrepareSprite();
}

void ProposalController::ShowScreen() {
    if (instance) {
        instance->Open();
    } else {
        Closed();
    }
}

void ProposalController::Open() {
    const ShopItemsGeneratorBase& generator = ProposalManager::instance->GetShop();
    items_ = generator.GenerateItems(ProposalManager::ItemsAmount, ProposalManager::AlternativeItemsAmount);
    moneyInShop_.assign(RemoteConfigInitter::MoneyInShop.begin(), RemoteConfigInitter::MoneyInShop.end());
    const bool isConstant = dynamic_cast<const ShopItemsGeneratorConstant*>(&generator);
    const ShopSettings* wishes = isConstant ? RemoteConfigInitter::FirstShopSettings.get() : nullptr;
    if (wishes) FollowWishes(*wishes);
    onlyOneItem_ = generator.onlyOneItem;
    const LevelProgress& progress = LevelProgress::Get();
    // In the survival mode the player has to take an item, unless none of them is free.
    const bool isFree =
        std::ranges::find(items_, PurchaseModel::Free, &ProposalSlotData::model) != items_.end();
    withContinue_ =
        !isFree || progress.GetLevelGameMode(progress.CurrentLevelIndex()) != GameModeType::ZombieSurvival;
    if (!withContinue_) moneyInShop_.clear();
    availableItems_ = static_cast<int>(items_.size());

    UIProposalScreen& screen = *UIProposalScreen::instance;
    screen.Build(items_, withContinue_, moneyInShop_, !wishes || wishes->IsAnimated);
    screen.title->text = TakesOne() ? kChooseOne : kTakeAlong;
    if (const std::string note = Note(); !note.empty())
        screen.title->text += "\n<size=70%>" + note + "</size>";
    screen.Show();
    screenShowing_ = true;
    Opened(items_, generator.GetAnalyticsEventPlace(), generator.GetProposalType());
    if (items_.empty()) HideScreen();
}

// What the player should know before he pays. A heist's hero comes without a weapon, and when play begins
// it's too late to buy one. Elsewhere he loses what he buys with the contract's end, and in a live event
// after each level, won or lost. But tokens are the player's for good, and the tower's shop levels sell
// armour for the next floor.
std::string ProposalController::Note() const {
    const LevelProgress& progress = LevelProgress::Get();
    const GameModeType mode = progress.GetLevelGameMode(progress.CurrentLevelIndex());
    if (CurrentFlow() == LevelFlowType::Missions)
        return mode == GameModeType::Stealth ? kUnarmed.Value() : "";
    const auto isToken = [](const ProposalSlotData& slot) {
        return dynamic_cast<const PlayerTokenItem*>(slot.item) != nullptr;
    };
    if (mode == GameModeType::EventShop || std::ranges::any_of(items_, isToken)) return "";
    return CurrentEvent() == EventType::None ? kForContract : kForThisTry;
}

void ProposalController::FollowWishes(ShopSettings wishes) {
    if (CurrentFlow() == LevelFlowType::Missions) {  // a mission's shop keeps its own items and ways to pay
        wishes.ItemIds.clear();
        wishes.ItemModelsInt.clear();
    } else {
        wishes.ItemModelsInt.resize(items_.size());  // slots without a setting are free
    }
    items_ = OverrideSlotData(wishes, *PlayerInventory::instance->itemsCollection, std::move(items_));
    moneyInShop_ = wishes.AdMoneyAmount;
}

// --- what the player does

void ProposalController::OnSlotPressed(int index) {
    if (!screenShowing_) return;
    if (index < 0 || index >= std::ssize(items_)) {
        DLog::Error("Proposal Items: Index out of range!!?? " + std::to_string(index) + "/" +
                    std::to_string(items_.size()));
        return;
    }
    const ProposalSlotData& slot = items_[static_cast<size_t>(index)];
    if (slot.model == PurchaseModel::Money) {
        UIProposalScreen& screen = *UIProposalScreen::instance;
        if (!slot.item->IsOfUse()) return screen.ShowError(index, LocalizedConstants::Full);
        if (!CurrencyManager::instance->TrySpend(RewardType::Money, slot.price, "shop_roulette"))
            return screen.ShowError(index, LocalizedConstants::NotEnoughMoney);
    }
    TakeSlot(index);
}

// The payment, the finished shop and the item are booked in the same call and saved together: if the game
// ends here, the player has either his money or what he bought with it.
void ProposalController::TakeSlot(int index) {
    --availableItems_;
    const bool last = IsLastTake();
    UIProposalScreen& screen = *UIProposalScreen::instance;
    if (last) {
        screenShowing_ = false;
        screen.DisableInteractivity();
    } else {
        screen.ShowContinue();
    }
    ProposalManager::instance->SaveAsFinished();
    const ProposalSlotData slot = items_[static_cast<size_t>(index)];
    screen.FlyInCard(index, [this, last] {
        if (last) SingletonTimer::AddTimer(kCloseDelay, this, [this] { HideScreen(); });
    });
    ProposalManager::GiveItem(*slot.item, slot.model);
}

void ProposalController::OnContinuePressed() {
    if (screenShowing_) HideScreen();
}

void ProposalController::OnMoreMoneyPressed() {
    if (!screenShowing_ || moneyClicked_ >= std::ssize(moneyInShop_)) return;
    UIProposalScreen& screen = *UIProposalScreen::instance;
    const RewardPtr reward = RewardGeneratorChooser::GenerateProposalScreenAdReward(
        moneyInShop_[static_cast<size_t>(moneyClicked_++)]);
    StartRoutine(RewardManager::ShowRewardItemRoutine(reward->items.front(), screen.MoreMoneyButtonPosition(),
                                                      CurrencyAnimations::Circle));
    const bool more =
        moneyClicked_ < std::ssize(moneyInShop_) && moneyInShop_[static_cast<size_t>(moneyClicked_)] > 0;
    if (more) {
        screen.ReappearMoneyButton();
    } else {
        screen.HideMoneyButton();
    }
}

void ProposalController::HideScreen() {
    screenShowing_ = false;
    UIProposalScreen::instance->Hide([] {
        ProposalManager::instance->SaveAsFinished();
        ProposalManager::SaveFirstShopSeen();
        if (HeroFreeWeaponGiver::instance) HeroFreeWeaponGiver::instance->ClearStoredWeapon();
        Closed();
        KeyValueStore::Shared().Flush();
    });
}

}  // namespace game
