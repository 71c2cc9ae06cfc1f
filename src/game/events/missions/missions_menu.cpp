#include "game/events/missions/missions_menu.h"

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/routines.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_manager.h"
#include "game/menu/feature_buttons.h"
#include "game/road/progression/mission_flow.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/button.h"
#include "game/widgets/currency_animations.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/time_format.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kTitleTime = 0.3f, kNextCard = 0.1f, kLeaveTime = 0.5f;  // seconds
constexpr float kCompletedTime = 2.7f;  // seconds for which a completed mission is shown
size_t SlotOf(MissionDifficulty difficulty) { return static_cast<size_t>(difficulty) / 10 - 1; }
}  // namespace

// --- the time left

void UIMissionMenuTimer::Appear() {
    if (Object().ActiveSelf()) return;
    Object().SetActive(true);
    Object().SetLocalScale(1);
    StartRoutine(Tick());
}

void UIMissionMenuTimer::AppearAnimation() {
    Appear();
    Object().SetLocalScale(0);
    tween::Scale(Object(), 1, kTitleTime).SetEase(Ease::OutBounce);
}

void UIMissionMenuTimer::Hide() { Object().SetActive(false); }

Routine UIMissionMenuTimer::Tick() {
    while (true) {
        timerText->text = ClockText(MissionsManager::GetResetTime());
        if (MissionFlow::IsAtMissions()) co_return;
        co_await RealSeconds(0.2f);
    }
}

// --- the window

void UIMissionsMenu::Init() {
    Hiding.Add(this, [] { Missions::EventMenuHiding(); });
    Hidden.Add(this, [] { Missions::EventMenuHidden(); });
    backButton->Clicked.Add<&UIMissionsMenu::OnBackButtonClick>(this);
    for (const auto& [difficulty, popup] : missionPopupsByDifficulty) popup->Object().SetActive(false);
}

void UIMissionsMenu::OnEnabled() {
    Listen<&UIMissionsMenu::OnMissionsResetingUpdated>(Missions::EventMissionsReseting);
    Listen<&UIMissionsMenu::OnMissionClicked>(UIMission::EventChosen);
    Listen<&UIMissionsMenu::AddTokensForCoverClick>(UIMission::EventCoverClicked);
    Listen<&UIMissionsMenu::OnMissionChosen>(UIMissionPopup::EventPlayClicked);
    Listen<&UIMissionsMenu::OnReturnToMissions>(UIMissionPopup::EventCanceled);
    timer->Hide();
    titleTransform->SetActive(false);
}

void UIMissionsMenu::Build() {
    MissionsManager::SaveMissionViewedStatus(true);
    const MissionLoader::MissionSlots missions = MissionLoader::LoadFromPrefs();
    bool isEmpty = true;
    for (size_t slot = 0; slot < missions.size(); ++slot) {
        if (UIMission* old = currentMissions_[slot].Get()) World::Current().Destroy(old->Object());
        currentMissions_[slot] = nullptr;
        if (!missions[slot]) continue;
        isEmpty = false;
        const auto card = std::ranges::find(missionPrefabsByDifficulty, missions[slot]->Difficulty,
                                            &UIMissionWithDifficulty::Difficulty);
        if (card == missionPrefabsByDifficulty.end()) throw Error("NO MISSION FOR THIS DIFFICULTY");
        SceneObject& made = Instantiate(*card->MissionPrefab, &missionsTransforms[slot]->Object());
        UIMission& mission = *made.GetComponent<UIMission>();
        mission.Build(*missions[slot]);
        mission.Hide();
        currentMissions_[slot] = &mission;
    }
    noMissionsText->SetActive(isEmpty);
}

UIWindow::Parameters UIMissionsMenu::GetParameters() {
    Parameters parameters = WithoutLevel();
    parameters.UILightEnabled = true;
    return parameters;
}

Routine UIMissionsMenu::ShowAnimation() {
    UIBlocker::Hide();
    Object().SetActive(true);
    backButton->Object().SetActive(true);
    RefreshMissions();
    co_await NextTick();
}

Routine UIMissionsMenu::HideAnimation() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    Object().SetActive(false);
    co_await NextTick();
}

void UIMissionsMenu::OnBackButtonClick() { UISystem::HideWindowAndShowPreviousWindow<UIMissionsMenu>(); }

// --- the missions appear

void UIMissionsMenu::RefreshMissions() {
    if (currentMissionData_) return;
    Build();
    StopAllRoutines();
    if (isNewMissions_) {
        StartRoutine(AppearMissionsRoutine());
    } else {
        AppearMissions();
    }
}

void UIMissionsMenu::AppearMissions() {
    titleTransform->SetActive(true);
    if (!MissionFlow::IsAtMissions()) timer->Appear();
    for (const Ref<UIMission>& mission : currentMissions_)
        if (mission) mission->Appear();
    // After the loop above, which makes the cards tappable: while a completed one leaves, none can be chosen.
    for (size_t slot = 0; slot < currentMissions_.size(); ++slot)
        if (currentMissions_[slot] && currentMissions_[slot]->GetMissionData().IsCompleted)
            StartRoutine(HideMission(slot));
}

