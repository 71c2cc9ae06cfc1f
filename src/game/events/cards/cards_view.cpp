#include "game/events/cards/cards_view.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/events/cards/card_controller.h"
#include "game/widgets/timer_widget.h"

namespace game {
namespace {
constexpr float kFlownScale = 4, kFlightTime = 1;  // a card's scale far away; seconds of its flight
}

UIEventCardsView::~UIEventCardsView() = default;

void UIEventCardsView::SetActive(bool active) { Object().SetActive(active); }

void UIEventCardsView::ShowTimer(const CardController& controller) {
    const bool full = controller.IsFull();
    timerPrefix->SetActive(!full);
    fullStack->SetActive(full);
    if (full) {
        timer->Hide();
        return toNextCard_.reset();
    }
    std::unique_ptr<LocalTimer> next = controller.CreateVisualTimer();
    timer->SetTimer(*next);
    timer->Show();
    toNextCard_ = std::move(next);
}

void UIEventCardsView::Refresh(const CardController& controller) {
    ShowTimer(controller);
    const auto amount = static_cast<size_t>(controller.CalculateCardAmount());
    for (size_t i = 0; i < cards.size(); ++i) {
        tween::Kill(&cards[i]->Object());
        cards[i]->Object().SetActive(i < amount);
        cards[i]->Object().SetLocalScale(1);
        cards[i]->SetAlpha(1);
    }
}

void UIEventCardsView::AnimateCardAdd(const CardController& controller) {
    Refresh(controller);
    const int amount = controller.CalculateCardAmount();
    if (amount == 0) return;
    Image& card = *cards.at(static_cast<size_t>(amount - 1));
    card.Object().SetLocalScale(kFlownScale);
    card.SetAlpha(0);
    TweenCardImage(card, 1, 1, kFlightTime, Ease::OutCubic);
}

void UIEventCardsView::AnimateCardLoss(const CardController& controller) {
    Refresh(controller);
    const auto spent = static_cast<size_t>(controller.CalculateCardAmount());
    if (spent >= cards.size()) return;
    Image& card = *cards[spent];
    card.Object().SetActive(true);
    TweenCardImage(card, kFlownScale, 0, kFlightTime, Ease::OutCubic).OnComplete(&card, [&card] {
        card.Object().SetActive(false);
    });
}

Tween UIEventCardsView::TweenCardImage(Image& image, float endScale, float endAlpha, float duration,
                                       Ease ease) {
    Sequence sequence(&image.Object());
    sequence.Insert(0, tween::Scale(image.Object(), endScale, duration).SetEase(ease));
    sequence.Insert(0, tween::Fade(image, endAlpha, duration).SetEase(ease));
    return sequence;
}

}  // namespace game
