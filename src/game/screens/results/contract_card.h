#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

// What the contracts screen does with a card. Times are in seconds, distances in canvas units.
class UIContractCardAbstract : public Component {
public:
    Ref<RectTransform> baseTransform;

    RectTransform& BaseTransform() const { return *baseTransform; }
    int MoneyAmount() const { return moneyAmount_; }

    virtual void Materialize(float shiftUp, float time) = 0;  // drops into its place
    virtual void ChangeBaseColor(bool darken, float time) = 0;
    virtual void ShowCross(float time) = 0;
    virtual void ReduceMoney(float timeToReduce) = 0;  // counts down while the money flies to its counter
    virtual void FlyInBar(Vec3 position, Vec2 targetScale, float flightTime) = 0;
    virtual Vec3 GetMoneyFlyOutPos() const = 0;

protected:
    int moneyAmount_ = 0;
};

class UIContractCard : public UIContractCardAbstract {
public:
    Color darkenBase = kWhite;  // tint for a contract that is still to come
    Ref<RectTransform> headerTransform;
    Ref<Text> contractText, moneyText;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> moneyImage, baseImage;
    Ref<Image> crossImage;      // optional
    Ref<SceneObject> fakeCard;  // a plain card, shown instead of the contents when the card has become small
    Color moneyIncreasedColor = kWhite;

    void Build(int contractNumber, int money, bool isIncreased = false);

    void Materialize(float shiftUp, float time) override;
    void ChangeBaseColor(bool darken, float time) override;
    void ShowCross(float time) override;
    void ReduceMoney(float timeToReduce) override;
    void FlyInBar(Vec3 position, Vec2 targetScale, float flightTime) override;
    Vec3 GetMoneyFlyOutPos() const override;
    void Simplify();

    void OnCreated() override;

private:
    std::vector<Ref<SceneObject>> allChildTransforms_;
};

class UIKillTargetCard final : public UIContractCard {
public:
    Ref<Image> locationImage, fullSizeBossImage;
    Ref<Text> bossNameText;

    void Dress(std::shared_ptr<Sprite> locationSprite, std::shared_ptr<Sprite> bossSprite,
               std::string bossName);
};

class UIHostagesCard final : public UIContractCard {
public:
    Ref<Image> locationImage;

    void Dress(std::shared_ptr<Sprite> locationSprite);
};

}  // namespace game
