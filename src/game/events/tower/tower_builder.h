#pragma once
#include <functional>
#include <map>
#include <vector>

#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
class SceneObject;
struct Template;
}  // namespace engine

namespace game {
struct TowerPack;
}

namespace game::tower {

class Cell;
class UILockedLevelWidget;

// Builds a tower, floor upon floor, and changes its floors, which are numbered from 0. The last floor is the
// boss's; every higher number means it, too.
class Builder {
public:
    struct GameModePrefabData {
        GameModeType Type;
        const Template* Prefab;  // with a Cell at its root
    };

    Builder(const TowerPack& towerPack, const std::vector<GameModePrefabData>& prefabs,
            SceneObject& levelsParent, std::vector<Vec3> levelPoints,
            const Template& lockedLevelWidgetPrefab);

    void Build();
    int LevelCount() const { return static_cast<int>(levelPoints_.size()); }
    Cell& GetCell(int levelIndex) const;

    // --- a floor
    void SetCanvasEnabled(int levelIndex, bool isEnabled);
    void EnableCanvasWithAnimation(int levelIndex);
    void SetInteractable(int levelIndex, bool interactable);
    void AddButtonListeners(int levelIndex, std::function<void()> clickedPlay,
                            std::function<void()> clickedNoCards);
    void SetUnlockedLevel(int levelIndex);
    void DisableFog(int levelIndex);
    void AnimateSilhouetteToWhite(int levelIndex);
    void AnimateSilhouetteToDark(int levelIndex);
    void AnimateWallsToDark(int levelIndex);
    void SetWallChosen(int levelIndex);
    void AnimateWallToChosen(int levelIndex);

    // --- the tower
    void InitFog(int from);
    void InitSilhouettes(int from);
    void InitCompleted(int levelIndex);  // `levelIndex` is the number of won floors
    bool NeedShowRewardAnimation(int levelIndex) const;
    void DisableFogAll();
    void EnableFogAll();
    void ShowAllCells();
    void AnimateHidingAllCells();
    void AnimateReward(const std::function<void()>& onEnd);

private:
    Cell& InstantiateCell(GameModeType gameMode, int levelIndex);
    UILockedLevelWidget& FogOf(int levelIndex) const;

    const TowerPack& towerPack_;
    std::map<GameModeType, const Template*> prefabs_;
    SceneObject& levelsParent_;
    std::vector<Vec3> levelPoints_;
    const Template& lockedLevelWidgetPrefab_;
    std::vector<Cell*> cells_;  // the boss's floor is the last
    std::vector<UILockedLevelWidget*> lockedLevelWidgets_;
};

}  // namespace game::tower
