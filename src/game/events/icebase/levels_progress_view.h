#pragma once
#include <vector>

#include "game/events/icebase/level_segments.h"

namespace game {

struct IceBaseChestLevelBinding;

// The chain of levels in one row, with a chest behind each level that brings one.
class UIIceBaseLevelsProgressView final : public Component {
public:
    Event<int> ChestClick;  // the chest's place among the chests of the row

    Ref<SceneObject> segmentsParent;    // holds the segments and nothing else
    float showSegmentsDuration = 0.6f;  // seconds from the first one's appearance to the last one's
    const Template* levelSegment = nullptr;
    std::vector<const Template*> chestSegments;  // for the small chest, and for the big one

    void SetSegmentCount(int levelCount, const std::vector<IceBaseChestLevelBinding>& chestLevelBindings);
    void SetLevelState(int levelIndex, IceBaseLevelState state) { Level(levelIndex).SetState(state); }
    void AnimateLevelStateChange(int levelIndex, IceBaseLevelState state) {
        Level(levelIndex).AnimateStateChange(state);
    }
    bool IsAnimating() const;
    void SetChestReceived(int chestOrder, bool isReceived);

    std::vector<IIceBaseSegmentView*> GetSegmentViews() const;  // in the order of the row
    void HideSegments();
    Routine ShowSegmentsRoutine();

private:
    UIIceBaseLevelSegmentView& Level(int levelIndex) const {
        return *levelSegments_.at(static_cast<size_t>(levelIndex));
    }
    void SetLevelSegmentCount(int levelCount);
    void SetChestSegmentCount(std::vector<IceBaseChestLevelBinding> chestLevelBindings);
    void ChestSegmentView_OnClicked(UIIceBaseChestSegmentView& sender);

    std::vector<Ref<UIIceBaseLevelSegmentView>> levelSegments_;
    std::vector<Ref<UIIceBaseChestSegmentView>> chestSegments_;
};

}  // namespace game