Routine UIMissionsMenu::AppearMissionsRoutine() {
    if (!titleTransform->ActiveSelf()) {
        co_await Seconds(kNextCard);
        titleTransform->SetActive(true);
        titleTransform->SetLocalScale(0);
        tween::Scale(*titleTransform, 1, kTitleTime).SetEase(Ease::OutBounce);
    }
    co_await Seconds(2 * kNextCard);
    for (const Ref<UIMission>& mission : currentMissions_) {
        if (!mission) continue;
        mission->Object().SetActive(true);
        mission->StartRoutine(mission->AppearRoutine());
        co_await Seconds(kNextCard);
    }
    co_await Seconds(kNextCard);
    timer->AppearAnimation();
    isNewMissions_ = false;
}

// Lets the card of a completed mission leave. Taps are off, since the mission's mode ends the level next.
Routine UIMissionsMenu::HideMission(size_t slot) {
    backButton->Object().SetActive(false);
    SetMissionsInteractable(false);
    co_await Seconds(kLeaveTime);
    SceneObject& card = currentMissions_[slot]->Object();
    co_await tween::Scale(card, 0.3f, kLeaveTime).SetEase(Ease::InBack);
    World::Current().Destroy(card);
    currentMissions_[slot] = nullptr;
}

void UIMissionsMenu::SetMissionsInteractable(bool interactable) {
    for (const Ref<UIMission>& mission : currentMissions_)
        if (mission) mission->SetInteractable(interactable);
}

// --- new missions while the window is open

void UIMissionsMenu::OnMissionsResetingUpdated() {
    if (MissionFlow::IsAtMissions()) return;
    // The player has just chosen a mission: he plays it, and the new ones come after it.
    if (isStarting_) return OnScreenCovered();
    isNewMissions_ = true;
    if (currentMissionData_) {
        GetPopup(currentMissionData_->Difficulty).Disappear();
    } else {
        StartRoutine(HideAndRefresh());
    }
}

Routine UIMissionsMenu::HideAndRefresh() {
    for (const Ref<UIMission>& mission : currentMissions_)
        if (mission && mission->Object().ActiveSelf()) mission->DisappearAnimation();
    co_await Seconds(kLeaveTime);
    RefreshMissions();
}

// --- what the player does

void UIMissionsMenu::AddTokensForCoverClick(UIMission& mission) {
    PlayUiSound(AudioPlace::UI_Mission_Clicked);
    EventMissionDiscovered(mission.GetMissionData());
    // Makes the reward and grants it, which saves the tokens together with the removed cover.
    const RewardPtr reward = RewardGeneratorChooser::GenerateNewMissionReward();
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
        reward->items.front(), mission.Object().Position(), CurrencyAnimations::Circle));
}

UIMissionPopup& UIMissionsMenu::GetPopup(MissionDifficulty difficulty) const {
    for (const auto& [ofDifficulty, popup] : missionPopupsByDifficulty)
        if (ofDifficulty == difficulty) return *popup;
    throw Error("NO MISSION FOR THIS DIFFICULTY");
}

void UIMissionsMenu::OnMissionClicked(UIMission& mission) {
    PlayUiSound(AudioPlace::UI_Button_Click);
    const MissionData& data = mission.GetMissionData();
    if (!data.IsAvailable)
        return popUpNotificator->ShowMessage(mission.Object().Position(),
                                             LocalizedConstants::MissionNotAvailable);
    StopAllRoutines();
    popUpNotificator->HideMessages();
    currentMissionData_ = data;
    const auto promised =
        RewardGeneratorChooser::GenerateMissionsReward(static_cast<int>(SlotOf(data.Difficulty)));
    UIMissionPopup& popup = GetPopup(data.Difficulty);
    popup.Build(*promised.reward, promised.bestPrizeParams, data.MissionType);
    popup.Appear();
    for (const Ref<UIMission>& card : currentMissions_)
        if (card) card->Hide();
    timer->Hide();
    titleTransform->SetActive(false);
    backButton->Object().SetActive(false);
}

void UIMissionsMenu::OnReturnToMissions() {
    currentMissionData_.reset();
    backButton->Object().SetActive(true);
    RefreshMissions();
}

void UIMissionsMenu::OnMissionChosen() {
    isStarting_ = true;
    UITransition* transition = UIConnector::GetTransition();
    if (!transition) return OnScreenCovered();
    transition->EventInEnd.AddOnce<&UIMissionsMenu::OnScreenCovered>(this);
    transition->In();
}

void UIMissionsMenu::OnScreenCovered() {
    if (std::exchange(isStarting_, false)) EventMissionChosen(*currentMissionData_);
}

// --- the controller

void MissionsMenuController::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&MissionsMenuController::OpenMissionsMenu>(UIMissionsButton::EventClicked);
    Listen<&MissionsManager::EnterMission>(UIMissionsMenu::EventMissionChosen);
    Listen<&MissionsManager::SetMissionDiscovered>(UIMissionsMenu::EventMissionDiscovered);
}

void MissionsMenuController::OpenMissionsMenu() {
    UISystem::BuildAndShow<UIMissionsMenu>();
    MissionsManager::ClearCompleted();
}

void MissionsMenuController::OpenMissionsMenuWithAnimations() {
    UISystem::Get<UIMissionsMenu>().ResetMissionState();
    OpenMissionsMenu();
}

void MissionsMenuController::ShowCompletedMission(std::function<void()> onSeen) {
    OpenMissionsMenuStraight();
    SingletonTimer::AddTimer(kCompletedTime, std::move(onSeen));
}

}  // namespace game
