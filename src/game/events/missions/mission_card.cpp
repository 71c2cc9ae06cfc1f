#include "game/events/missions/mission_card.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/text/localization_extentions.h"
#include "game/core/text/localized_constants.h"
#include "game/widgets/button.h"

namespace game {
namespace {
constexpr float kShrinkTime = 0.3f, kLeaveScale = 0.3f, kSmallScale = 0.4f;
constexpr Color kShadowed = Color::Hex(0x46507C);  // tint of the hero's picture on a locked card
}  // namespace

// --- the cover

void UIMission::Cover::Appear() const {
    cover->SetActive(true);
    tween::Kill(image.Get());
    image->color = startColor;
    tween::ChangeColor(*image, secondColor, animTime).SetLoops(kEndless, Loop::BackAndForth);
}
void UIMission::Cover::Disappear() const {
    tween::Kill(image.Get());
    cover->SetActive(false);
}

void UIMission::ShowCover() {
    if (missionData_.BonusTokens > 0) {
        cover.Appear();
    } else {
        cover.Disappear();
    }
}

void UIMission::HideCover() {
    cover.Disappear();
    EventCoverClicked(*this);
    missionData_.BonusTokens = 0;
}

// --- what it says

void UIMission::Build(const MissionData& data) {
    missionData_ = data;
    modeImage->sprite = IconsDataPack::GetBannerGameModeSprite(data.MissionType);
    heroImage->sprite =
        IconsDataPack::GetSkinIcon(data.TargetHero, data.Difficulty == MissionDifficulty::Hard);
    SetLockedState(!data.IsAvailable);
    SetTexts();
}

void UIMission::SetLockedState(bool locked) {
    normalObjectsNode->SetActive(!locked);
    lockedObjectsNode->SetActive(locked);
    heroImage->color = locked ? kShadowed : kWhite;
    const Ground& look = locked ? lockedGround : openGround;
    ground->color = look.color;
    ground->style = look.style;
}

void UIMission::SetTexts() {
    modeText->text = LocalizationExtentions::Localized(missionData_.MissionType);
    lvlText->text = LocalizedConstants::Lvl.Value() + " " + std::to_string(missionData_.MinHeroLevel);
    levelBackGround->SetActive(missionData_.MinHeroLevel > 0);
}

void UIMission::SetInteractable(bool interactable) {
    button->SetInteractable(interactable);
    cover.button->SetInteractable(interactable);
}

// --- coming and going

void UIMission::Appear() {
    ShowCover();
    tween::Kill(&Object());
    Object().SetActive(true);
    Object().SetLocalScale(1);
    SetInteractable(true);
}

Routine UIMission::AppearRoutine() {
    ShowCover();
    SceneObject& card = Object();
    tween::Kill(&card);
    card.SetActive(true);
    card.SetLocalScale(kSmallScale);
    SetInteractable(false);
    co_await tween::Scale(card, 1, appearanceTime).SetEase(Ease::OutBack);
    SetInteractable(true);
}

void UIMission::DisappearAnimation() {
    SceneObject& card = Object();
    SetInteractable(false);
    tween::Kill(&card);
    tween::Scale(card, kLeaveScale, kShrinkTime).SetEase(Ease::InBack).OnComplete(this, [this] { Hide(); });
}

void UIMission::Hide() { Object().SetActive(false); }

}  // namespace game
