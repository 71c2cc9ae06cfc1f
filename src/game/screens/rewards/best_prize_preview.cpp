#include "game/screens/rewards/best_prize_preview.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_presentation.h"
#include "game/widgets/entrances.h"

namespace game {

void UIBestPrizePreview::OnCreated() {
    restY_ = cardRectTransform->AnchoredPosition().y;
    shadowAlpha_ = cardShadow->Alpha();
    if (arrow) arrowRest_ = arrow->Object().LocalPosition();
}

void UIBestPrizePreview::Build(const RewardItem& bestPrizeItem, float percent, bool withArrow) {
    if (!ShouldAppear(percent)) throw Error("Preview should not appear");
    if (arrow) arrow->SetAlpha(1);
    chanceText->text = std::to_string(static_cast<int>(percent)) + "%";
    SetIcon(bestPrizeItem);
    hasArrow_ = withArrow && arrow;
}

void UIBestPrizePreview::SetIcon(const RewardItem& bestPrizeItem) {
    // Every player has the first hero, so here he stands for any other.
    const bool isAnyHero =
        anyHero && bestPrizeItem.type == RewardType::Hero && bestPrizeItem.hero == kFirstHero;
    if (anyHero) anyHero->SetActive(isAnyHero);
    bestPrizeIcon->Object().SetActive(!isAnyHero);
    if (isAnyHero) return;
    if (bestPrizeItem.type != RewardType::Hero) return ShowTokens();
    if (bestPrizeItem.hero == kNoHero) throw Error("No reference in hero but it's should be hero!");
    bestPrizeIcon->sprite = AssetsManager::GetHeroPresentation(bestPrizeItem.hero)->GetHeroIcon();
}

void UIBestPrizePreview::ShowTokens() {
    bestPrizeIcon->sprite = AssetsManager::GetIcon(RewardType::Tokens, RewardIconType::Epic);
}

void UIBestPrizeAdChestPreview::SetIcon(const RewardItem& bestPrizeItem) {
    const bool isSpin = bestPrizeItem.type == RewardType::Roulette;
    spinImage->Object().SetActive(isSpin);
    bestPrizeIcon->Object().SetActive(!isSpin);
    if (bestPrizeItem.type == RewardType::Hero) {
        bestPrizeIcon->sprite = heroImage;
    } else if (!isSpin) {
        ShowTokens();
    }
}

Routine UIBestPrizePreview::AppearRoutine() {
    Object().SetActive(true);
    tween::Kill(cardRectTransform.Get());
    tween::Kill(cardShadow.Get());
    cardShadow->SetAlpha(0);
    if (hasArrow_) {
        ArrowAppear(0.5f, 1);
    } else if (arrow) {
        arrow->Object().SetActive(false);
    }
    cardRectTransform->SetAnchoredPosition(
        {cardRectTransform->AnchoredPosition().x, restY_ + cardAppearOffsetY});
    tween::MoveAnchored(*cardRectTransform, 1, restY_, 0.5f).SetEase(Ease::OutSine);
    GrowIn(cardRectTransform->Object(), 0.1f, 0.2f, Ease::OutSine).OnComplete(this, [this] {
        tween::Fade(*cardShadow, shadowAlpha_, 0.3f);
    });
    co_await Seconds(0.5f);
}

Routine UIBestPrizePreview::DisappearRoutine() {
    if (!Object().ActiveSelf()) co_return;
    tween::Kill(cardShadow.Get());
    tween::Fade(*cardShadow, 0, 0.2f);
    tween::Kill(&cardRectTransform->Object());
    tween::Scale(cardRectTransform->Object(), 0.3f, 0.3f).SetEase(Ease::InBack);
    if (hasArrow_) HideArrow(0.2f);
    tween::Kill(cardRectTransform.Get());
    co_await tween::MoveAnchored(*cardRectTransform, 1, restY_ + cardDisappearOffsetY, 0.3f);
    Object().SetActive(false);
}

// --- the arrow

void UIBestPrizePreview::ArrowAppear(float delay, float seconds) {
    SceneObject& object = arrow->Object();
    tween::Kill(&object);
    FadeIn(*arrow, 1, seconds * 0.3f).SetDelay(delay).SetEase(Ease::OutCirc);
    object.SetLocalScale(1);
    object.SetLocalPosition(arrowRest_ - kUp * arrowFadeInHeight);
    tween::MoveLocal(object, arrowRest_, seconds * 0.6f).SetDelay(delay);
    arrowRoutine_.Stop();
    arrowRoutine_ = StartRoutine(ArrowIdleDance(delay));
}

Routine UIBestPrizePreview::ArrowIdleDance(float delay) {
    constexpr float kRest = 1.3f;
    co_await Seconds(delay + kRest);
    SceneObject& object = arrow->Object();
    const float ground = arrowRest_.y;
    while (true) {
        tween::Scale(object, tween::Axis::Y, 0.5f, 0.2f).SetEase(Ease::OutCubic);
        co_await Seconds(0.25f);
        tween::Scale(object, tween::Axis::Y, 1, 0.2f).SetEase(Ease::OutCubic);
        tween::MoveLocal(object, tween::Axis::Y, ground + arrowJumpHeight, 0.3f);
        co_await Seconds(0.3f);
        tween::MoveLocal(object, tween::Axis::Y, ground, 0.27f).SetEase(Ease::InQuad);
        co_await Seconds(0.27f);
        co_await Seconds(kRest);
    }
}

void UIBestPrizePreview::HideArrow(float seconds) {
    tween::Kill(arrow.Get());
    tween::Fade(*arrow, 0, seconds).SetEase(Ease::OutCirc);
    arrowRoutine_.Stop();
}

}  // namespace game
