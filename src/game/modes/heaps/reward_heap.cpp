#include "game/modes/heaps/reward_heap.h"

#include "engine/tweens/object_tweens.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/modes/heaps/reward_heap_controller.h"
#include "game/widgets/world/bubble_factory.h"

namespace game {
namespace {
constexpr float kScaleTime = 0.5f;  // seconds
}

float RewardHeap::DistanceToCharacter() const { return glm::distance(Object().Position(), HeroPlace()); }

void RewardHeap::InitBubble(RewardType rewardType, int amount, int gemsPrice) {
    if (amount <= 0) return Object().SetActive(false);
    bubble_ = &UIBubbleFactory::Create<UIBubble>(*bubblePos, rewardType, amount, gemsPrice);
    bubble_->EventClicked.Add<&RewardHeap::OnUIClicked>(this);
}

void RewardHeap::OnUIClicked(bool isAdClicked, Vec3 uiPosition) {
    AudioManager::PlayAtPosition(AudioPlace::UI_Button_Click, Object().Position());
    EventRewardClicked(*this, isAdClicked, uiPosition);
}

void RewardHeap::OnDestroyed() {
    if (bubble_) Destroy(bubble_->Object());
}

// --- coming and going

void RewardHeap::SetActive(bool isActive) {
    if (!bubble_) return;  // this heap has no reward
    if (isActive) {
        Object().SetActive(true);
        Appear();
    } else {
        bubble_->Object().SetActive(false);
        Object().SetLocalScale(0);
        Object().SetActive(false);
    }
}

void RewardHeap::Appear() {
    ActivateBubble(true);
    tween::Scale(Object(), 1, kScaleTime);
}

void RewardHeap::ActivateBubble(bool isActive) {
    if (!bubble_) return;
    if (!isActive) return bubble_->Hide();
    if (!Object().ActiveSelf()) return;  // the heap hasn't appeared yet
    bubble_->Object().SetActive(isBubbleActive_);
    bubble_->Show();
}

void RewardHeap::Fade() {
    if (bubble_) bubble_->Hide();
    SetEnabled(false);
    tween::Scale(Object(), 0, kScaleTime).OnComplete(this, [this] { Object().SetActive(false); });
}

// --- the bubble, which depends on the hero's distance

void RewardHeap::OnFrame() {
    if (!bubble_) return;
    const float distance = DistanceToCharacter();
    UpdateBubbleVisibility(distance < appearRange);
    if (distance < appearRange) ActivateButtons(distance < activationRange);
}

void RewardHeap::UpdateBubbleVisibility(bool see) {
    if (see == isBubbleActive_) return;
    isBubbleActive_ = see;
    bubble_->Object().SetActive(see);
    ReportShown();
}

void RewardHeap::ActivateButtons(bool isActive) {
    if (isActive == isActivated_) return;
    isActivated_ = isActive;
    if (isActive) {
        bubble_->ShowButtons();
    } else {
        bubble_->ShowReward();
    }
    ReportShown();
}

void RewardHeap::ReportShown() {
    if (!std::exchange(isShowed_, true)) RewardHeapShowed(*this);
}

// --- places and looks

void RewardHeapPlace::OnStarted() { RewardHeapController::AddHeap(Object()); }

const Template* RewardHeapsCollection::GetRewardHeapPrefab(RewardType rewardType) const {
    const auto found = std::ranges::find(rewardHeapPrefabs, rewardType, &RewardHeapPrefab::rewardType);
    return found == rewardHeapPrefabs.end() ? nullptr : &found->heap;
}

}  // namespace game
