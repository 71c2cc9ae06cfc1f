#include "game/screens/results/last_chance_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/level_progress_node.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kShrunkPanel = 0.3f;                                          // scale of the panel
constexpr float kAppearTime = 0.2f, kDisappearTime = 0.1f, kLoseTime = 0.5f;  // seconds
constexpr float kArrowBelow = 60;   // canvas units from the first level
constexpr float kLineOverlap = 28;  // canvas units added to the line's length, half at each end
}  // namespace

void UILastChancePopup::ActivateReviveButton() {
    reviveButton->Object().SetActive(true);
    reviveButton->autoScale = true;
    reviveButton->autoScaleTime = 1;
    reviveButton->UpdateButton();
}

void UILastChancePopup::BuildStrip() {
    const LevelManager& levels = *LevelManager::instance;
    levelProgessNode->Build(levels.GetPackGameModeTypes(), levels.GetBossAvatar(), levels.CurrentPackIndex(),
                            levels.CurrentLevelIndex(), false, true, false);
    levelProgessNode->ChangeColors(blinkingColor, passedColor);
}

void UILastChancePopup::Appear() {
    Object().SetActive(true);
    BuildStrip();
    ActivateReviveButton();
    SetButtonsInteractable(true);
    arrow->Object().SetActive(false);
    lineRT->Object().SetActive(false);
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, kAppearTime);
    PopIn(*animationDummy, kShrunkPanel, kAppearTime);
    StartRoutine(AppearRoutine());
}

Routine UILastChancePopup::AppearRoutine() {
    co_await Seconds(kAppearTime);
    SceneObject& pointer = arrow->Object();
    pointer.SetActive(true);
    pointer.SetPosition(levelProgessNode->GetElementPosition(0));
    RectTransform& place = *pointer.Rectangle();
    place.SetAnchoredPosition(place.AnchoredPosition() - Vec2(0, kArrowBelow));
    co_await NextTick();
    const float height = lineStartRT->AnchoredPosition().y;
    lineStartRT->Object().SetPosition(PlaceOfDeath());
    lineStartRT->SetAnchoredPosition({lineStartRT->AnchoredPosition().x, height});
    const float width = std::abs(place.AnchoredPosition().x - lineStartRT->AnchoredPosition().x);
    lineRT->Object().SetActive(true);
    lineRT->SetAnchoredPosition(lineStartRT->AnchoredPosition() + Vec2(kLineOverlap / 2, 0));
    lineRT->SetSizeDelta({width + kLineOverlap, lineRT->SizeDelta().y});
}

Vec3 UILastChancePopup::PlaceOfDeath() const {
    const int level = LevelManager::instance->CurrentLevelIndex();
    const bool atBoss = level + 1 >= static_cast<int>(LevelManager::instance->GetPackGameModeTypes().size());
    return atBoss ? levelProgessNode->portraitIcon->Object().Position()
                  : levelProgessNode->GetElementPosition(level);
}

void UILastChancePopup::Disappear(std::function<void()> onComplete) {
    ShrinkAway(*animationDummy, kShrunkPanel, kDisappearTime, Ease::InCirc)
        .OnComplete(this, [this, onComplete = std::move(onComplete)] {
            onComplete();
            Object().SetActive(false);
        });
}

// --- the choice

void UILastChancePopup::SetButtonsInteractable(bool interactable) {
    reviveButton->SetInteractable(interactable);
    loseProgressButton->SetInteractable(interactable);
}

void UILastChancePopup::OnReviveButton() {
    SetButtonsInteractable(false);
    EventReviveButton();
}

void UILastChancePopup::OnLoseProgressButton() {
    SetButtonsInteractable(false);
    StartRoutine(LoseProgress());
}

Routine UILastChancePopup::LoseProgress() {
    levelProgessNode->ChangeColors(passedColor, loseProgressColor);
    levelProgessNode->ChangeState(UILevelProgessNode::State::KOSTYL_STATE, 0.5f);
    co_await Seconds(kLoseTime);
    EventLoseProgressButton();
}

}  // namespace game
