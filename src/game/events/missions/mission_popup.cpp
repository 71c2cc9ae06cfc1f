#include "game/events/missions/mission_popup.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localization_extentions.h"
#include "game/economy/prizes/best_prize.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/hero_reward_items.h"
#include "game/widgets/button.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kSmall = 0.7f, kGone = 0.5f;                        // scales
constexpr float kFade = 0.3f, kNextItem = 0.2f, kCloseTime = 0.3f;  // seconds
constexpr float kItemScale = 0.7f;
}  // namespace

Routine UIMissionCase::PlayRoutine() {
    chest->ResetState();
    chest->Show();
    co_await chest->AppearRoutine();
    co_await chest->OpenRoutine();
    OnCaseAppeared();
}

// --- contents

void UIMissionPopup::Build(const Reward& reward, const BestPrizeParams& params, GameModeType type) {
    modeTitle->text = LocalizationExtentions::Localized(type);
    const Vec2 range = fakeChanceRange;
    const int percents = static_cast<int>(Clamp01(params.modeValue) * (range.y - range.x) + range.x);
    for (const RewardItem& item : reward.items) AddReward(item, percents);
    const bool hasHero = RewardExtensions::GetItemOfType(reward, RewardType::Hero) != nullptr;
    if (params.possibleHero != kNoHero && !hasHero)
        AddReward({RewardType::Hero, 1, params.possibleHero}, percents);
    startPosition_ = popupTransform->AnchoredPosition();
}

void UIMissionPopup::AddReward(const RewardItem& item, int cardPercents) {
    UIRewardItemBase& card =
        rewardItemBuilder.Build(rewardParentTransform->Object(), item, true, false, rewardItemBG);
    if (auto* hero = dynamic_cast<UIHeroRewardItem*>(&card)) {
        hero->UpdatePercentage(cardPercents);
        if (hero->percentsText) hero->percentsText->text += "%";
    }
    card.Object().SetLocalScale(0);
    rewardItems_.push_back(&card.Object());
}

void UIMissionPopup::SetInteractable(bool interactable) {
    startButton->SetInteractable(interactable);
    cancelButton->SetInteractable(interactable);
}

// --- coming and going

void UIMissionPopup::Appear() {
    Object().SetActive(true);
    if (!isCaseAppeared_) {
        missionCase->EventCaseAppeared.AddOnce<&UIMissionPopup::OnCaseAppeared>(this);
        missionCase->Play();
    }
    StartRoutine(AppearRoutine());
}

Routine UIMissionPopup::AppearRoutine() {
    SceneObject& popup = popupTransform->Object();
    rewardCanvasGroup->alpha = 0;
    SetInteractable(false);
    popupTransform->SetAnchoredPosition(startPosition_ - Vec2(0, startYOffset));
    tween::MoveAnchored(*popupTransform, startPosition_, appearTime);
    popup.SetLocalScale(kSmall);
    tween::Scale(popup, 1, appearTime).SetEase(Ease::OutBack).OnComplete(this, [this] {
        SetInteractable(true);
    });
    co_await Until([this] { return isCaseAppeared_; });
    co_await tween::Fade(*rewardCanvasGroup, 1, kFade);
    for (const Ref<SceneObject>& item : rewardItems_) {
        if (item) tween::Scale(*item, kItemScale, kFade).SetEase(Ease::InOutBounce);
        co_await Seconds(kNextItem);
    }
}

void UIMissionPopup::Disappear() {
    for (const Ref<SceneObject>& item : std::exchange(rewardItems_, {}))
        if (item) Destroy(*item);
    StopAllRoutines();
    SetInteractable(false);
    SceneObject& popup = popupTransform->Object();
    tween::Kill(&popup);
    tween::Kill(popupTransform.Get());
    tween::Scale(popup, kGone, kCloseTime).SetEase(Ease::InBack).OnComplete(this, [this] {
        Object().SetActive(false);
        popupTransform->Object().SetLocalScale(1);
        popupTransform->SetAnchoredPosition(startPosition_);
        EventCanceled();
    });
}

void UIMissionPopup::OnStartClicked() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    SetInteractable(false);
    EventPlayClicked();
}
void UIMissionPopup::OnBackClicked() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    Disappear();
}

}  // namespace game
