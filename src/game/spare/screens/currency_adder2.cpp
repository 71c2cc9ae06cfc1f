#include "game/spare/screens/currency_adder2.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kFlightTime = 1.5f, kSpacing = 0.1f;  // seconds
constexpr float kBowPart = 0.3f;                      // fraction of the distance at which the arc is widest
constexpr float kBowWidth = 25;
}  // namespace

void UICurrencyAdder2::OnStarted() {
    for (int i = 0; i < kIcons; ++i) {
        SceneObject& icon = Instantiate(*flyingObj, &Object());
        icon.SetActive(false);
        pool_.push_back(&icon);
    }
}

void UICurrencyAdder2::AddCurrency(int count, Vec3 position, float kSpeed) {
    currencyNode->AddCurrency(count, kIcons, kSpeed);
    StartRoutine(Launch(std::min(count, kIcons), position, kSpeed));
}

Routine UICurrencyAdder2::Launch(int icons, Vec3 from, float kSpeed) {
    for (int i = 0; i < icons; ++i) {
        Fly(*pool_[std::exchange(next_, (next_ + 1) % kIcons)], from, kSpeed);
        co_await Seconds(kSpacing);
    }
}

void UICurrencyAdder2::Fly(SceneObject& icon, Vec3 from, float kSpeed) {
    const float seconds = kFlightTime / kSpeed;
    const Vec3 start = from - Vec3(0, 0, 0.2f), end = currencyNode->GetDestinationPosition();
    const Vec3 bow = glm::mix(start, end, kBowPart) + Vec3(kBowWidth * Random::Range(-0.1f, 0.05f), 0, -1);
    tween::Kill(&icon);
    icon.SetPosition(from);
    icon.SetActive(true);
    tween::Spin(icon, {0, static_cast<float>(Random::Range(-200, 200)), 0}, seconds).SetEase(Ease::InSine);
    tween::MoveAlong(icon, {start, bow, end}, seconds).SetEase(Ease::InQuad).OnComplete(this, [this, &icon] {
        currencyNode->Flew();
        icon.SetActive(false);
    });
}

void RewardCurrencyBtn::WatchRewardADSFinished() {
    const Vec3 place = typeImg->Object().Position();
    currencyAdder->AddCurrency(currencyCount, place, 1.5f);
    AddRewardCurrency(currencyCount, place);
}

void RewardCurrencyBtn::BtnUpd() {
    if (typeSpr) typeImg->sprite = typeSpr;
    currencyCountText->text = "+" + std::to_string(currencyCount);
}

}  // namespace game
