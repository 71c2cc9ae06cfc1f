#include "game/offers/event_shop_timers.h"

#include "game/core/config/purchases.h"
#include "game/core/save/states_economy.h"
#include "game/core/sound/audio_pack.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/offers/event_chests.h"
#include "game/offers/shop_window.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/currency_animations.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
using Type = CooldownRewardTypes;

int Cost(bool isSmallChest) {
    return isSmallChest ? Purchases().EventSmallChestCost : Purchases().EventBigChestCost;
}
}  // namespace

void EventShopTimersController::OnCreated() {
    SetUpTimers();
    UIEventFreeGemsButton::Clicked.Add<&EventShopTimersController::OnFreeGemsClicked>(this);
    UIEventShopChestButton::Clicked.Add<&EventShopTimersController::OnChestClicked>(this);
    UIChestInfo::UnlockClicked.Add<&EventShopTimersController::OnChestUnlockClicked>(this);
}

// --- cooldowns

void EventShopTimersController::SetUpTimers() {
    if (!RemoteConfigInitter::PurchasesSettings) return;
    const auto add = [this](Type type, const PrefsWrapperString& start, float hours) {
        const auto [added, isNew] = eventTimers_.try_emplace(type, start.Key, hours * 60);
        Watch(added->second);
    };
    const SpecialOfferState& saved = *SpecialOfferState::instance;
    add(Type::FreeGems, saved.FreeGemsStartDate, Purchases().EventFreeGemsCooldownInHours);
    add(Type::SmallEventChest, saved.SmallEventChestStartDate, Purchases().EventSmallChestCooldownInHours);
    add(Type::BigEventChest, saved.BigEventChestStartDate, Purchases().EventBigChestCooldownInHours);
}

LocalTimer* EventShopTimersController::GetTimer(Type type) {
    if (!instance) return nullptr;
    const auto found = instance->eventTimers_.find(type);
    return found == instance->eventTimers_.end() ? nullptr : found->second.LocalTimer();
}

void EventShopTimersController::Watch(PrefsTimer& timer) {
    if (LocalTimer* running = timer.LocalTimer())
        running->Completed.AddOnce<&EventShopTimersController::OnTimerCompleted>(this);
}

void EventShopTimersController::TryStartTimer(Type type) {
    PrefsTimer& timer = eventTimers_.at(type);
    if (timer.TryStartTimer()) Watch(timer);
}

void EventShopTimersController::OnTimerCompleted() {
    UISystem::Build<UIShop>();
    EventTimerUpdated();
}

// --- the tiles

void EventShopTimersController::OnFreeGemsClicked(Vec3 position) {
    if (!HasFreeGems()) return;  // the gems may have been taken before the advert ended
    TryStartTimer(Type::FreeGems);
    const RewardPtr gems = RewardGeneratorChooser::GenerateEventFreeGemsReward();
    PlayUiSound(AudioPack::GetAudioForReward(RewardType::Gems));
    StartRoutine(
        RewardManager::ShowRewardItemRoutine(gems->items.front(), position, CurrencyAnimations::Circle));
    UISystem::Build<UIShop>();
    EventTimerUpdated();
}

void EventShopTimersController::OnChestClicked(Type type, Vec3 position, UIPopUpNotificator& notificator) {
    isSmallChest_ = type == Type::SmallEventChest;
    const int cost = Cost(isSmallChest_);
    if (CurrencyManager::instance->GetCurrency(RewardType::Gems) < cost)
        return notificator.ShowMessage(position, LocalizedConstants::NotEnoughGems);
    EventChestInfoPopupController::instance->ShowChestInfo(
        EventType::Tesla, isSmallChest_ ? EventChests::kSmall : EventChests::kBig, cost);
    TryStartTimer(type);
}

void EventShopTimersController::OnChestUnlockClicked() {
    // The popup is closing: the player has bought the chest already, or left.
    if (!UISystem::IsOpened<UIEventChestInfoPopup>()) return;
    if (!CurrencyManager::instance->TrySpend(RewardType::Gems, Cost(isSmallChest_), "PurchaseItem")) return;
    PlayUiSound(AudioPlace::UI_Button_Click);
    const int index = isSmallChest_ ? EventChests::kSmall : EventChests::kBig;
    const auto [reward, bestPrize] =
        RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla, index);
    ChestScreenModel chest = EventChests::Model(index);
    chest.Rewards = {reward};
    chest.BestPrizeParams = bestPrize;
    ChestViewController::instance->Model = std::move(chest);
    UISystem::Hide<UIEventChestInfoPopup>();
    UISystem::BuildAndShow<UIChestScreen>();
}

}  // namespace game
