#include "game/screens/rewards/better_than_text.h"

#include <cmath>

#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kLineTime = 0.5f, kGrowTime = 0.5f, kNextLine = 0.2f, kTextExit = 0.3f;
}

void UIBetterThanText::Init(float low, float high, float percentage) {
    Reset();
    achievedPercentage_ = std::trunc(low + (high - low) * Clamp01(percentage));
}

void UIBetterThanText::Reset() {
    tween::Kill(&Object());
    Object().SetLocalScale(1);
    for (const Ref<Text>& text : {motivationTextUpper, motivationTextLower, motivationTextPercentage})
        text->Object().SetActive(false);
}

Routine UIBetterThanText::AppearRoutine() {
    Object().SetActive(true);
    GrowIn(motivationTextUpper->Object(), 0.7f, kLineTime, Ease::OutCirc);
    co_await Seconds(kNextLine);
    SceneObject& lower = motivationTextLower->Object();
    GrowIn(lower, 0.7f, kLineTime, Ease::OutCirc).SetDelay(kNextLine).OnStart(&lower, [&lower] {
        lower.SetActive(true);
    });
    lower.SetActive(false);
    co_await GrowPercentageText();
    co_await Seconds(0.3f);
}

Routine UIBetterThanText::GrowPercentageText() {
    SceneObject& number = motivationTextPercentage->Object();
    number.SetActive(true);
    for (float part = 0; part < 1; co_await NextTick()) {
        part += Time::Delta() / kGrowTime;
        const int shown = static_cast<int>(Clamp01(part) * (achievedPercentage_ + 0.5f));
        motivationTextPercentage->text = std::to_string(shown) + "%";
        number.SetLocalScale(std::min(std::sqrt(part), 1.0f) * 0.5f + 0.6f);
    }
    number.SetLocalScale(1);
}

Routine UIBetterThanText::DisappearRoutine() { co_await ShrinkAway(Object(), 0.3f, kTextExit, Ease::InCirc); }

}  // namespace game
