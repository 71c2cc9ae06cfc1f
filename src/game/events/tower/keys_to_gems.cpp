#include "game/events/tower/keys_to_gems.h"

#include "engine/store/key_value_store.h"
#include "game/base/routines.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr const char* kReason = "convert_keys_to_gems";
constexpr float kAfterFlight = 1;  // seconds
}  // namespace

void UIKeysToGemsPopup::Init() {
    UIPopup::Init();
    confirmButton->Clicked.Add(this, [] { ConfirmButtonClicked(); });
}
void UIKeysToGemsPopup::Build() {
    for (const Ref<UIButton>& button : {confirmButton, closeButton}) button->SetInteractable(true);
}

void UIKeysToGemsPopup::StartRewardAnimation(const RewardItem& rewardItem) {
    for (const Ref<UIButton>& button : {confirmButton, closeButton}) button->SetInteractable(false);
    CoroutineHost::instance->StartRoutine(RewardAnimation(rewardItem));
}

Routine UIKeysToGemsPopup::RewardAnimation(RewardItem rewardItem) {
    co_await StartRoutine(
        RewardManager::ShowRewardItemRoutine(rewardItem, gems->Position(), CurrencyAnimations::Circle));
    co_await Seconds(kAfterFlight);
    UISystem::Hide<UIKeysToGemsPopup>();
}

void KeysToGemsPopupController::OnConvertKeysToGems() {
    const int keys = CurrencyManager::instance->GetCurrency(RewardType::Keys);
    if (keys <= 0) return UISystem::Hide<UIKeysToGemsPopup>();
    const RewardPtr reward = Reward::Make(true, kReason, {{RewardType::Gems, GemsPerKey * keys}});
    CurrencyManager::instance->Spend(RewardType::Keys, keys, kReason);
    RewardManager::ApplyReward(reward);
    KeyValueStore::Shared().Flush();
    UISystem::Get<UIKeysToGemsPopup>().StartRewardAnimation(reward->items.front());
}

void KeysToGemsPopupController::OnCreated() {
    UIKeysToGemsPopup::ConfirmButtonClicked.Add<&KeysToGemsPopupController::OnConvertKeysToGems>(this);
    UIKeysToGemsPopup::CloseButtonClicked.Add<&KeysToGemsPopupController::OnConvertKeysToGems>(this);
}

}  // namespace game
