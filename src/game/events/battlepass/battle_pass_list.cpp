// The list of the battle pass: its layout, its scrolling, and how newly reached levels open.
#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/row.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/sound/audio_places.h"
#include "game/events/battlepass/battle_pass_level.h"
#include "game/events/battlepass/battle_pass_screen.h"
#include "game/events/battlepass/battle_pass_track.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kScrollDelay = 0.15f, kScrollTime = 0.5f, kScrollTimePerLevel = 0.2f;
constexpr float kUnlockTime = 0.4f, kCellDelay = 0.1f, kBackTime = 0.7f;
}  // namespace

void UIBattlePassScreen::RefreshLayout() {
    RectTransform& content = *scroll->content;
    list->Arrange();
    content.SetSizeDelta({content.SizeDelta().x, list->Object().Rectangle()->Size().y});

    UIBattlePassVBarAndSkip& track = *vBarAndSkip;
    const bool hasVBar = model_.Level > 0;
    const float line = HeightOf(track.separator->Rectangle(), 0.5f);
    track.barRect->SetSizeDelta({track.barRect->SizeDelta().x, line});
    if (hasVBar) {
        std::vector<float> heights;
        for (int i = 0; i < std::min(model_.Level, kLevels); ++i)
            heights.push_back(HeightOf(*levels_[static_cast<size_t>(i)]->Object().Rectangle(), 0.5f));
        track.Setup(model_.SkipGemsAmount, std::move(heights));
        track.Hide(false);
        track.SetBarByIndex(std::min(model_.LevelBefore, kLevels) - 1);
    } else {
        track.SetBar(0);
        track.skipButton->Object().SetActive(false);
    }

    refreshing_.Stop();
    RectTransform& back = *backButton->Object().Rectangle();
    tween::Kill(&back);
    back.SetAnchoredPosition(backRest_);
    if (model_.OnboardingAnimation) {
        refreshing_ = StartRoutine(PlayOnboardingRefresh(hasVBar));
    } else {
        if (shouldScrollToLevelBeforeOnShow_)
            ScrollImmediately(CalculateTopContentAnchoredPositionY(model_.LevelBefore));
        refreshing_ = StartRoutine(PlayDefaultRefresh(hasVBar));
    }
    shouldScrollToLevelBeforeOnShow_ = false;
}

// --- newly reached levels

Routine UIBattlePassScreen::PlayDefaultRefresh(bool hasVBar) {
    if (!hasVBar) co_return;
    if (model_.Level == model_.LevelBefore) {
        vBarAndSkip->SetBar(1);
        vBarAndSkip->ShowSkipButton();
        co_return;
    }
    const UIBlocker::Hold blocker;
    // The cell past the last level counts as one more level.
    const int passed = std::min(model_.Level, kLevels + 1) - std::min(model_.LevelBefore, kLevels + 1);
    const int levels = std::max(passed, 1);
    RoutineHandle growing = StartRoutine(GrowVBar(levels));
    co_await Seconds(kScrollDelay);
    ScrollAnimated(CalculateTopContentAnchoredPositionY(model_.Level),
                   static_cast<float>(levels) * kScrollTimePerLevel + kScrollTime);
    co_await growing;
}

// On the first visit the player sees the end of the list first; then it scrolls to the start.
Routine UIBattlePassScreen::PlayOnboardingRefresh(bool hasVBar) {
    const UIBlocker::Hold blocker;
    RectTransform& back = *backButton->Object().Rectangle();
    back.SetAnchoredPosition(backRest_ + Vec2(shiftBackAnimation, 0));
    ScrollImmediately(CalculateBottomContentAnchoredPositionY(kLevels));
    co_await Seconds(onboardingShowBottomTime);
    co_await ScrollAnimated(CalculateTopContentAnchoredPositionY(0), onboardingScrollTime);
    tween::MoveAnchored(back, backRest_, kBackTime);
    if (hasVBar) co_await GrowVBar(model_.Level - model_.LevelBefore);
}

Routine UIBattlePassScreen::GrowVBar(int levels) {
    co_await vBarAndSkip->AnimateBarFill(1, CalculateVBarFillDuration(levels));
    vBarAndSkip->ShowSkipButton();
}

float UIBattlePassScreen::CalculateVBarFillDuration(int levels) const {
    return std::min(AnimationTimePerLevel * static_cast<float>(levels), MaxAnimationTimeForLevels);
}

void UIBattlePassScreen::OnLevelPassed(int index) {
    const auto at = static_cast<size_t>(index);
    levels_[at]->AnimateUnlock(kUnlockTime);
    cellsFree_[at]->AnimateNewState(model_.StateFree[at], kCellDelay);
    cellsPremium_[at]->AnimateNewState(model_.StatePremium[at], kCellDelay);
    UIBattlePassCell::SetBounceShifts(cellsFree_, *lastCell);
    SingletonHaptic::ForceHaptic(HapticType::LightImpact);
}

// --- scrolling

void UIBattlePassScreen::OnFrame() {
    const int index = CalculateScrollIndex();
    if (std::exchange(latestScrollIndex_, index) != index) PlayUiSound(AudioPlace::UI_Roll);
}

int UIBattlePassScreen::CalculateScrollIndex() const {
    return static_cast<int>(scroll->NormalizedPosition().y * kLevels);
}

float UIBattlePassScreen::HeightOf(const RectTransform& part, float pivot) const {
    const RectTransform& content = *scroll->content;
    const float middle =
        content.LocalRect().y + content.Size().y - content.ScreenToLocal(part.CenterOnScreen()).y;
    return middle + (0.5f - pivot) * part.Size().y;
}

const RectTransform& UIBattlePassScreen::RowOf(int level) const {
    return *levels_[static_cast<size_t>(std::clamp(level - 1, 0, kLevels - 1))]->Object().Rectangle();
}
float UIBattlePassScreen::CalculateTopContentAnchoredPositionY(int level) const {
    return ClampScroll(HeightOf(RowOf(level), 1) - list->padding.z);
}
float UIBattlePassScreen::CalculateBottomContentAnchoredPositionY(int level) const {
    const float view = scroll->Object().Rectangle()->Size().y;
    return ClampScroll(HeightOf(RowOf(level), 0) - view + list->padding.w);
}
float UIBattlePassScreen::ClampScroll(float y) const {
    const float spare = scroll->content->Size().y - scroll->Object().Rectangle()->Size().y;
    return std::clamp(y, 0.0f, std::max(spare, 0.0f));
}

void UIBattlePassScreen::ScrollImmediately(float y) {
    RectTransform& content = *scroll->content;
    tween::Kill(&content);
    scroll->SetVelocity(Vec2(0));
    content.SetAnchoredPosition({content.AnchoredPosition().x, y});
}
Tween UIBattlePassScreen::ScrollAnimated(float y, float seconds) {
    RectTransform& content = *scroll->content;
    tween::Kill(&content);
    scroll->SetVelocity(Vec2(0));
    return tween::MoveAnchored(content, 1, y, seconds).SetEase(Ease::InOutQuad);
}

}  // namespace game
