#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

class CardController;
class LocalTimer;
class UITimerWidget;

// A stack of play cards and the time to the next one.
class UIEventCardsView final : public Component {
public:
    std::vector<Ref<Image>> cards;  // one for each place in the stack
    Ref<UITimerWidget> timer;
    Ref<SceneObject> timerPrefix;  // shown while a card is missing
    Ref<SceneObject> fullStack;    // shown while no card is missing

    void SetActive(bool active);
    void Refresh(const CardController& controller);
    void AnimateCardAdd(const CardController& controller);   // call it when a card has come
    void AnimateCardLoss(const CardController& controller);  // call it when one has gone
    static Tween TweenCardImage(Image& image, float endScale, float endAlpha, float duration, Ease ease);

    ~UIEventCardsView() override;

private:
    void ShowTimer(const CardController& controller);

    std::unique_ptr<LocalTimer> toNextCard_;
};

}  // namespace game
