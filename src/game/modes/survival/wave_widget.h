#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Text;
}  // namespace engine

namespace game {

// Counts the waves, and tells when one is over and when the next one comes.
class UIWaveWidget final : public Component {
public:
    Ref<SceneObject> waveCounter;
    Ref<Text> text;  // of the counter
    // The banner over the hero: words, or a number with a heading.
    Ref<SceneObject> popup;
    Ref<CanvasGroup> popupCanvasGroup;
    Ref<Text> popupText, waveInText, secondsText;

    void UpdateVisual(int currentWave, int maxWave);  // from 0
    void Show();
    void Hide();
    bool Announces() const;  // from the end of a wave until the next one comes
    Routine ShowWaveCompleteRoutine();
    Routine ShowWaveStartRoutine(int waveIndex);  // the number that is shown

    Tween CreateCountdownBounceTween(Ease inEase, Ease outEase);
    Tween CreateCountdownTimerTween(int countdownSeconds);
    Tween CreateWaveStartedTween(Ease inEase, Ease outEase);

private:
    void ShowWords(bool words);  // or the countdown
    void ResetPopup();
    void ShowSecondsLeft(int seconds);
    void TellThatTheyCome();
};

}  // namespace game
