#include "game/road/progression/level_manager.h"

#include <map>

#include "engine/scene/world.h"
#include "game/base/game_update_service.h"
#include "game/core/boot/boot_game.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/states_flow.h"
#include "game/economy/assets_manager.h"
#include "game/economy/reward_adder.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/mission_flow.h"

namespace game {

void LevelManager::Init(const CoreLoopPack& coreLoopPack) {
    CoreLoopFlow::SetPack(coreLoopPack);
    SetSideFlow(LevelFlowType::Missions,
                {[]() -> ILevelPackFlow* { return MissionFlow::instance.Get(); }, &MissionFlow::GameStart});
    LevelManagerState::instance->LeaveInterruptedLevel();
}

namespace {
std::map<LevelFlowType, LevelManager::SideFlow>& SideFlows() {
    static std::map<LevelFlowType, LevelManager::SideFlow> flows;
    return flows;
}
}  // namespace

void LevelManager::SetSideFlow(LevelFlowType type, SideFlow flow) { SideFlows()[type] = flow; }

void LevelManager::GameStart() {
    const SideFlow side = SideFlows()[CurrentFlow()];
    if (side.start && side.start()) return;
    ChangeFlow(LevelFlowType::Core);
    CoreLoopFlow::GameStart();
}

ILevelPackFlow& LevelManager::GetFlowByLevelFlowType(LevelFlowType type) {
    const SideFlow side = SideFlows()[type];
    ILevelPackFlow* found = side.find ? side.find() : nullptr;
    return found ? *found : *CoreLoopFlow::instance;
}

void LevelManager::OnEnabled() {
    SingletonMono::OnEnabled();
    LevelProgress::current = this;
}

void LevelManager::OnDisabled() {
    if (LevelProgress::current == this) LevelProgress::current = nullptr;
    Gameplay::harm = 1;
}

void LevelManager::OnStarted() {
    Gameplay::enemyDamage = GetEnemyDamage();
    Gameplay::harm = LevelPackFlow().Harm();
    // Levels may have changed with the new version: a pack that was begun starts afresh, once.
    using enum GameUpdateService::GameService;
    if (!GameUpdateService::IsServiceNeedUpdate(LevelManager)) return;
    if (CurrentLevelIndex() > 0) ReloadPack();
    GameUpdateService::CommitUpdate(LevelManager);
}

float LevelManager::GetEnemyDamage() const { return AssetsManager::GetEnemyDamage(CurrentPackIndex()); }

ILevelPackFlow& LevelManager::LevelPackFlow() const {
    if (!levelPackFlow_) levelPackFlow_ = &GetFlowByLevelFlowType(CurrentFlow());
    return *levelPackFlow_;
}

void LevelManager::InitLoopManager() { levelPackFlow_ = nullptr; }

int LevelManager::GetLevelLinearIndex() const {
    int index = CurrentLevelIndex();
    for (int pack = 0; pack < CurrentPackIndex(); ++pack) index += LevelPackFlow().GetLevelCount(pack);
    return index;
}

std::vector<GameModeType> LevelManager::GetPackGameModeTypes() const {
    std::vector<GameModeType> modes;
    for (int level = 0; level < GetLevelsCount(); ++level) modes.push_back(GetLevelGameMode(level));
    return modes;
}

GameModeType LevelManager::GetActiveModeType() const { return Gameplay::mode; }
int LevelManager::GetCollected(RewardType type) const { return RewardAdder::instance->GetCollected(type); }
int LevelManager::GetContractReward(int contractNumber) const {
    return AssetsManager::GetContractsReward(contractNumber);
}

void LevelManager::LoadNextLevel() {
    LevelPackFlow().NextLevel();
    LoadLevel();
}

void LevelManager::SkipLevel() {
    LevelPackFlow().SaveData();
    LoadLevel();
}

void LevelManager::ReloadPack() {
    ILevelPackFlow& flow = LevelPackFlow();
    flow.LoadSavedData();
    flow.ResetCurrentLevel();
    flow.SaveData();
    PlayerInventory::ClearPrefs();
    LoadLevel();
}

void LevelManager::GoTo(void (ILevelPackFlow::*step)()) {
    (LevelPackFlow().*step)();
    LevelPackFlow().SaveData();
    LoadLevel();
}

void LevelManager::DebugNextLevel() { GoTo(&ILevelPackFlow::NextLevel); }
void LevelManager::DebugPreviousLevel() { GoTo(&ILevelPackFlow::DebugPreviousLevel); }
void LevelManager::DebugNextContract() { GoTo(&ILevelPackFlow::DebugNextPack); }
void LevelManager::DebugPreviousContract() { GoTo(&ILevelPackFlow::DebugPreviousPack); }
void LevelManager::DebugNextLastLevel() { GoTo(&ILevelPackFlow::DebugLastLevel); }

void LevelManager::ResetGame() {
    GameStateManager::instance->Reset();
    World::Current().LoadScene(kGameLoading);
}

}  // namespace game
