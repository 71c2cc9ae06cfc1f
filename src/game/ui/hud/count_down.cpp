#include "game/ui/hud/count_down.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/game_speed.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Fractions of a number's time in which it comes and goes, and its scales before and after.
constexpr float kComing = 0.7f, kGoing = 0.2f;
constexpr float kSmall = 0.5f, kLarge = 1.6f;
}  // namespace

void UICountDown::OnCreated() {
    startScale_ = text->Object().LocalScale();
    startColor_ = text->color;
    text->SetEnabled(false);
}

void UICountDown::StartCountdown(int startSeconds, float timeMultiplayer) {
    currentSound_ = 0;
    sequence_.Kill();
    StopAllRoutines();
    StartRoutine(Count(startSeconds, timeMultiplayer));
}

Routine UICountDown::Count(int startSeconds, float timeMultiplayer) {
    text->SetEnabled(true);
    for (int number = startSeconds; number > 0; --number) {
        ShowNumber(number, timeMultiplayer);
        PlayNextSound();
        co_await RealSeconds(timeMultiplayer);
        // Real seconds also pass while the game is paused, but the countdown waits until it goes on.
        co_await Until([] { return !GameSpeed::IsPaused(); });
    }
    sequence_.Kill();
    PlayNextSound();
    text->SetEnabled(false);
    text->color = startColor_;
    text->Object().SetLocalScale(startScale_);
    CountComplete();
}

void UICountDown::ShowNumber(int number, float seconds) {
    SceneObject& object = text->Object();
    text->text = std::to_string(number);
    text->color = startColor_.WithAlpha(0);
    object.SetLocalScale(startScale_ * kSmall);
    sequence_.Kill();
    sequence_ = Sequence(this);
    sequence_.SetRealTime();
    sequence_.Append(tween::Fade(*text, 1, kComing * seconds));
    sequence_.Join(tween::Scale(object, startScale_, kComing * seconds));
    sequence_.Append(tween::Fade(*text, 0, kGoing * seconds));
    sequence_.Join(tween::Scale(object, startScale_ * kLarge, kGoing * seconds));
}

void UICountDown::PlayNextSound() {
    if (currentSound_ < audioCountdown.size()) PlayUiSound(audioCountdown[currentSound_]);
    ++currentSound_;
}

}  // namespace game
