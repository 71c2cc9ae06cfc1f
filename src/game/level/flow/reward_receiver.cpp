#include "game/level/flow/reward_receiver.h"

#include "engine/core/time.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/play/gameplay.h"
#include "game/economy/assets_manager.h"
#include "game/economy/reward_adder.h"
#include "game/widgets/world/overhead_text.h"

namespace game {
namespace {
constexpr float kFade = 2, kForever = 1'000'000;  // seconds
constexpr int kPriority = 1;
}  // namespace

bool RewardReceiver::IsGemRush() { return Gameplay::mode == GameModeType::GemRush; }

void RewardReceiver::OnStarted() {
    Gameplay::EventFinished.Add<&RewardReceiver::OnGameplayFinished>(this);
    if (RewardAdder::instance) RewardAdder::instance->EventRewardFlyIn.Add<&RewardReceiver::Flew>(this);
}

void RewardReceiver::OnGameplayFinished() {
    if (textRender) textRender->Fade(kFade);
}

void RewardReceiver::OnFrame() {
    lastFlewTimer_ += Time::Delta();
    if (lastFlewTimer_ > forgetTime && !IsGemRush()) ClearCollected();
}

void RewardReceiver::Flew(const RewardItem& item) {
    if (!Enabled()) return;
    SingletonHaptic::ForceHaptic(HapticType::Selection);
    if (item.type == RewardType::Tokens) return;
    lastFlewTimer_ = 0;
    const int sum = GetCollectedAmount(item);
    if (textRender)
        textRender->SetTextWithIcon(kPriority, "+" + std::to_string(sum), kWhite,
                                    AssetsManager::GetIcon(item.type), IsGemRush() ? kForever : forgetTime);
    lastRewardType_ = item.type;
}

int RewardReceiver::GetCollectedAmount(const RewardItem& item) {
    int& sum = collectedRewards_[item.type];
    if (lastRewardType_ != item.type && !IsGemRush()) sum = 0;
    return sum += item.amount;
}

}  // namespace game
