#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// A sector of the wheel, with a prize in it. Without a rotation it points up.
class UIWheelRouletteSlot final : public Component {
public:
    Ref<Image> icon, backFill;
    Ref<Text> amountText;
    std::vector<Color> backFillColors;  // the slots take them in turn

    void SetSlotIndex(int slotIndex);
    void SetState(std::shared_ptr<Sprite> iconSprite, int amount);  // amount 0: the icon alone
    void SetSector(float degrees);
    Vec3 GetIconPosition() const;
    void ChangeActivation(bool isActive);  // fades icon and amount in or out
};

// The wheel: as many slots as there are prizes, turned so that one of them stands at the top.
class UIWheelRouletteSlotContainer final : public Component {
public:
    Ref<SceneObject> slotsParent;  // the part that turns
    const Template* slot = nullptr;
    float RollDuration = 4;  // seconds
    int fullTurns = 1;
    std::function<float(float)> rollEase;  // from the fraction of time to that of the turn; null: linear

    void SetSlotCount(int count);
    // Where a slot stands on the wheel: clockwise from the top, in degrees.
    static Vec3 CalculateSlotLocalEulerAngles(int slotIndex, int slotCount);
    void SetSlotState(int slotIndex, std::shared_ptr<Sprite> iconSprite, int amount);
    void Roll(int targetSlotIndex);
    bool IsRolling() const { return rolling_.Running(); }
    Vec3 GetSlotIconPosition(int slotIndex) const { return Slot(slotIndex).GetIconPosition(); }
    void ChangeSlotActivation(int slotIndex, bool isActive) { Slot(slotIndex).ChangeActivation(isActive); }
    Routine ShowRoutine();

    int SlotCount() const { return static_cast<int>(slots_.size()); }
    int SlotAtTop() const;

private:
    UIWheelRouletteSlot& Slot(int slotIndex) const { return *slots_.at(static_cast<size_t>(slotIndex)); }

    std::vector<Ref<UIWheelRouletteSlot>> slots_;
    Tween rolling_;
};

}  // namespace game
