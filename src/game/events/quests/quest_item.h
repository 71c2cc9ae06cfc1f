#pragma once
#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"

namespace game {

class Quest;
class RewardWidget;

// A quest as a row of the window: what to do and what it brings, or that it is done.
class UIQuestItem final : public Component {
public:
    struct Data {
        const Quest* quest = nullptr;
        int CurrentProgress = 0;
        int MaxProgress = 1;
        std::vector<RewardItem> RewardItems;
        bool IsCompleted = false;
        bool NeedToVisualizeFillAnimation = false;
    };

    // --- while the quest is open
    Ref<SceneObject> missionObj;
    Ref<CanvasGroup> missionCanvasGroup;
    Ref<Text> descriptionText, progressText;
    Ref<Image> progressImage, flashImage;
    Ref<SceneObject> bar;  // bounces when the quest is complete
    std::vector<Ref<RewardWidget>> rewardWidgets;
    // --- once the quest is completed
    Ref<SceneObject> completedMissionObj;
    Ref<CanvasGroup> completedMissionCanvasGroup;
    Ref<Text> completedDescriptionText, completedProgressText;
    Color activeNumColor, completedNumColor;  // of the number in the description

    void SetData(const Data* data);  // null hides the row
    const Data& GetData() const { return data_; }
    RewardWidget& GetRewardWidget(size_t index) const;

    Routine FillAnimation();  // counts up to the goal
    Routine CompleteAnimation(Data newData);

private:
    void ShowProgress(int progress);

    Data data_;
};

}  // namespace game
