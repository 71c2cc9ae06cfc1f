#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

class UIBubble;

// A pile of reward on the floor. A bubble over it tells from afar what it is, and offers it when the hero is
// near.
class RewardHeap final : public Component {
public:
    Event<RewardHeap&, bool, Vec3> EventRewardClicked;  // by an advert, and where on the screen
    Event<RewardHeap&> RewardHeapShowed;                // once: the player has come to know of it

    Ref<SceneObject> bubblePos;
    float appearRange = 20;     // metres from the hero, as the next
    float activationRange = 6;  // for the buttons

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
    bool isBubbleActive_ = true;  // its object is on, as far as the distance goes
    bool isShowed_ = false;
};

// Where a level has one.
class RewardHeapPlace final : public Component {
public:
    void OnStarted() override;
};

// What heaps of each reward are made of.
struct RewardHeapsCollection {
    struct RewardHeapPrefab {
        RewardType rewardType;
        Template heap;  // has a RewardHeap
    };
    std::vector<RewardHeapPrefab> rewardHeapPrefabs;

    const Template* GetRewardHeapPrefab(RewardType rewardType) const;  // null when there is none
};

}  // namespace game
