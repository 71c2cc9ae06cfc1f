#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"
#include "game/screens/rewards/reward_item_builder.h"
#include "game/screens/roulette/roll_simulator.h"
#include "game/ui/window/window.h"
#include "game/widgets/currency_animations.h"

namespace game {

class UIAdButton;
class UIButton;
class UIEventProgressBar;
class UIRewardItemBase;
class UIRouletteItemFrame;

// The tower event's roulette: a light runs round a ring of prizes. The prize is granted before the light
// starts. The player may spin once more, for gems or an advert, and wins a second prize.
class UIRewardRoulette final : public UIWindow {
public:
    static constexpr game::EventType EventType = game::EventType::Tesla;

    static inline Event<> EventLeft;  // the player closes the window; not raised when it closes by itself

    float passiveRollSpeed = 3;  // cells a second, while nobody spins
    RollSimulator simulator;
    Ref<Image> back;
    Ref<SceneObject> popup;
    UIRewardItemBuilder rewardItemBuilder;
    std::vector<Ref<SceneObject>> places;  // where the prizes lie, in the order of the light
    Ref<Text> rerollCostText;
    Ref<CanvasGroup> secondButtonsGroup;  // shown after the spin
    Ref<UIButton> rollBtn, closeBtn, rerollForGemsBtn;
    Ref<UIAdButton> rerollForAdsBtn;
    Ref<UIEventProgressBar> eventProgressBar;

    void Roll();
    void RerollForGems();
    void Reroll();
    void Close();

    int ChosenIndex() const { return chosenIndex_; }  // the prize's place in the ring
    bool IsRolling() const { return rolling_; }

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    void OnFrame() override;

private:
    bool CanReroll() const;
    void BuildCells();
    void SetFrames(int litIndex, float maxTime);
    Routine RollRoutine();
    Routine ShowPrize();
    void SetSecondButtons(bool interactable);

    RewardPtr reward_;        // the prizes before they were shuffled
    std::vector<int> order_;  // index in reward_ of the prize at each place
    int rerollCost_ = 0;      // gems
    int chosenIndex_ = 0;
    int skip_ = -1;  // place that the light leaves out; -1 for none
    std::vector<Ref<UIRewardItemBase>> rewardItems_;
    std::vector<Ref<UIRouletteItemFrame>> rewardItemFrames_;
    float currentIndexF_ = 0;  // place of the light while nobody spins
    bool rolling_ = false;
};

// Opens the roulette when a spin that was won is presented.
class RewardRouletteController final : public SingletonMono<RewardRouletteController> {
public:
    static bool RouletteClosed();

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

private:
    Routine OnSpinVisualisation(RewardItem item, Vec3 startPosition, CurrencyFlight path);

    int missed_ = 0;  // spins that the player won but couldn't use, because the game was closed
};

}  // namespace game
