#include "game/screens/rewards/icon_reward_item.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/routines.h"
#include "game/core/sound/audio_pack.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_camera.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kFlyOut = 0.3f, kSettle = 0.2f, kIntoRow = 0.3f, kRowWait = 0.4f;
constexpr float kReduceTime = 0.25f, kFadeTime = 0.25f;
constexpr float kSpinTime = 2;
constexpr float kInRow = 0.75f;  // scale of a card in its row

// Half the distance at first, then the whole of it to and fro for ever.
template <typename MoveBy>
void Swing(SceneObject& icon, float seconds, MoveBy moveBy) {
    moveBy(0.5f, seconds / 2).OnComplete(&icon, [&icon, seconds, moveBy] {
        Sequence swing(&icon);
        swing.Append(moveBy(-1, seconds).SetEase(Ease::InOutQuad));
        swing.Append(moveBy(1, seconds).SetEase(Ease::InOutQuad));
        swing.SetLoops(kEndless);
    });
}
}  // namespace

void UIIconRewardItem::Build(const UIRewardItemArgs& args) {
    UIRewardItemBase::Build(args);
    for (const Ref<SceneObject>& part : epicParts) part->SetActive(!args.isFree);
    if (background) background->color = args.bgColor == kClear ? kWhite.WithAlpha(0) : args.bgColor;
    const RewardIconType ofPage = args.isFree ? RewardIconType::Normal : RewardIconType::Epic;
    iconImage->sprite = GetIconImageSprite(args.item, shouldUseBigItemIcon ? RewardIconType::Big : ofPage);
    iconImage->SetAlpha(1);
    if (shouldSetIconNativeSize) iconImage->SetNativeSize();
    if (amountText) {
        tween::Kill(amountText.Get());
        amountText->Object().SetLocalScale(1);
        amountText->SetAlpha(1);
    }
    ShowAmount(args.item.amount);
    for (const Ref<SceneObject>& part : fadeScaleParts) part->SetActive(true);
}

IconsDataPack::Icon UIIconRewardItem::GetIconImageSprite(const game::RewardItem& item,
                                                         RewardIconType icon) const {
    return IconsDataPack::GetIcon(item.type, icon, kNoHero);
}
IconsDataPack::Icon UIRewardItemShards::GetIconImageSprite(const game::RewardItem& item,
                                                           RewardIconType icon) const {
    return IconsDataPack::GetIcon(item.type, icon, item.hero);
}

void UIIconRewardItem::ShowAmount(int amount) {
    if (amountText) amountText->text = std::to_string(amount);
}

// --- coming

Routine UIIconRewardItem::AppearAnimation(Vec3 startPosition, Vec3 endPosition) {
    const float k = AnimationSpeedParameters::RewardItemK();
    SceneObject& card = Object();
    tween::Kill(&card);
    card.SetActive(true);
    card.SetPosition(startPosition);
    card.SetLocalScale(0.1f);
    PlayUiSound(appearSound);
    tween::Move(card, endPosition, k * kFlyOut);
    co_await tween::Scale(card, 1.05f, k * kFlyOut);
    tween::Scale(card, kInRow, k * kSettle).SetEase(Ease::InQuad);
    co_await NextTick();
    if (shouldPlayIconIdleAnimation) StartIdleLoops();
}

Routine UIIconRewardItem::AppearAnimation() {
    PlayUiSound(appearSound);
    co_await GrowIn(Object(), 0.1f, 0.2f, Ease::OutSine);
}

void UIIconRewardItem::StartIdleLoops() {
    SceneObject& icon = iconImage->Object();
    Swing(icon, oneSideMoveDuration, [&icon, height = idleMoveHeight](float part, float seconds) {
        return tween::MoveLocalBy(icon, kUp * (height * part), seconds);
    });
    Swing(icon, oneSideRotationDuration, [&icon, angle = rotationAngle](float part, float seconds) {
        return tween::Spin(icon, kForward * (angle * part), seconds);
    });
}

Routine UIIconRewardItem::FlyInOfferAnimation(Vec3 endPosition) {
    const float k = AnimationSpeedParameters::RewardItemK();
    tween::Move(Object(), endPosition, k * kIntoRow).SetEase(Ease::OutSine);
    co_await Seconds(k * kRowWait);
}

Routine SpinIn(SceneObject& card, Vec3 startPosition, Vec3 endPosition) {
    tween::Kill(&card);
    card.SetActive(true);
    card.SetPosition(startPosition);
    card.SetLocalRotation(kNoRotation);
    card.SetLocalScale(0.1f);
    PlayUiSound(AudioPlace::UI_Hero_Card_Appear);
    tween::Scale(card, kInRow, 0.3f).SetEase(Ease::InExpo);
    tween::Move(card, endPosition, 1).SetEase(Ease::OutBounce);
    co_await tween::Spin(card, kUp * 720.0f, kSpinTime).SetEase(Ease::InOutExpo);
}

Routine UIRewardItemTokens::AppearAnimation(Vec3 startPosition, Vec3 endPosition) {
    return SpinIn(Object(), startPosition, endPosition);
}
Routine UIRewardItemTokens::FlyInOfferAnimation(Vec3) { co_await NextTick(); }

// --- handing over

Vec3 UIIconRewardItem::CalculateRewardShowInitialPosition(Vec3 worldPosition) const {
    return args_.is3DCanvas ? UICamera::WorldToScreenPoint(worldPosition) : worldPosition;
}

Routine UIIconRewardItem::GiveRewardAnimation() {
    tween::Kill(&iconImage->Object());
    // Runs on CoroutineHost, so that the amount counts down to the end even if the screen stops its routines.
    Component& host = CoroutineHost::instance ? static_cast<Component&>(*CoroutineHost::instance) : *this;
    host.StartRoutine(AmountReduceAnimation(this, kReduceTime));
    const Vec3 from = CalculateRewardShowInitialPosition(iconImage->Object().Position());
    co_await RewardManager::ShowRewardItemRoutine(args_.item, from, GetRewardShowAnimation());
}

Routine UIIconRewardItem::AmountReduceAnimation(Ref<UIIconRewardItem> card, float seconds) {
    if (const float delay = card->GetAmountReduceAnimationDelay(); delay > 0) co_await Seconds(delay);
    if (!card) co_return;
    PlayUiSound(AudioPack::GetAudioForReward(card->args_.item.type));
    SceneObject& icon = card->iconImage->Object();
    if (card->shouldHideIconOnAmountReduce) {
        tween::Scale(icon, 0, seconds).SetEase(Ease::Linear);
    } else {
        icon.SetLocalScale(1.25f);
        tween::Scale(icon, 1, seconds).SetEase(Ease::OutBounce);
    }
    co_await CountDown(card->args_.item.amount, seconds, [card](int left) {
        if (card) card->ShowAmount(left);
    });
    if (card) co_await card->FadeOut();
}

Tween UIIconRewardItem::FadeOut() {
    Sequence fade(this);
    if (shouldHideIconOnAmountReduce) fade.Insert(0, tween::Fade(*iconImage, 0, kFadeTime));
    if (amountText) fade.Insert(0, tween::Fade(*amountText, 0, kFadeTime));
    for (const Ref<SceneObject>& part : fadeScaleParts) {
        const Vec3 scale = part->LocalScale();
        fade.Insert(0, tween::Scale(*part, 0, kFadeTime).OnComplete(part.Get(), [part, scale] {
            part->SetActive(false);
            part->SetLocalScale(scale);
        }));
    }
    return fade;
}

}  // namespace game
