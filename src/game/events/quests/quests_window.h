#pragma once
#include <vector>

#include "engine/canvas/button.h"
#include "engine/canvas/canvas_group.h"
#include "game/events/quests/quest_item.h"
#include "game/events/quests/quest_progress_bar.h"
#include "game/ui/window/popup.h"

namespace game {

struct CompletedQuest;

// The window of the daily quests. It opens by itself when some were completed, and then shows their rewards
// one after another; the player has these already.
class UIQuests final : public UIPopup {
public:
    struct Data {
        UIQuestProgressBar::Data ProgressBarData;
        std::vector<UIQuestItem::Data> ItemsData;  // by slot
        bool NeedToVisualizeCompletedQuests = false;
        std::vector<CompletedQuest> QuestsToVisualize;  // in the order of their completion
    };
    static inline Event<> DebugReset;  // for developers: new quests shall come soon

    Ref<UIQuestProgressBar> progressBar;
    std::vector<Ref<UIQuestItem>> items;
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> debugResetTrigger;  // on the text with the time left; off in a player's game

    void SetupResetDebugTrigger();  // lets a tap on the trigger raise DebugReset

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
