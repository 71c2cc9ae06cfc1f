#include "game/modes/survival/experience_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kFillTime = 0.2f;                      // seconds
constexpr float kShrinkTime = 0.5f;                    // seconds
constexpr float kTextRise = 35, kTextRiseTime = 1.5f;  // canvas units, seconds

Tween FadeIn(Graphic& graphic, float seconds) {
    const float alpha = graphic.color.a;
    return tween::Value(&graphic, 0.0f, alpha, seconds, [&graphic](float a) { graphic.color.a = a; });
}
}  // namespace

void UIExperienceBar::OnCreated() {
    fillLocalScaleBackup_ = fillScaleRoot->LocalScale();
    fillScaleRoot->SetActive(true);
    levelUpRoot->SetActive(false);
}

void UIExperienceBar::ChangeFill(float part, bool animated) {
    tween::Kill(fill.Get());
    if (animated) {
        TweenFillAmountChange(*fill, part);
    } else {
        fill->fillAmount = part;
    }
}

Tween UIExperienceBar::TweenFillAmountChange(Image& image, float part) {
    return tween::FillTo(image, part, kFillTime);
}

void UIExperienceBar::SetLevel(int level) { levelText->text = std::to_string(level + 1); }
void UIExperienceBar::Show() { Object().SetActive(true); }
void UIExperienceBar::Hide() { Object().SetActive(false); }

Tween UIExperienceBar::PlayLevelUpTween() {
    tween::Kill(fill.Get());
    Sequence levelUp(this);
    levelUp.Append(TweenFillAmountChange(*fill, 1))
        .Append(tween::Scale(*fillScaleRoot, 0, kShrinkTime).SetEase(Ease::InBack))
        .AppendCallback([this] {
            fillScaleRoot->SetActive(false);
            levelUpRoot->SetActive(true);
        })
        .Append(Burst())
        .AppendCallback([this] {
            levelUpRoot->SetActive(false);
            fillScaleRoot->SetLocalScale(fillLocalScaleBackup_);
            fillScaleRoot->SetActive(true);
        });
    return levelUp;
}

Sequence UIExperienceBar::Burst() {
    RectTransform& words = levelUpText->Rectangle();
    const float height = words.AnchoredPosition().y;
    const auto rise = [&words](float y) { words.SetAnchoredPosition({words.AnchoredPosition().x, y}); };
    Sequence burst(this);
    burst.Append(FadeIn(*levelUpRaysImage, 0.5f))
        .Join(FadeIn(*levelUpGlowImage, 0.5f).SetEase(Ease::InSine))
        .Join(FadeIn(*levelUpText, 0.75f).SetEase(Ease::InOutSine))
        .Join(tween::Value(&words, height - kTextRise, height, kTextRiseTime, rise).SetEase(Ease::InOutSine));
    return burst;
}

}  // namespace game
