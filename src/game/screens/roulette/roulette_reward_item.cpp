#include "game/screens/roulette/roulette_reward_item.h"

#include <algorithm>

#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds; kLitPart and kUnlitPart are fractions of the time for which the light rests on a frame.
constexpr float kGrowTime = 0.3f, kFlyTime = 1, kSpinTime = 2, kUntilSound = 1.7f, kShakeTime = 0.4f;
constexpr float kLongestRest = 0.4f, kLitPart = 0.5f, kUnlitPart = 0.35f;
constexpr float kInRow = 0.75f;  // scale of a card in its row
}  // namespace

Routine UIRouletteRewardItem::AppearAnimation(Vec3 startPosition, Vec3 endPosition) {
    SceneObject& card = Object();
    tween::Kill(&card);
    card.SetActive(true);
    card.SetPosition(startPosition);
    card.SetLocalScale(0.1f);
    PlayUiSound(AudioPlace::UI_Hero_Card_Appear);
    tween::Scale(card, kInRow, kGrowTime).SetEase(Ease::InExpo);
    tween::Move(card, endPosition, kFlyTime).SetEase(Ease::OutBounce);
    tween::Spin(*rotateRoot, kUp * 720.0f, kSpinTime).SetEase(Ease::InOutExpo);
    co_await Seconds(kUntilSound);
    PlayUiSound(AudioPlace::UI_Card_Spin);
}

Routine UIRouletteRewardItem::FlyInOfferAnimation(Vec3) { co_await NextTick(); }

Routine UIRouletteRewardItem::GiveRewardAnimation() {
    // Out of sight while the roulette is open. DisappearAnimation deactivates the card afterwards.
    tween::Kill(&Object());
    Object().SetLocalScale(0);
    co_await RewardManager::ShowRewardItemRoutine(args_.item, Vec3(0), nullptr);
}

void UIRouletteItemFrame::SetFrameActivity(bool active, float maxTime) {
    if (std::exchange(active_, active) == active) return;
    rootChosen->SetActive(active);
    tween::Kill(&Object());
    const float rest = std::min(maxTime, kLongestRest);
    if (active) {
        tween::Scale(Object(), increase, rest * kLitPart).SetEase(Ease::OutBounce);
    } else {
        tween::Scale(Object(), 1, rest * kUnlitPart).SetEase(Ease::OutCirc);
    }
}

void UIRouletteItemFrame::GiveShake() {
    tween::Kill(&Object());
    Object().SetLocalScale(increase * 1.1f);
    tween::Scale(Object(), 1, kShakeTime).SetEase(Ease::InOutBounce);
}

void UIRouletteItemFrame::SetTaken() {
    rootTakenToHide->SetActive(false);
    rootTakenToShow->SetActive(true);
}

}  // namespace game
