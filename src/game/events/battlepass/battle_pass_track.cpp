#include "game/events/battlepass/battle_pass_track.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/button.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kFillDelay = 0.35f, kEndsEarlier = 0.1f, kLineTime = 0.35f;
constexpr float kSkipDelay = 0.4f, kSkipTime = 0.45f, kSkipAwayDelay = 0.3f, kSkipAwayTime = 0.35f;
constexpr float kSkipSmall = 0.3f, kLineShort = 0.35f;  // scales
}  // namespace

void UIBattlePassVBarAndSkip::OnCreated() {
    SetEnabled(false);
    fakeBar->Object().SetActive(false);
}

void UIBattlePassVBarAndSkip::Setup(int skipGemsAmount, std::vector<float> levelHeights) {
    skipGemsAmount_ = skipGemsAmount;
    levelHeights_ = std::move(levelHeights);
    skipButton->Object().SetActive(skipGemsAmount != 0);
    amountText->text = std::to_string(skipGemsAmount);
    SetEnabled(true);
}

// --- the bar

float UIBattlePassVBarAndSkip::FromFillToHeight(float fill) const { return barRect->Size().y * fill; }

int UIBattlePassVBarAndSkip::FromHeightToIndex(float height) const {
    const auto ahead = std::ranges::find_if(levelHeights_, [=](float level) { return height < level; });
    return static_cast<int>(ahead - levelHeights_.begin()) - 1;
}

float UIBattlePassVBarAndSkip::FromIndexToFill(int index) const {
    if (levelHeights_.empty()) return 0;
    const int last = static_cast<int>(levelHeights_.size()) - 1;
    return levelHeights_[static_cast<size_t>(std::clamp(index, 0, last))] / barRect->Size().y;
}

void UIBattlePassVBarAndSkip::SetBar(float fill) {
    tween::Kill(bar.Get());
    bar->fillAmount = fill;
    latestIndex_ = FromHeightToIndex(FromFillToHeight(fill));
    fakeBar->Object().SetActive(fill > 0);
}

void UIBattlePassVBarAndSkip::SetBarByIndex(int index) {
    tween::Kill(bar.Get());
    latestIndex_ = index;
    bar->fillAmount = (FromIndexToFill(index) + FromIndexToFill(index + 1)) / 2;
    fakeBar->Object().SetActive(bar->fillAmount > 0);
}

Routine UIBattlePassVBarAndSkip::AnimateBarFill(float target, float seconds) {
    fakeBar->Object().SetActive(target > 0);
    tween::Kill(bar.Get());
    tween::FillTo(*bar, target, seconds).SetDelay(kFillDelay);
    co_await Seconds(kFillDelay + seconds - kEndsEarlier);
}

void UIBattlePassVBarAndSkip::OnFrame() {
    const int passed = FromHeightToIndex(FromFillToHeight(bar->fillAmount) + HeightFakeAddition);
    while (latestIndex_ < passed) LevelPassed(++latestIndex_);
}

// --- skipping a level

void UIBattlePassVBarAndSkip::Hide(bool animated) {
    tween::Kill(&separator->Object());
    separator->Object().SetLocalScale({kLineShort, 1, 1});
    tween::Scale(separator->Object(), tween::Axis::X, 1, kLineTime);
    if (skipGemsAmount_ == 0) return;
    SceneObject& button = skipButton->Object();
    tween::Kill(&button);
    skipButton->SetInteractable(false);
    if (!animated) return button.SetActive(false);
    tween::Scale(button, kSkipSmall, kSkipAwayTime)
        .SetDelay(kSkipAwayDelay)
        .SetEase(Ease::OutCirc)
        .OnComplete(&button, [&button] { button.SetActive(false); });
}

void UIBattlePassVBarAndSkip::ShowSkipButton() {
    if (skipGemsAmount_ == 0) return;
    SceneObject& button = skipButton->Object();
    tween::Kill(&button);
    skipButton->SetInteractable(false);
    button.SetLocalScale(kSkipSmall);
    tween::Scale(button, 1, kSkipTime)
        .SetDelay(kSkipDelay)
        .SetEase(Ease::OutBounce)
        .OnStart(&button, [&button] { button.SetActive(true); })
        .OnComplete(this, [this] { skipButton->SetInteractable(true); });
}

void UIBattlePassVBarAndSkip::OnSkipClick() {
    PlayUiSound(AudioPlace::Button_Click);
    SkipClicked();
}

}  // namespace game
