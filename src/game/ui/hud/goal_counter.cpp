#include "game/ui/hud/goal_counter.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/ui/hud/ui_connector.h"

namespace game {
namespace {
constexpr float kTextSwollen = 1.3f, kTextTime = 0.6f;  // seconds
constexpr float kMarkSwollen = 1.4f, kMarkTime = 0.5f;
constexpr float kCounterFade = 0.3f;
constexpr float kBlinkTime = 0.33f;
}  // namespace

UIGoalCounter* UIGoalCounter::ForMode(GameModeType mode) {
    if (const UIConnector* connector = UIConnector::instance.Get())
        for (const Ref<UIGoalCounter>& counter : connector->goalCounters)
            if (counter && counter->mode == mode) return counter.Get();
    return nullptr;
}

void UIGoalCounter::OnCreated() {
    initialColor_ = counterText->color;
    if (!isInitialised_) Init();
}

void UIGoalCounter::OnDisabled() { tween::Kill(Object().Rectangle()); }

void UIGoalCounter::Init() {
    isInitialised_ = true;
    startAnchoredPosition_ = Object().Rectangle()->AnchoredPosition();
}

// --- in and out

void UIGoalCounter::Appear() {
    if (Object().ActiveSelf()) return;
    Object().SetActive(true);
    RectTransform& rect = *Object().Rectangle();
    rect.SetAnchoredPosition(HiddenPosition());
    tween::MoveAnchored(rect, startAnchoredPosition_, animationTime).SetEase(Ease::OutSine);
}

void UIGoalCounter::Fade() {
    RectTransform& rect = *Object().Rectangle();
    tween::Kill(&rect);
    tween::MoveAnchored(rect, HiddenPosition(), animationTime).SetEase(Ease::InSine).OnComplete(this, [this] {
        Object().SetActive(false);
    });
}

void UIGoalCounter::SetNodeActive(bool isActive) {
    // The counter may have been hidden in the middle of its slide, so it goes to its place.
    if (isActive && isInitialised_ && !Object().ActiveSelf())
        Object().Rectangle()->SetAnchoredPosition(startAnchoredPosition_);
    Object().SetActive(isActive);
}

// --- contents

void UIGoalCounter::SetSprite(std::shared_ptr<Sprite> goalSprite) {
    iconImage->sprite = std::move(goalSprite);
}
void UIGoalCounter::SetCounterText(const std::string& text) {
    counterText->text = text;
    if (!tickImage->Object().ActiveSelf()) return;
    tickImage->Object().SetActive(false);  // there is more to do after all
    tween::Kill(counterText.Get());
    counterText->SetAlpha(1);
}

void UIGoalCounter::StartTextAnim(std::function<void()> onEnd) {
    SceneObject& text = counterText->Object();
    text.SetLocalScale(kTextSwollen);
    tween::Scale(text, 1, kTextTime).SetEase(Ease::OutCirc).OnComplete(std::move(onEnd));
}

void UIGoalCounter::ShowLeft(int left) {
    SetCounterText(std::to_string(left));
    if (left > 0) return StartTextAnim();
    StartTextAnim([self = Ref(this)] {
        const bool isReached = self && self->counterText->text == "0";  // the number may have grown since
        if (isReached) self->TickAppears();
    });
}

void UIGoalCounter::TickAppears() {
    tween::Fade(*counterText, 0, kCounterFade);
    tickImage->Object().SetActive(true);
    tickImage->SetAlpha(0);
    tween::Fade(*tickImage, 1, kCounterFade);
    tickImage->Object().SetLocalScale(kMarkSwollen);
    tween::Scale(tickImage->Object(), 1, kMarkTime).SetEase(Ease::OutCirc);
}

void UIGoalCounter::SkullAppears() {
    tickImage->sprite = skull;
    TickAppears();
}

// --- blinking

void UIGoalCounter::StartBlinking() { StartRoutine(Blink()); }

Routine UIGoalCounter::Blink() {
    while (true) {
        counterText->color = blinkColor;
        co_await Seconds(kBlinkTime);
        counterText->color = initialColor_;
        co_await Seconds(kBlinkTime);
    }
}

void UIGoalCounter::StopBlinking() {
    counterText->color = initialColor_;
    StopAllRoutines();
}

}  // namespace game
