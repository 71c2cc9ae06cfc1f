#include "game/ui/hud/level_progress_node.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localization_extentions.h"
#include "game/core/text/localized_constants.h"

namespace game {
namespace {
constexpr float kFadeIn = 0.5f;  // seconds

// For the strip when it shows a finished level.
constexpr float kShowFade = 0.6f;   // seconds
constexpr float kShowPlace = -300;  // anchored y, canvas units
constexpr float kShowSmall = 0.4f, kShowLarge = 1.65f, kGrowTime = 0.9f;
constexpr float kShowTime = 1.72f, kReturnTime = 0.2f;
}  // namespace

bool UILevelProgessNode::IsEvent() {
    return LevelManagerState::instance && CurrentEvent() != EventType::None;
}

// --- contents

void UILevelProgessNode::Build(std::span<const GameModeType> gameModeTypes,
                               std::shared_ptr<Sprite> bossAvatar, int currentPack, int currentLevel,
                               bool blinkingLast, bool blinkingPrev, bool transitionToRed) {
    for (const Ref<UILevelProgessLevelIcon>& icon : icons_) {
        icon->Object().SetActive(false);  // leaves its room in the row to the new icons at once
        Destroy(icon->Object());
    }
    icons_.clear();

    contractN->Object().SetActive(!IsEvent());
    if (!IsEvent()) contractN->text = Title(currentPack);

    const int levels = static_cast<int>(gameModeTypes.size()) - 1;
    for (int i = 0; i < levels; ++i) {
        auto& icon =
            *Instantiate(*iconTemplate, &iconsLayout->Object()).GetComponent<UILevelProgessLevelIcon>();
        icon.Object().SetSiblingIndex(i);  // before the boss
        icon.SetLevelType(gameModeTypes[static_cast<size_t>(i)]);
        State state = State::Clear;
        if (i < currentLevel) {
            state = blinkingPrev ? State::RedBlinking : State::Red;
        } else if (i == currentLevel && blinkingLast) {
            state = transitionToRed ? State::TransitionToRed : State::YellowBlinking;
        }
        icon.SetState(state, 0);
        icons_.push_back(&icon);
    }
    portraitIcon->sprite = std::move(bossAvatar);
}

std::string UILevelProgessNode::Title(int currentPack) const {
    using LocalizationExtentions::Localized;
    if (LevelManagerState::instance && CurrentFlow() == LevelFlowType::Missions)
        return Localized(Gameplay::mode) + ", " + Localized(missionDifficulty());
    return LocalizedConstants::Contract.Value() + " " + std::to_string(currentPack);
}

void UILevelProgessNode::ChangeState(State newState, float startTimerValue) {
    for (const Ref<UILevelProgessLevelIcon>& icon : icons_)
        if (icon->GetState() != State::Clear) icon->SetState(newState, startTimerValue);
}

void UILevelProgessNode::ChangeColors(Color blinkingColor, Color passedColor) {
    for (const Ref<UILevelProgessLevelIcon>& icon : icons_) {
        if (icon->GetState() == State::Clear) continue;
        icon->blinkingColor = blinkingColor;
        icon->passedColor = passedColor;
    }
}

Vec3 UILevelProgessNode::GetElementPosition(int i) const {
    const bool known = i >= 0 && i < static_cast<int>(icons_.size()) && icons_[static_cast<size_t>(i)];
    return known ? icons_[static_cast<size_t>(i)]->Object().Position() : kZero;
}

// --- in and out

void UILevelProgessNode::Fade(bool appear, bool finished, float fadeOutTime) {
    tween::Kill(canvasGroup.Get());
    if (IsEvent()) {
        canvasGroup->alpha = 0;
    } else if (appear && finished) {
        StartRoutine(AppearFinished());
    } else {
        canvasGroup->alpha = appear ? 0 : 1;
        tween::Fade(*canvasGroup, appear ? 1.0f : 0.0f, appear ? kFadeIn : fadeOutTime);
    }
}

void UILevelProgessNode::OnCreated() { restY_ = iconsLayout->AnchoredPosition().y; }

// A window may hide the strip while it is large and further down the screen, so it goes back to its place.
void UILevelProgessNode::OnDisabled() {
    tween::Kill(iconsLayout.Get());
    tween::Kill(&iconsLayout->Object());
    iconsLayout->SetAnchoredPosition({iconsLayout->AnchoredPosition().x, restY_});
    iconsLayout->Object().SetLocalScale(1);
}

Routine UILevelProgessNode::AppearFinished() {
    RectTransform& row = *iconsLayout;
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, kShowFade);
    tween::MoveAnchored(row, 1, kShowPlace, kShowFade);
    row.Object().SetLocalScale(kShowSmall);
    tween::Scale(row.Object(), kShowLarge, kGrowTime).SetEase(Ease::OutElastic, 1, 1);
    co_await Seconds(kShowTime);
    tween::MoveAnchored(row, 1, restY_, kReturnTime).SetEase(Ease::InCirc);
    tween::Scale(row.Object(), 1, kReturnTime).SetEase(Ease::InCirc);
}

}  // namespace game
