#include "game/level/flow/hostages_mode.h"

#include "engine/scene/world.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/core/text/localized_constants.h"
#include "game/level/flow/contract_rewards.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level_content/hostages/hostage_spawner.h"
#include "game/level_content/hostages/hostages_saved.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/goal_counter.h"

namespace game {
namespace {
// The camera's when all hostages are dead: factor on its usual distance, and fraction of the remaining zoom
// made each tick.
constexpr float kLostDistance = 0.7f, kLostSpeed = 0.03f;
constexpr float kLostSmoothness = 15;  // times the camera's ordinary lag

// Whether the previous level, shops aside, was one with hostages, who may have followed the hero.
bool ComesFromHostages() {
    const LevelManager& levels = *LevelManager::instance;
    int last = levels.CurrentLevelIndex() - 1;
    while (last >= 0 && IsShop(levels.GetLevelGameMode(last))) --last;
    if (last < 0) return false;
    const GameModeType mode = levels.GetLevelGameMode(last);
    return (mode == GameModeType::Default ? levels.GetDefaultGameMode() : mode) == GameModeType::Hostages;
}
}  // namespace

void GameModeHostages::Init() {
    GameModeDefaultAbstract::Init();
    gameFailed_ = false;
    queue_.clear();
    hostages_.clear();
    if (!ComesFromHostages()) HostagesSaveLoadFunctions::SaveState({});
    TakeAlongFromLastLevel();
    for (HostageAI* hostage : World::Current().FindAll<HostageAI>()) {
        hostages_.push_back(hostage);
        hostage->EventTake.Add<&GameModeHostages::OnHostageTake>(this);
        hostage->EventDeath().Add<&GameModeHostages::OnHostageDeath>(this);
    }
    if (UIGoalCounter* counter = Counter()) counter->Init();
    UpdateAmount();
    UpdateCounter();
    EventStartGameplay.Add<&GameModeHostages::ShowCounter>(this);
    LevelFlowController::EventGameplayEnded.Add<&GameModeHostages::SaveQueue>(this);
}

void GameModeHostages::DeInit() {
    GameModeDefaultAbstract::DeInit();
    EventStartGameplay.Remove<&GameModeHostages::ShowCounter>(this);
    LevelFlowController::EventGameplayEnded.Remove<&GameModeHostages::SaveQueue>(this);
}

void GameModeHostages::TakeAlongFromLastLevel() {
    HostageElevatorSpawner* spawner = HostageElevatorSpawner::instance.Get();
    if (!spawner) return;
    const std::vector<HostageAI*> carried =
        spawner->SpawnHostages(HostagesSaveLoadFunctions::GetHostagesAmount());
    HostagesSaveLoadFunctions::LoadSexes(carried);
    queue_.assign(carried.begin(), carried.end());
}

void GameModeHostages::UpdateAmount() {
    amountTaken_ = amountHostagesOnLevel_ = 0;
    for (const Ref<HostageAI>& hostage : hostages_)
        if (hostage && !hostage->Died()) ++(hostage->Freed() ? amountTaken_ : amountHostagesOnLevel_);
    LevelEndNode* exit = LevelEndNode::instance.Get();
    if (!exit) return;
    if (amountTaken_ > 0 || LevelManager::instance->IsLastLevel()) {
        exit->RemoveRestriction(*GameModeController::instance);
    } else {
        exit->AddRestriction(*GameModeController::instance, LocalizedConstants::HostagesError);
    }
}

void GameModeHostages::UpdateCounter() {
    UIGoalCounter* counter = Counter();
    if (!counter) return;
    if (amountHostagesOnLevel_ > 0) {
        counter->SetCounterText(std::to_string(amountHostagesOnLevel_));
    } else {
        counter->TickAppears();
    }
}

void GameModeHostages::OnHostageTake(ITarget& unit) {
    auto& hostage = dynamic_cast<HostageAI&>(unit);
    hostage.SetIndex(static_cast<int>(queue_.size()));
    queue_.push_back(&hostage);
    UpdateAmount();
    UpdateCounter();
    if (UIGoalCounter* counter = Counter()) counter->StartTextAnim();
}

void GameModeHostages::OnHostageDeath(Component*, IHittable* unit, float, Vec3) {
    auto* hostage = dynamic_cast<HostageAI*>(unit);
    std::erase_if(queue_, [=](const Ref<HostageAI>& member) { return !member || member == hostage; });
    for (size_t i = 0; i < queue_.size(); ++i) queue_[i]->SetIndex(static_cast<int>(i));
    const int toFind = amountHostagesOnLevel_;
    UpdateAmount();
    if (hostage && amountTaken_ + amountHostagesOnLevel_ == 0) return Lose(*hostage);
    if (amountHostagesOnLevel_ != toFind) UpdateCounter();
}

void GameModeHostages::Lose(HostageAI& last) {
    if (CameraController2* camera = CameraController2::instance.Get()) {
        camera->ChangeCamDistance(kLostDistance, kLostSpeed);
        camera->Target = &last.HitBone();
        camera->smoothSpeed *= kLostSmoothness;
    }
    if (UIGoalCounter* counter = Counter()) {
        counter->StopBlinking();
        counter->SkullAppears();
    }
    gameFailed_ = true;
    EventFailLevel();
    if (Character::instance) Character::instance->Stop();
}

void GameModeHostages::SaveQueue() {
    std::vector<HostageAI*> alive;
    for (const Ref<HostageAI>& hostage : queue_)
        if (hostage && !hostage->Died()) alive.push_back(hostage.Get());
    HostagesSaveLoadFunctions::SaveState(alive);
}

void GameModeHostages::OnElevatorPlayerEntered() {
    if (gameFailed_) return EventEndGameplay();
    GameModeDefaultAbstract::OnElevatorPlayerEntered();
    if (LevelManager::instance->IsLastLevel()) BookRewards();
}

// Grants the rewards only once. WinLevel calls this too, since a level can be won without its exit.
void GameModeHostages::BookRewards() {
    if (!std::exchange(areRewardsBooked_, true)) BookContractRewards();
}

void GameModeHostages::WinLevel() {
    if (LevelManager::instance->IsLastLevel()) {
        BookRewards();
        if (UIGoalCounter* counter = Counter()) counter->Fade();
        return ShowContractRewards([] { EventCompleteLevel(); });
    }
    UpdateAmount();
    SaveQueue();
    EventCompleteLevel();
}

}  // namespace game
