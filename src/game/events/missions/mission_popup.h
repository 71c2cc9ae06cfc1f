#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/types/game_mode_type.h"
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

struct BestPrizeParams;
class UIButton;
class UIRewardChestVisual;

// The chest with what a mission brings: it falls in and opens.
class UIMissionCase final : public Component {
public:
    Event<> EventCaseAppeared;  // open
    Ref<UIRewardChestVisual> chest;

    void Play() { StartRoutine(PlayRoutine()); }

private:
    Routine PlayRoutine();
    void OnCaseAppeared() { EventCaseAppeared(); }
};

// A mission that the player looks at: what it brings, and whether he wants it.
class UIMissionPopup final : public Component {
public:
    static inline Event<> EventCanceled, EventPlayClicked;

    Vec2 fakeChanceRange{5, 25};  // percent, for the hero who may be won
    float startYOffset = 100;     // units that it rises
    float appearTime = 1;         // seconds
    Ref<UIButton> startButton, cancelButton;
    Ref<UIMissionCase> missionCase;
    Ref<RectTransform> popupTransform, rewardParentTransform;
    Ref<CanvasGroup> rewardCanvasGroup;
    Ref<Text> modeTitle;
    UIRewardItemBuilder rewardItemBuilder;
    Color rewardItemBG = kClear;

    void Build(const Reward& reward, const BestPrizeParams& params, GameModeType type);
    void Appear();
    void Disappear();

    void OnStartClicked();
    void OnBackClicked();

private:
    void AddReward(const RewardItem& item, int cardPercents);
    void SetInteractable(bool interactable);
    void OnCaseAppeared() { isCaseAppeared_ = true; }
    Routine AppearRoutine();

    std::vector<Ref<SceneObject>> rewardItems_;
    Vec2 startPosition_{0};
    bool isCaseAppeared_ = false;  // once; it stays open from then on
};

}  // namespace game
