#include "game/spare/screens/currency_node.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_economy.h"

namespace game {
namespace {
constexpr float kSlideTime = 0.6f;   // seconds
constexpr float kCountDelay = 1.5f;  // seconds that icons are on their way, at speed 1
constexpr float kJump = 1.2f, kJumpTime = 0.1f;

PrefsWrapperInt& Saved(RewardType type) {
    CurrencyData* record = FindRecord<&CurrencyData::Type>(CurrencyState::instance->Currencies, type);
    if (!record) throw Error("the wallet has no place for " + RewardTypeExtensions::GetId(type));
    return record->Count;
}

std::string InThousands(int amount) {
    return std::to_string(amount / 1000) + "." + std::to_string(amount / 100 % 10) + "K";
}
}  // namespace

int UICurrencyNode2::GetCurrency() const { return Saved(rewardType).Value(); }
void UICurrencyNode2::SetCurrency(int count) { Saved(rewardType).SetValue(count); }

void UICurrencyNode2::OnEnabled() {
    const int amount = GetCurrency();
    if (appear == AppearTimingType::Always || (appear == AppearTimingType::WhenNonZero && amount > 0)) {
        appeared_ = true;
    } else {
        Fade(true);
    }
    TextUpdate(false);
}

void UICurrencyNode2::OnFrame() {
    autohideTimer_ += Time::Delta();
    if (appear == AppearTimingType::Autohide && autohideTimer_ > autohideTime) Fade();
}

// --- gains

int UICurrencyNode2::StartAddition(int count, const std::string& place) {
    FlyStarts(count);
    const int before = GetCurrency();
    TrackIncomeAnalytics(count, before, place);
    return before;
}

void UICurrencyNode2::TrackIncomeAnalytics(int count, int coins, const std::string& place) {
    if (sendAnalytics) EventCurrencyChanged(count, coins, place, rewardType);
}

void UICurrencyNode2::AddCurrency(int count, int objectsN, float speedScale) {
    const int before = StartAddition(count, "unknown");
    amountVisual_ = before;
    realCollection_ = count < objectsN;
    if (!realCollection_) StartRoutine(CountUp(before, before + count, speedScale));
    SetCurrency(before + count);
}

void UICurrencyNode2::AddCurrencyReal(int count, const std::string& place) {
    const int before = StartAddition(count, place);
    if (rewardType == RewardType::Money) ZubWrapper::TrackSoftIncome(count, before, place);
    amountVisual_ = amountStarted_ = before;
    amountNew_ = before + count;
    SetCurrency(amountNew_);
}

void UICurrencyNode2::FlyStarts(int count) {
    Appear();
    if (visual == Visual::Singular) iconImg->sprite = count < 1 ? emptyCurrency : fullCurrency;
}

void UICurrencyNode2::Flew() {
    ShowArrival();
    if (!realCollection_) return;
    ++amountVisual_;
    TextUpdate(true);
}

void UICurrencyNode2::Flew(float percent) {
    ShowArrival();
    const float arrived = Clamp01(percent) * static_cast<float>(amountNew_ - amountStarted_);
    // Icons may overtake each other, but the amount must not fall.
    amountVisual_ = std::max(amountVisual_, amountStarted_ + static_cast<int>(arrived));
    TextUpdate(true);
}

void UICurrencyNode2::ShowArrival() {
    autohideTimer_ = 0;
    SceneObject& icon = iconImg->Object();
    tween::Kill(&icon);
    icon.SetLocalScale(kJump);
    tween::Scale(icon, 1, kJumpTime);
}

Routine UICurrencyNode2::CountUp(int from, int to, float speedScale) {
    co_await Seconds(kCountDelay / speedScale);
    const float duration = 1 / speedScale;
    for (float elapsed = 0; elapsed < duration; elapsed += Time::Delta()) {
        const float t = elapsed / duration;
        amountVisual_ = from + static_cast<int>(static_cast<float>(to - from) * t * t * (3 - 2 * t));
        TextUpdate(true);
        co_await NextTick();
    }
    amountVisual_ = to;
    TextUpdate(true);
}

// --- looks

Vec3 UICurrencyNode2::GetDestinationPosition() const {
    return appear == AppearTimingType::Autohide ? Object().Position() : destination->Object().Position();
}

void UICurrencyNode2::Appear(bool instant) {
    if (std::exchange(appeared_, true)) return;
    autohideTimer_ = 0;
    if (!instant) destination->SetAnchoredPosition({hidePositionX, destination->AnchoredPosition().y});
    Slide(0, instant, Ease::OutElastic);
}

void UICurrencyNode2::Fade(bool instant) {
    if (std::exchange(appeared_, false)) Slide(hidePositionX, instant, Ease::InSine);
}

void UICurrencyNode2::Slide(float x, bool instant, Ease ease) {
    tween::Kill(destination.Get());
    Tween slide = tween::MoveAnchored(*destination, 0, x, kSlideTime).SetEase(ease, 1, 1);
    if (instant) slide.Kill(true);
}

void UICurrencyNode2::TextUpdate(bool fake) {
    const int amount = fake ? amountVisual_ : GetCurrency();
    currencyCountText->SetEnabled(visual == Visual::Counter);
    if (visual == Visual::Counter) {
        currencyCountText->text =
            thousandsReduction && amount > 1000 ? InThousands(amount) : std::to_string(amount);
    } else {
        iconImg->sprite = amount < 1 ? emptyCurrency : fullCurrency;
        iconImg->SetAlpha(amount == 0 ? emptyAlpha : 1);
    }
}

}  // namespace game
