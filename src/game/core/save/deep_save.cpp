#include "game/core/save/deep_save.h"

#include "game/core/features/live_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {
namespace {

// The tower's hub and its levels share one run.
LevelFlowType RunOf(LevelFlowType flow) {
    return flow == LevelFlowType::EventTower ? LevelFlowType::EventTesla : flow;
}

// A mission has a hero of its own, so the selected one is remembered until the player leaves the mission.
void RememberHero() {
    MissionFlowState::instance->FormerHero.SetValue(HeroManagerState::instance->SelectedHero.Value());
}
void BringHeroBack() {
    PrefsWrapperString& former = MissionFlowState::instance->FormerHero;
    if (!former.Value().empty()) HeroManagerState::instance->SelectedHero.SetValue(former.Value());
    former.SetValue("");
}

}  // namespace

// Every change goes through the core loop, so that no run ends up in the stash of another.
void ChangeFlow(LevelFlowType to) {
    const LevelFlowType left = RunOf(CurrentFlow()), entered = RunOf(to);
    if (left == LevelFlowType::EventTesla && entered != left) LiveEvents::EventTowerExiting();
    LevelManagerState::instance->SetCurrentLevelFlowType(to);
    if (left == entered) return;
    if (left == LevelFlowType::Missions) BringHeroBack();
    if (left != LevelFlowType::Core) {
        StateDeepSave::Save(left);
        StateDeepSave::Load(LevelFlowType::Core);
    }
    if (entered != LevelFlowType::Core) {
        StateDeepSave::Save(LevelFlowType::Core);
        StateDeepSave::Load(entered);
    }
    if (entered == LevelFlowType::Missions) RememberHero();
}

}  // namespace game
