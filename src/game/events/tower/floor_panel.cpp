#include "game/events/tower/floor_panel.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/text/localization_extentions.h"
#include "game/economy/assets_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/cards/card_controller.h"
#include "game/events/framework/event_settings.h"
#include "game/menu/main_menu.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"

namespace game::tower {
namespace {

constexpr float kPopScale = 0.3f, kPopTime = 0.4f;    // of the play button when a floor opens
constexpr float kLookTime = 1.5f;                     // seconds before the chest sets off
constexpr float kEffectTime = 2;                      // seconds the effect at the hero lives
constexpr float kBackInHub = 0.8f, kTagsTime = 0.9f;  // seconds
constexpr float kFadeTime = 0.3f;

CardController* CardsToPlay() {
    return CardControllerHub::instance ? CardControllerHub::instance->TryGet(UICellOverhead::EventType)
                                       : nullptr;
}
void SetActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(active);
}

}  // namespace

const ChestSettings& UICellOverhead::Chest() const {
    return GetEventSettings(EventType).ChestSettings().at(static_cast<size_t>(GetChestIndex(type_)));
}

// --- what it shows

void UICellOverhead::Build(GameModeType type) {
    type_ = type;
    gameModeTitle->text = LocalizationExtentions::Localized(type);
    levelCompleteReward_ = RewardGeneratorChooser::GenerateEventLevelCompleteReward(type);
    rewardsGroup->alpha = 1;
    rewardsGroup->Object().SetActive(static_cast<bool>(levelCompleteReward_));
    completeMark->SetActive(false);
    gameModeIcon->sprite = AssetsManager::GetSimplifiedGameModeIcon(type);
    RefreshRewardsUi(levelCompleteReward_);
}

void UICellOverhead::OnStarted() {
    SetActive(cardsEnabledGos, CardsToPlay() != nullptr);
    if (!CardsToPlay()) noCardsButton->Object().SetActive(false);
}

void UICellOverhead::OnFrame() {
    const CardController* cards = isLocked_ ? nullptr : CardsToPlay();
    if (!cards) return;
    SceneObject &play = playButton->Object(), &noCards = noCardsButton->Object();
    const bool canPlay = cards->CalculateCardAmount() >= 1;
    if (!(canPlay ? noCards : play).ActiveSelf()) return;
    play.SetActive(canPlay);
    noCards.SetActive(!canPlay);
}

void UICellOverhead::Show(bool withButtons) {
    canvas->SetActive(true);
    SetActive(toDisableLocked, !isLocked_);
    if (!withButtons && !isLocked_) {
        playButton->Object().SetActive(!isCompleted_);
        noCardsButton->Object().SetActive(false);
    }
    ShowMode((!isCompleted_ || needShowReward_) && (withButtons || isLocked_));
    RefreshRewardsUi(levelCompleteReward_);
}

void UICellOverhead::ShowWithAnimation() {
    Show(true);
    SceneObject& button = playButton->Object();
    const Vec3 size = button.LocalScale();
    button.SetLocalScale(size * kPopScale);
    tween::Scale(button, size, kPopTime).SetEase(Ease::OutCirc);
}

void UICellOverhead::ShowMode(bool shown) {
    gameModeTitle->Object().SetActive(shown);
    gameModeIcon->Object().SetActive(shown);
    for (const Ref<Image>& circle : circles) circle->Object().SetActive(shown);
}

void UICellOverhead::Hide() { canvas->SetActive(false); }

void UICellOverhead::SetCompleted(bool needShowReward) {
    playButton->Object().SetActive(false);
    noCardsButton->Object().SetActive(false);
    needShowReward_ = needShowReward;
    isCompleted_ = true;
    if (needShowReward) return;
    DisableUiCells();
    completeMark->SetActive(true);
}

void UICellOverhead::DisableUiCells() {
    for (SceneObject* cell : {&rewardsGroup->Object(), &playButton->Object(), completeMark.Get()})
        cell->SetActive(false);
    ShowMode(false);
}

void UICellOverhead::AddListeners(std::function<void()> clickedPlay, std::function<void()> clickedNoCards) {
    if (clickedPlay) playButton->Clicked.Add(this, std::move(clickedPlay));
    if (clickedNoCards) noCardsButton->Clicked.Add(this, std::move(clickedNoCards));
}

void UICellOverhead::SetInteractable(bool interactable) { playButton->SetInteractable(interactable); }

void UICellOverhead::RefreshRewardsUi(const RewardPtr& reward) {
    chestIcon->sprite = isLocked_ ? Chest().ChestIconLocked : Chest().ChestIconUnlocked;
    textToShade->color = isLocked_ ? shadedTextColor : kWhite;
    if (reward) RefreshTagsWidget(*reward);
}

