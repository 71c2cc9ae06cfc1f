#include "game/events/tower/tower_builder.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/core/save/states_events.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_floor.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"

namespace game::tower {

Builder::Builder(const TowerPack& towerPack, const std::vector<GameModePrefabData>& prefabs,
                 SceneObject& levelsParent, std::vector<Vec3> levelPoints,
                 const Template& lockedLevelWidgetPrefab)
    : towerPack_(towerPack),
      levelsParent_(levelsParent),
      levelPoints_(std::move(levelPoints)),
      lockedLevelWidgetPrefab_(lockedLevelWidgetPrefab) {
    for (const GameModePrefabData& floor : prefabs)
        if (!prefabs_.emplace(floor.Type, floor.Prefab).second) throw Error("two floors for one game mode");
}

// --- building the tower

void Builder::Build() {
    const int last = LevelCount() - 1;
    if (last < 0) throw Error("a tower without floors");
    for (int level = 0; level < last; ++level)
        cells_.push_back(&InstantiateCell(towerPack_.GetLevelGameMode(level), level));
    cells_.push_back(&InstantiateCell(GameModeType::EventBoss, last));
    for (int level = 0; level <= last; ++level) {
        SceneObject& fog = Instantiate(lockedLevelWidgetPrefab_, &levelsParent_);
        fog.SetPosition(levelPoints_[static_cast<size_t>(level)]);
        lockedLevelWidgets_.push_back(fog.GetComponent<UILockedLevelWidget>());
        lockedLevelWidgets_.back()->SetIsBoss(towerPack_.GetLevelGameMode(level) == GameModeType::EventBoss);
        lockedLevelWidgets_.back()->SetFogEnabled(false);
    }
    for (Cell* cell : cells_) cell->Overhead().Hide();
}

Cell& Builder::InstantiateCell(GameModeType gameMode, int levelIndex) {
    SceneObject& object = Instantiate(*prefabs_.at(gameMode), &levelsParent_);
    object.SetPosition(levelPoints_[static_cast<size_t>(levelIndex)]);
    Cell& cell = *object.GetComponent<Cell>();
    cell.Overhead().Build(gameMode);
    return cell;
}

Cell& Builder::GetCell(int levelIndex) const {
    return levelIndex < LevelCount() ? *cells_.at(static_cast<size_t>(levelIndex)) : *cells_.back();
}
UILockedLevelWidget& Builder::FogOf(int levelIndex) const {
    return *lockedLevelWidgets_.at(static_cast<size_t>(std::clamp(levelIndex, 0, LevelCount() - 1)));
}

// --- a floor

void Builder::SetCanvasEnabled(int levelIndex, bool isEnabled) {
    UICellOverhead& overhead = GetCell(levelIndex).Overhead();
    if (isEnabled) {
        overhead.Show(true);
    } else {
        overhead.Hide();
    }
}
void Builder::EnableCanvasWithAnimation(int levelIndex) {
    GetCell(levelIndex).Overhead().ShowWithAnimation();
}
void Builder::SetInteractable(int levelIndex, bool interactable) {
    GetCell(levelIndex).Overhead().SetInteractable(interactable);
}
void Builder::AddButtonListeners(int levelIndex, std::function<void()> clickedPlay,
                                 std::function<void()> clickedNoCards) {
    GetCell(levelIndex).Overhead().AddListeners(std::move(clickedPlay), std::move(clickedNoCards));
}
void Builder::SetUnlockedLevel(int levelIndex) {
    DisableFog(levelIndex);
    GetCell(levelIndex).Overhead().SetLocked(false);
}
void Builder::DisableFog(int levelIndex) { FogOf(levelIndex).SetFogEnabled(false); }
void Builder::AnimateSilhouetteToWhite(int levelIndex) { GetCell(levelIndex).AnimateSilhouetteToWhite(); }
void Builder::AnimateSilhouetteToDark(int levelIndex) { GetCell(levelIndex).AnimateSilhouetteToDark(); }
void Builder::AnimateWallsToDark(int levelIndex) { GetCell(levelIndex).AnimateWallToDark(); }
void Builder::SetWallChosen(int levelIndex) { GetCell(levelIndex).SetWallChosen(); }
void Builder::AnimateWallToChosen(int levelIndex) { GetCell(levelIndex).AnimateWallToChosen(); }

// --- the tower

void Builder::InitFog(int from) {
    for (int level = from; level < LevelCount(); ++level) FogOf(level).SetFogEnabled(true);
}
void Builder::InitSilhouettes(int from) {
    for (int level = from; level < LevelCount(); ++level) GetCell(level).SetDarkSilhouette();
}

void Builder::InitCompleted(int levelIndex) {
    const int boss = LevelCount() - 1;
    for (int level = 0; level <= boss; ++level) {
        Cell& cell = GetCell(level);
        cell.Overhead().SetLocked(true);
        if (level == boss && levelIndex > boss) {
            // The tower is won. TowerController shows the boss's sign if its reward is still due.
            cell.SetCompleted(true);
            continue;
        }
        if (level < std::min(levelIndex, boss)) {
            cell.SetCompleted(NeedShowRewardAnimation(level));
        } else {
            cell.SetUncompleted();
        }
        cell.Overhead().Show(true);
    }
}

bool Builder::NeedShowRewardAnimation(int levelIndex) const {
    return TeslaFlowState::instance->NeedGiveReward.Value() &&
           TeslaEventFlow::instance->LevelIndex() == levelIndex + 1;
}

void Builder::DisableFogAll() {
    for (UILockedLevelWidget* widget : lockedLevelWidgets_) widget->SetFogEnabled(false);
}
void Builder::EnableFogAll() {
    for (UILockedLevelWidget* widget : lockedLevelWidgets_) widget->SetFogEnabled(true);
}

void Builder::ShowAllCells() {
    for (Cell* cell : cells_) {
        cell->SetWhiteSilhouette();
        cell->Overhead().SetLocked(false);
        cell->Overhead().Show(false);
    }
}
void Builder::AnimateHidingAllCells() {
    for (Cell* cell : cells_) {
        cell->AnimateSilhouetteToDark();
        cell->Overhead().SetLocked(true);
        cell->Overhead().Show(true);
    }
}

void Builder::AnimateReward(const std::function<void()>& onEnd) {
    for (Cell* cell : cells_) {
        UICellOverhead& overhead = cell->Overhead();
        overhead.ShowRewardCollection(overhead.ShouldShowRewardCollection() ? onEnd : nullptr);
    }
}

}  // namespace game::tower
