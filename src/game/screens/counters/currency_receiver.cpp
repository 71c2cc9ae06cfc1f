#include "game/screens/counters/currency_receiver.h"

#include <algorithm>

#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_animation.h"
#include "game/widgets/ui_sound.h"

namespace game {

void UICurrencyReceiver::OnEnabled() {
    RewardManager::EventRewardItemVisualised.Add<&UICurrencyReceiver::OnRewardItemVisualise>(this);
    Listen<&UICurrencyReceiver::OnFlyIn>(UICurrencyAdder::FlyIn);
}
void UICurrencyReceiver::OnDisabled() {
    RewardManager::EventRewardItemVisualised.Remove<&UICurrencyReceiver::OnRewardItemVisualise>(this);
}

void UICurrencyReceiver::OnStarted() {
    for (const Ref<UICurrencyAdder>& adder : addersPool) adder->targetTransform = currencyFlyInPosition;
}

bool UICurrencyReceiver::IsMine(const UICurrencyAdder& adder) const {
    return std::ranges::find(addersPool, &adder, &Ref<UICurrencyAdder>::Get) != addersPool.end();
}

Routine UICurrencyReceiver::OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path) {
    if (item.type == type && path) co_await UICurrencyAdder::Choose(addersPool).Visualise(item, origin, path);
}

void UICurrencyReceiver::OnFlyIn(UICurrencyAdder& adder, const RewardItem&, int) {
    if (!IsMine(adder) || !iconImage) return;
    SceneObject& icon = iconImage->Object();
    tween::Kill(&icon);
    icon.SetLocalScale(1.2f);
    tween::Scale(icon, 1, 0.1f);
}

void UICurrencyReceiver::ForceEnd() {
    for (const Ref<UICurrencyAdder>& adder : addersPool) adder->ForceEnd();
}

void UICurrencyReceiver::AnimateRewardFromWorldPosition(const RewardItem& item, Vec3 worldPosition,
                                                        const Camera& camera) {
    UICurrencyAnimation::AnimationCircleFast(item, Vec3(Vec2(camera.WorldToScreenPoint(worldPosition)), 0));
}
void UICurrencyReceiver::AnimateRewardFromCanvasPosition(const RewardItem& item, Vec3 canvasPosition) {
    UICurrencyAnimation::AnimationCircle(item, canvasPosition);
}

void UIBattlePassReceiver::OnCreated() { EventAnimateReward.Add<&UIBattlePassReceiver::AnimateReward>(this); }

void UIBattlePassReceiver::AnimateReward(const RewardItem& item, Vec3 worldPosition) {
    if (const Camera* camera = Camera::Main()) AnimateRewardFromWorldPosition(item, worldPosition, *camera);
}

void UIBattlePassReceiver::OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share) {
    UICurrencyReceiver::OnFlyIn(adder, item, share);
    if (IsMine(adder)) PlayUiSound(AudioPlace::Money_Pickup);
}

}  // namespace game
