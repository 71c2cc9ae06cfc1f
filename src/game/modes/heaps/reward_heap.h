#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

class UIBubble;

// A pile of gems or shards on the floor. A bubble over it shows from afar what it is, and offers it when the
// hero is near.
class RewardHeap final : public Component {
public:
    // Whether an advert paid for the heap, and where the button stands on the screen.
    Event<RewardHeap&, bool, Vec3> EventRewardClicked;
    // Raised once, when the bubble first appears, disappears or shows its buttons.
    Event<RewardHeap&> RewardHeapShowed;

    Ref<SceneObject> bubblePos;
    float appearRange = 20;     // metres from the hero at which the bubble appears
    float activationRange = 6;  // metres from the hero at which the buttons appear

    float DistanceToCharacter() const;
    bool IsPlayerNear() const { return DistanceToCharacter() < activationRange; }
    bool IsPlayerSeeBubble() const { return DistanceToCharacter() < appearRange; }

    void InitBubble(RewardType rewardType, int amount, int gemsPrice);
    void SetActive(bool isActive);
    void Appear();
    void ActivateBubble(bool isActive);
    void Fade();

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void UpdateBubbleVisibility(bool see);
    void ActivateButtons(bool isActive);
    void ReportShown();
    void OnUIClicked(bool isAdClicked, Vec3 uiPosition);

    Ref<UIBubble> bubble_;
    bool isActivated_ = false;    // the buttons are shown
    bool isBubbleActive_ = true;  // the hero is near enough to see the bubble
    bool isShowed_ = false;
};

// Marks a place of the level for a heap.
class RewardHeapPlace final : public Component {
public:
    void OnStarted() override;
};

// The template of the heap for each kind of reward.
struct RewardHeapsCollection {
    struct RewardHeapPrefab {
        RewardType rewardType;
        Template heap;  // has a RewardHeap
    };
    std::vector<RewardHeapPrefab> rewardHeapPrefabs;

    const Template* GetRewardHeapPrefab(RewardType rewardType) const;  // null when there is none
};

}  // namespace game