void UICellOverhead::RefreshTagsWidget(const Reward& levelCompleteReward) {
    const auto tags = std::ranges::find(levelCompleteReward.items, RewardType::Tags, &RewardItem::type);
    const bool hasTags = tags != levelCompleteReward.items.end();
    tagsWidget->Object().SetActive(hasTags);
    if (hasTags) tagsWidget->SetDataOnly(*tags);
    tagsWidget->SetSprite(isLocked_ ? lockedTagsSprite : unlockedTagsSprite);
    for (const Ref<Image>& circle : circles)
        circle->color = isLocked_ ? shadedCircleColor : normalCircleColor;
}

void UICellOverhead::OnClickChest() {
    EventChestInfoPopupController::instance->ShowChestInfo(EventType, GetChestIndex(type_), 0);
}

// --- the reward of a floor that was won

void UICellOverhead::ShowRewardCollection(std::function<void()> onEnd) {
    if (ShouldShowRewardCollection()) {
        const auto [chestReward, bestPrizeParams] =
            RewardGeneratorChooser::GenerateEventChestReward(EventType, GetChestIndex(type_));
        RewardManager::ApplyFreeRewards({levelCompleteReward_});
        needShowReward_ = false;
        StartRoutine(RewardAnimation(chestReward, bestPrizeParams, std::move(onEnd)));
    } else if (!isLocked_) {
        DisableUiCells();
        completeMark->SetActive(true);
        if (onEnd) onEnd();
    }
}

Routine UICellOverhead::RewardAnimation(RewardPtr chestReward, BestPrizeParams bestPrizeParams,
                                        std::function<void()> onMainMenuOpened) {
    playButton->Object().SetActive(false);
    UIBlocker::Show();
    co_await Seconds(kLookTime);
    const Vec3 hero = HeroPlace();
    co_await MoveChestRoutine(hero + kUp * 2.0f);
    co_await PlayChestReceiveFxRoutine(hero);
    co_await ShowChestRewardRoutine(std::move(chestReward), std::move(bestPrizeParams));
    if (onMainMenuOpened) onMainMenuOpened();
    co_await AnimateTagsRewardRoutine();
    tween::Fade(*rewardsGroup, 0, kFadeTime);
    co_await Seconds(2 * kFadeTime);

    levelCompleteReward_ = nullptr;
    DisableUiCells();
    completeMark->SetActive(true);
    const Vec3 size = completeMark->LocalScale();
    completeMark->SetLocalScale(0);
    tween::Scale(*completeMark, size, 0.5f);
}

Routine UICellOverhead::MoveChestRoutine(Vec3 target) {
    SceneObject& chest = *chestParent;
    co_await tween::Scale(chest, tween::Axis::Y, 0.7f, 0.2f).SetEase(Ease::InQuad);
    const Vec3 start = chest.Position();
    tween::MoveAlong(chest, {start, (start + target) / 2.0f + kUp * 2.0f, target}, 0.6f)
        .SetEase(Ease::InQuad);
    tween::Fade(*chestIcon, 0, 0.1f).SetDelay(0.55f);
    Sequence size(&chest);
    size.Append(tween::Scale(chest, 1.5f, 0.3f).SetEase(Ease::InQuad));
    size.Append(tween::Scale(chest, 1, 0.3f));
    for (const Ref<Image>& bed : chestBed) tween::Fade(*bed, 0, kFadeTime);
    co_await Seconds(0.5f);
}

Routine UICellOverhead::PlayChestReceiveFxRoutine(Vec3 place) {
    SceneObject& effect = Instantiate(*chestReceiveFX);
    effect.SetPosition(place + effectShift);
    Destroy(effect, kEffectTime);
    AudioManager::PlayAtPosition(AudioPlace::UI_Mission_Clicked, place);
    co_await Seconds(0.5f);
}

Routine UICellOverhead::ShowChestRewardRoutine(RewardPtr chestReward, BestPrizeParams bestPrizeParams) {
    ChestViewController::instance->Model = {.Rewards = {std::move(chestReward)},
                                            .BestPrizeParams = std::move(bestPrizeParams),
                                            .Chest = Chest(),
                                            .EventType = EventType,
                                            .ChestIndex = GetChestIndex(type_)};
    UIBlocker::Hide();
    UISystem::BuildAndShow<UIChestScreen>();
    co_await Until([] { return UISystem::IsOpened<UIMainMenu>(); });
    co_await Seconds(kBackInHub);
}

Routine UICellOverhead::AnimateTagsRewardRoutine() {
    for (const RewardItem& item : levelCompleteReward_->items) {
        if (item.type != RewardType::Tags) continue;
        AudioManager::PlayAtPosition(AudioPlace::UI_Result_MoneyFall, Object().Position());
        EventAnimateReward(item, tagsWidget->GetIconPos());
        tagsWidget->Fade();
    }
    co_await Seconds(kTagsTime);
}

void UILockedLevelWidget::SetFogEnabled(bool isEnabled) {
    fog->SetActive(isEnabled && !isBoss_);
    bossFog->SetActive(isEnabled && isBoss_);
}

}  // namespace game::tower
