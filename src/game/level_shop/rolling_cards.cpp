#include "game/level_shop/rolling_cards.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/random_ext.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr int kCentral = 1, kLast = 2;

// Times a card's height.
constexpr float kStopBelow = 0.1f;    // how far past the middle the reel stops the offered card
constexpr float kLeavesBelow = 1.2f;  // how far below the middle a card goes back to the top
constexpr float kStep = 0.05f;        // steps so small that the reel can't miss the offered card

constexpr float kSlowest = 0.8f;  // fraction of full speed to which the reel brakes at the offered card
constexpr float kBraking = 1.5f;  // speed that it loses in the time of one card, times full speed
constexpr float kSettleTime = 0.5f, kFlyTime = 0.375f;  // seconds
}  // namespace

void RollingCards::Build(const ProposalSlotData& slotData) {
    DestroyCards();
    rolling_ = false;
    if (AnimationSpeedParameters::NeedAnimationsSpeedUp()) {
        cardsPerSecond = AnimationSpeedParameters::CardsPerSeconds;
        rollTime = AnimationSpeedParameters::RollTime;
    }
    realItem_ = slotData.item;
    possibleItems_ = slotData.alternativeItems;
    possibleItems_.push_back(realItem_);
    Shuffle(possibleItems_);
    for (int card = kLast; card >= 0; --card) {
        SceneObject& made = Instantiate(*cardPrefab, &Object());
        cards_[static_cast<size_t>(card)] = made.GetComponent<UIProposalCardShop>();
        cards_[static_cast<size_t>(card)]->Build(possibleItems_[cursor_++ % possibleItems_.size()]);
        cards_[static_cast<size_t>(card)]->FadeDescription(0, 0);
        SetHeight(card, static_cast<float>(kCentral - card) * CardHeight());
    }
}

void RollingCards::DestroyCards() {
    for (Ref<UIProposalCardShop>& card : cards_) {
        if (card) Destroy(card->Object());
        card = nullptr;
    }
    cursor_ = 0;
}

float RollingCards::Height(int card) const {
    return cards_[static_cast<size_t>(card)]->Object().Rectangle()->AnchoredPosition().y;
}
void RollingCards::SetHeight(int card, float height) {
    cards_[static_cast<size_t>(card)]->Object().Rectangle()->SetAnchoredPosition({0, height});
}

// --- rolling

void RollingCards::StartRolling(float additionalTime, bool startFast) {
    for (const Ref<UIProposalCardShop>& card : cards_) card->FadeDescription(0, 0);
    rolling_ = true;
    speed_ = startFast ? cardsPerSecond * CardHeight() : 0;
    timeLeft_ = rollTime + additionalTime;
    soundTimer_ = 0;
}

void RollingCards::OnFrame() {
    if (rolling_) Advance(Time::Delta());
}

void RollingCards::Advance(float delta) {
    const float fullSpeed = cardsPerSecond * CardHeight();
    if (timeLeft_ > 0) {
        timeLeft_ -= delta;
        speed_ = std::min(speed_ + delta * fullSpeed / (rollTime / 2), fullSpeed);
        soundTimer_ += delta;
        if (soundTimer_ > 1 / cardsPerSecond) {
            soundTimer_ = 0;
            PlayUiSound(AudioPlace::UI_Roll);
        }
        return MoveCards(delta * speed_);
    }
    if (CentralCard()->Item() == realItem_)
        speed_ = std::clamp(speed_ - delta * fullSpeed * kBraking * cardsPerSecond, kSlowest * fullSpeed,
                            fullSpeed);
    if (MoveToRealCard(delta * speed_)) Settle();
}

bool RollingCards::MoveToRealCard(float distance) {
    const float step = kStep * CardHeight();
    for (; distance > 0; distance -= step) {
        MoveCards(std::min(distance, step));
        if (CentralCard()->Item() == realItem_ && Height(kCentral) < -kStopBelow * CardHeight()) return true;
    }
    return false;
}

void RollingCards::MoveCards(float distance) {
    for (int card = 0; card <= kLast; ++card) SetHeight(card, Height(card) - distance);
    while (Height(kLast) < -kLeavesBelow * CardHeight()) {
        SetHeight(kLast, Height(0) + CardHeight());
        cards_[kLast]->Build(possibleItems_[cursor_++ % possibleItems_.size()]);
        std::ranges::rotate(cards_, cards_.end() - 1);
    }
}

void RollingCards::Settle() {
    rolling_ = false;
    CentralCard()->FadeDescription(1, kSettleTime);
    const float shift = Height(kCentral);
    for (int card = 0; card <= kLast; ++card)
        tween::MoveAnchored(*cards_[static_cast<size_t>(card)]->Object().Rectangle(),
                            {0, Height(card) - shift}, kSettleTime);
    Rolled();
}

void RollingCards::ShowRealCard() {
    CentralCard()->Build(realItem_);
    CentralCard()->FadeDescription(1, kSettleTime);
    Rolled();
}

// --- taken

Routine RollingCards::FlyIn(Ref<SceneObject> target) {
    const Ref<UIProposalCardShop> card = cards_[kCentral];
    if (!card) co_return;
    SceneObject& object = card->Object();
    tween::Kill(object.Rectangle());
    object.SetParent(target->Parent());
    tween::Move(object, target->Position(), kFlyTime).SetEase(Ease::InQuad);
    tween::Scale(object, 0, kFlyTime).SetEase(Ease::InQuad);
    card->Disappear(0.15f, 0.2f);
    co_await Seconds(kFlyTime);
    if (card) Destroy(card->Object());
    cards_[kCentral] = nullptr;
}

}  // namespace game
