#pragma once
#include <optional>
#include <vector>

#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/reward.h"
#include "game/events/wheel/wheel_buttons.h"

namespace engine {
struct Sprite;
}

namespace game {

class UIWheelRouletteScreen;
class UIWheelRouletteSlotContainer;

// One visit to an event's prize wheel: a spin, and another one if the player pays for it. He has the prize
// before the wheel turns.
class WheelRouletteScreenController final : public SingletonMono<WheelRouletteScreenController> {
public:
    Routine PresentRoutine(EventType eventType);  // ends when the wheel is closed

    // Orders the items so that neighbours in the list, which are alike, stand on opposite sides.
    static std::vector<RewardItem> OrderSlotRewardItems(const std::vector<RewardItem>& source);
    static int SlotOfItem(int itemIndex, int itemCount);

private:
    // What the player does after a spin.
    struct Choice {
        std::optional<UIWheelRouletteButtons::Kind> ClickedButtonKind;
        bool IsAdShowStarted = false;
        std::optional<bool> AdShowResult;
    };
    enum class Decision { Reroll, Exit };

    static Routine ShowRoutine(UIWheelRouletteScreen& screen, EventType eventType, RewardPtr reward);
    static Routine WaitForRollButtonClick(UIWheelRouletteButtons& buttons);
    static Routine RollRoutine(UIWheelRouletteScreen& screen, RewardPtr reward, int targetSlotIndex);
    static Routine ChooseRoutine(UIWheelRouletteButtons& buttons, int rerollCost, Decision& decision);
    static Routine ListenRoutine(UIWheelRouletteButtons& buttons, float& exitButtonDelay, Choice& choice);
    static Routine ExitRoutine(UIWheelRouletteScreen& screen);
};

// Fills the wheel before it is shown.
class WheelRouletteScreenInitializer {
public:
    static void Run(UIWheelRouletteScreen& screen, EventType eventType, const RewardPtr& reward);
    static void InitSlots(UIWheelRouletteSlotContainer& slotContainer, const Reward& reward);
    static std::shared_ptr<Sprite> GetSlotIconSprite(const RewardItem& rewardItem);
};

}  // namespace game
