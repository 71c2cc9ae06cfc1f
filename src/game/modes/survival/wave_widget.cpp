#include "game/modes/survival/wave_widget.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kJump = 0.3f;  // seconds of each change of size
constexpr int kCountdown = 3;  // seconds
}  // namespace

void UIWaveWidget::UpdateVisual(int currentWave, int maxWave) {
    text->text = std::to_string(currentWave + 1) + "/" + std::to_string(maxWave);
}

void UIWaveWidget::Show() {
    popup->SetActive(false);
    Object().SetActive(true);
}
void UIWaveWidget::Hide() { Object().SetActive(false); }
bool UIWaveWidget::Announces() const { return popup->ActiveInHierarchy(); }

void UIWaveWidget::ShowWords(bool words) {
    popupText->Object().SetActive(words);
    waveInText->Object().SetActive(!words);
    secondsText->Object().SetActive(!words);
}

void UIWaveWidget::ResetPopup() {
    // A flying message would cover the banner.
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->DropFlyingMessage();
    popup->SetActive(true);
    tween::Kill(popup.Get());
    popup->SetLocalScale(0);
    popupCanvasGroup->alpha = 1;
}

// --- a wave is over

Routine UIWaveWidget::ShowWaveCompleteRoutine() {
    constexpr float kFadesAt = 2.5f;  // seconds
    waveCounter->SetActive(false);
    ShowWords(true);
    popupText->text = LocalizedConstants::SurvivalWaveCompleted;
    ResetPopup();
    Sequence shown(popup.Get());
    shown.Append(tween::Scale(*popup, 1.7f, kJump))
        .Append(tween::Scale(*popup, 1.25f, kJump))
        .Insert(kFadesAt, tween::Fade(*popupCanvasGroup, 0, kJump));
    co_await shown;
}

// --- the next one comes

Routine UIWaveWidget::ShowWaveStartRoutine(int waveIndex) {
    ShowWords(false);
    waveInText->text = LocalizedConstants::SurvivalNextWaveIn.Format(waveIndex);
    ResetPopup();
    Sequence countdown(popup.Get());
    countdown.Append(CreateCountdownBounceTween(Ease::InQuad, Ease::OutQuad))
        .Insert(0, CreateCountdownTimerTween(kCountdown));
    co_await countdown;
    CreateWaveStartedTween(Ease::InQuad, Ease::OutQuad);
}

Tween UIWaveWidget::CreateCountdownBounceTween(Ease inEase, Ease outEase) {
    const auto scale = [&](float to, Ease ease) { return tween::Scale(*popup, to, kJump).SetEase(ease); };
    Sequence bounce(popup.Get());
    bounce.Append(scale(1.5f, inEase)).Append(scale(1, outEase));
    for (const float second : {1.0f, 2.0f})
        bounce.Insert(second, scale(1.2f, inEase)).Insert(second + kJump, scale(1, outEase));
    bounce.Insert(3, tween::Scale(*popup, 0.8f, kJump));
    return bounce;
}

Tween UIWaveWidget::CreateCountdownTimerTween(int countdownSeconds) {
    secondsText->text = std::to_string(countdownSeconds);
    Sequence timer(popup.Get());
    for (int second = 0; second <= countdownSeconds; ++second)
        timer.InsertCallback(static_cast<float>(second), [this, left = countdownSeconds - second] {
            if (left > 0) {
                ShowSecondsLeft(left);
            } else {
                TellThatTheyCome();
            }
        });
    return timer;
}

void UIWaveWidget::ShowSecondsLeft(int seconds) {
    secondsText->text = std::to_string(seconds);
    PlayUiSound(AudioPlace::UI_TimerBeep);
    SingletonHaptic::ForceHaptic(HapticType::LightImpact);
}

void UIWaveWidget::TellThatTheyCome() {
    PlayUiSound(AudioPlace::UI_TimerBeep_High);
    SingletonHaptic::ForceHaptic(HapticType::HeavyImpact);
    ShowWords(true);
    popupText->text = LocalizedConstants::SurvivalWaveComing;
    PlayUiSound(AudioPlace::Zombie_LevelStart);
}

Tween UIWaveWidget::CreateWaveStartedTween(Ease inEase, Ease outEase) {
    constexpr float kGrowTime = 2.4f, kFadesAt = 1.3f, kFadeTime = 1.4f;  // seconds
    Sequence started(popup.Get());
    started.Append(tween::Scale(*popup, 1.75f, kJump).SetEase(inEase))
        .Append(tween::Scale(*popup, 1.5f, kGrowTime).SetEase(outEase))
        .Join(tween::ShakePosition(*popup, kGrowTime, Vec3(5, 5, 0)))
        .Insert(kFadesAt, tween::Fade(*popupCanvasGroup, 0, kFadeTime))
        .AppendCallback([this] {
            popup->SetActive(false);
            waveCounter->SetActive(true);
        });
    return started;
}

}  // namespace game
