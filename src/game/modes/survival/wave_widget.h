#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Text;
}  // namespace engine

namespace game {

// Shows the number of the wave, and announces when a wave is over and when the next one comes.
class UIWaveWidget final : public Component {
public:
    Ref<SceneObject> waveCounter;
    Ref<Text> text;  // the counter's text
    // The banner over the hero: words, or a number with a heading.
    Ref<SceneObject> popup;
    Ref<CanvasGroup> popupCanvasGroup;
    Ref<Text> popupText, waveInText, secondsText;

    void UpdateVisual(int currentWave, int maxWave);  // currentWave counts from 0
    void Show();
    void Hide();
    bool Announces() const;  // true while the banner is shown, and between its messages
    Routine ShowWaveCompleteRoutine();
    Routine ShowWaveStartRoutine(int waveIndex);  // waveIndex counts from 1

    Tween CreateCountdownBounceTween(Ease inEase, Ease outEase);
    Tween CreateCountdownTimerTween(int countdownSeconds);
    Tween CreateWaveStartedTween(Ease inEase, Ease outEase);

private:
    void ShowWords(bool words);  // true: shows the words; false: the countdown
    void ResetPopup();
    void ShowSecondsLeft(int seconds);
    void TellThatTheyCome();
};

}  // namespace game
