#pragma once
#include "game/screens/rewards/level_reward_screens.h"

namespace game {

// Shows what is in the case that a mini boss drops. The first rewards fly out of the case itself, without a
// tap; further pages have chests.
class UIMiniBossRewardScreen final : public UIBossRewardScreen {
public:
    // Height in the row of cards, canvas units.
    struct Offset {
        float MainReward = 0;     // of the prize itself
        float RegularReward = 0;  // of what comes with it
    };

    Ref<SceneObject> caseGlow;
    Ref<RectTransform> rewardPanel;  // chest and cards
    Vec2 rewardPanelStartPos{0};     // of the panel during the first page
    float rewardPanelStartScale = 1;
    Offset heroRewardOffset, tokensRewardOffset;

    // To be called before the screen is shown.
    void SetCaseWorldPosition(Vec3 point) { caseWorldPosition_ = point; }

    void Init() override;

protected:
    Routine AppearRoutine() override;

private:
    Routine ShowRewardItems();
    Routine HideGlow();
    float HeightOf(const UIRewardItemBase& card, float regular) const;
    Vec3 CaseOnScreen() const;

    std::optional<Vec3> caseWorldPosition_;
    Vec2 rewardPanelNormalPos_{0};
};

}  // namespace game
