#pragma once
#include <vector>

#include "engine/canvas/button.h"
#include "engine/canvas/canvas_group.h"
#include "game/events/quests/quest_item.h"
#include "game/events/quests/quest_progress_bar.h"
#include "game/ui/window/popup.h"

namespace game {

struct CompletedQuest;

// The quests of the day. It opens by itself when some were completed, and then shows one after the other what
// they brought; the player has it already.
class UIQuests final : public UIPopup {
public:
    struct Data {
        UIQuestProgressBar::Data ProgressBarData;
        std::vector<UIQuestItem::Data> ItemsData;  // by slot
        bool NeedToVisualizeCompletedQuests = false;
        std::vector<CompletedQuest> QuestsToVisualize;  // in the order of their completion
    };
    static inline Event<> DebugReset;  // the period shall end soon

    Ref<UIQuestProgressBar> progressBar;
    std::vector<Ref<UIQuestItem>> items;
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> debugResetTrigger;  // on the time that is left; off in a player's game

    void SetupResetDebugTrigger();  // a touch of it ends the period soon

    void Init() override;
    void Build() override;
    void Close() override;
    Parameters GetParameters() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void UpdateVisual(const Data& data);
    void OnVisualizeTimerResetting(const Data& data);
    Routine VisualizeResetting(Data data);
    Routine ScaleItems(float scale);
    Routine VisualizeCompletedQuests();
    Routine ShowCompletedQuest(CompletedQuest quest, UIQuestItem& row);
    void ShowLeftRewardsAtOnce();

    Data data_;
    std::vector<RewardItem> leftRewards_;  // the player has them, but his counters don't show them yet
};

}  // namespace game
