#include "game/screens/results/contract_card.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/text/localized_constants.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kIncreasedScale = 1.16f;  // scale of an amount that a perk made larger
constexpr float kCrossScale = 1.3f;       // scale from which the cross falls on the card
}  // namespace

void UIContractCard::OnCreated() {
    for (SceneObject* child : baseTransform->Object().Children())
        if (child != fakeCard.Get()) allChildTransforms_.push_back(child);
    fakeCard->SetActive(false);
    if (crossImage) crossImage->Object().SetActive(false);
}

void UIContractCard::Build(int contractNumber, int money, bool isIncreased) {
    moneyAmount_ = money;
    contractText->text = LocalizedConstants::Contract.Value() + " " + std::to_string(contractNumber);
    moneyText->text = std::to_string(money);
    if (isIncreased) {
        moneyText->color = moneyIncreasedColor;
        moneyText->Object().SetLocalScale(kIncreasedScale);
    }
    headerTransform->SetAnchoredPosition({0, headerTransform->AnchoredPosition().y});
}

void UIContractCard::Materialize(float shiftUp, float time) {
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, time / 2);
    const float rest = baseTransform->AnchoredPosition().y;
    baseTransform->SetAnchoredPosition({baseTransform->AnchoredPosition().x, shiftUp});
    tween::MoveAnchored(*baseTransform, 1, rest, time).SetEase(Ease::OutBounce);
}

void UIContractCard::ChangeBaseColor(bool darken, float time) {
    tween::Kill(baseImage.Get());
    tween::ChangeColor(*baseImage, darken ? darkenBase : kWhite, time);
}

void UIContractCard::ShowCross(float time) {
    if (!crossImage) return;
    FadeIn(*crossImage, 1, time);
    GrowIn(crossImage->Object(), kCrossScale, time, Ease::OutQuad);
}

void UIContractCard::ReduceMoney(float timeToReduce) {
    StartRoutine(HandOver(moneyText, moneyImage, moneyAmount_, timeToReduce));
}

void UIContractCard::FlyInBar(Vec3 position, Vec2 targetScale, float flightTime) {
    SceneObject& card = baseTransform->Object();
    tween::Move(card, position, flightTime).SetEase(Ease::InBack);
    tween::Scale(card, Vec3(targetScale, 0), 0.4f * flightTime)
        .SetDelay(0.6f * flightTime)
        .SetEase(Ease::InQuad);
    SingletonTimer::AddTimer<&UIContractCard::Simplify>(0.95f * flightTime, this);
}

Vec3 UIContractCard::GetMoneyFlyOutPos() const { return moneyImage->Object().Position(); }

void UIContractCard::Simplify() {
    for (const Ref<SceneObject>& child : allChildTransforms_)
        if (child) child->SetActive(false);
    fakeCard->SetActive(true);
    if (crossImage) crossImage->Object().SetActive(false);
}

void UIKillTargetCard::Dress(std::shared_ptr<Sprite> locationSprite, std::shared_ptr<Sprite> bossSprite,
                             std::string bossName) {
    locationImage->sprite = std::move(locationSprite);
    fullSizeBossImage->sprite = std::move(bossSprite);
    bossNameText->text = std::move(bossName);
}

void UIHostagesCard::Dress(std::shared_ptr<Sprite> locationSprite) {
    locationImage->sprite = std::move(locationSprite);
}

}  // namespace game
