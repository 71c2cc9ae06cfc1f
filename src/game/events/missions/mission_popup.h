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

// The chest that shows a mission's reward: it falls in and opens.
class UIMissionCase final : public Component {
public:
    Event<> EventCaseAppeared;  // the chest is open
    Ref<UIRewardChestVisual> chest;

    void Play() { StartRoutine(PlayRoutine()); }

private:
    Routine PlayRoutine();
    void OnCaseAppeared() { EventCaseAppeared(); }
};

// Shows what a mission brings, and lets the player start it or go back.
class UIMissionPopup final : public Component {
public:
    static inline Event<> EventCanceled, EventPlayClicked;

    Vec2 fakeChanceRange{5, 25};  // percent; the chance shown for a hero who may be won
    float startYOffset = 100;     // canvas units that the popup rises while it appears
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
    bool isCaseAppeared_ = false;  // set once; the chest stays open from then on
};

}  // namespace game
