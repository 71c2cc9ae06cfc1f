#include "game/screens/counters/currency_counter.h"

#include <algorithm>

#include "engine/tweens/object_tweens.h"
#include "game/base/log.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_counter_animator.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kJump = 1.2f, kJumpTime = 0.1f;
}

void UICurrencyCounterBase::OnCreated() {
    RewardManager::EventRewardItemVisualised.Add<&UICurrencyCounterBase::OnRewardItemVisualise>(this);
}
Routine UICurrencyCounterBase::OnRewardItemVisualise(RewardItem item, Vec3, CurrencyFlight) {
    if (item.type == type && animator) co_await animator->Show();
}

void UICurrencyCounter::OnCreated() {
    UICurrencyCounterBase::OnCreated();
    CurrencyManager::EventChanged.Add<&UICurrencyCounter::OnSpend>(this);
    CurrencyManager::EventShardsChanged.Add<&UICurrencyCounter::OnShardsChanged>(this);
    RewardAdder::EventRewardLost.Add<&UICurrencyCounter::OnLost>(this);
    UICurrencyAdder::FlyIn.Add<&UICurrencyCounter::OnFlyIn>(this);
}

void UICurrencyCounter::OnStarted() {
    for (const Ref<UICurrencyAdder>& adder : addersPool) adder->targetTransform = currencyFlyInPosition;
    SetAmount(AmountInWallet());
}

int UICurrencyCounter::AmountInWallet() const {
    if (type == RewardType::Shards)
        return CurrencyManager::instance->GetShards(EventHeroes::Get().GetHeroType(eventType));
    return CurrencyManager::instance->GetCurrency(type) - (notYetShown ? notYetShown(type) : 0);
}

void UICurrencyCounter::OnSpend(RewardType changed, int delta, int, const std::string&) {
    if (changed == type && delta <= 0) SetAmount(currentAmount_ + delta);
}

void UICurrencyCounter::OnShardsChanged(HeroType hero, int delta, int, const std::string&) {
    if (type == RewardType::Shards && delta <= 0 && EventHeroes::Get().GetHeroType(eventType) == hero)
        SetAmount(currentAmount_ + delta);
}

void UICurrencyCounter::OnLost(const RewardItem& item) {
    if (item.type == type) SetAmount(currentAmount_ - item.amount);
}

void UICurrencyCounter::SetAmount(int amount) {
    currentAmount_ = amount;  // below 0 when the player spent what is still to fly in
    counterText->text = std::to_string(std::max(amount, 0));
}

Routine UICurrencyCounter::OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path) {
    if (item.type != type) co_return;
    if (animator) co_await animator->Show();
    if (!path) {  // no icons fly, as for what was picked up in a level
        Grow(item.amount);
        co_return;
    }
    UICurrencyAdder& adder = UICurrencyAdder::Choose(addersPool);
    if (!adder.IsFree()) DLog::Error("ERROR: Need more adders!");
    co_await adder.Visualise(item, origin, path);
}

void UICurrencyCounter::OnFlyIn(UICurrencyAdder& adder, const RewardItem&, int share) {
    if (std::ranges::find(addersPool, &adder) == addersPool.end()) return;
    Grow(share);
    PlayUiSound(AudioPlace::Money_Pickup);
}

void UICurrencyCounter::Grow(int share) {
    tween::Kill(&iconImage->Object());
    iconImage->Object().SetLocalScale(kJump);
    tween::Scale(iconImage->Object(), 1, kJumpTime);
    SetAmount(currentAmount_ + share);
}

}  // namespace game
