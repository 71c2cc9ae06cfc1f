#include "game/events/wheel/wheel_slots.h"

#include <cmath>

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/ui/transition/ui_tween_factory.h"

namespace game {
namespace {
constexpr float kAppearTime = 0.5f;  // seconds

float AngleOf(int slotIndex, int slotCount) {
    return static_cast<float>(slotIndex % slotCount) / static_cast<float>(slotCount) * 360;
}
float TurnOf(const SceneObject& object) { return ToEuler(object.LocalRotation()).z; }
}  // namespace

void UIWheelRouletteSlot::SetSlotIndex(int slotIndex) {
    backFill->color = backFillColors[static_cast<size_t>(slotIndex) % backFillColors.size()];
}

void UIWheelRouletteSlot::SetState(std::shared_ptr<Sprite> iconSprite, int amount) {
    icon->sprite = std::move(iconSprite);
    amountText->text = amount > 0 ? std::to_string(amount) : "";
}

void UIWheelRouletteSlot::SetSector(float degrees) {
    // The image is filled clockwise from the top, so it is turned back by half of the sector.
    backFill->Object().SetLocalRotation(FromEuler({0, 0, degrees / 2}));
    backFill->fillAmount = degrees / 360;
}

Vec3 UIWheelRouletteSlot::GetIconPosition() const { return icon->Object().Position(); }

void UIWheelRouletteSlot::ChangeActivation(bool isActive) {
    for (Graphic* part : {static_cast<Graphic*>(icon.Get()), static_cast<Graphic*>(amountText.Get())}) {
        tween::Kill(part);
        UiTweenFactory::FadeGraphic(*part, isActive);
    }
}

void UIWheelRouletteSlotContainer::SetSlotCount(int count) {
    while (SlotCount() > count) {
        engine::Destroy(slots_.back()->Object());
        slots_.pop_back();
    }
    while (SlotCount() < count)
        slots_.push_back(Instantiate(*slot, slotsParent.Get()).GetComponent<UIWheelRouletteSlot>());
    for (int i = 0; i < count; ++i) {
        Slot(i).SetSlotIndex(i);
        Slot(i).SetSector(360 / static_cast<float>(count));
        Slot(i).Object().SetLocalRotation(FromEuler(CalculateSlotLocalEulerAngles(i, count)));
    }
}

Vec3 UIWheelRouletteSlotContainer::CalculateSlotLocalEulerAngles(int slotIndex, int slotCount) {
    return {0, 0, -AngleOf(slotIndex, slotCount)};
}

void UIWheelRouletteSlotContainer::SetSlotState(int slotIndex, std::shared_ptr<Sprite> iconSprite,
                                                int amount) {
    Slot(slotIndex).SetState(std::move(iconSprite), amount);
}

void UIWheelRouletteSlotContainer::Roll(int targetSlotIndex) {
    tween::Kill(slotsParent.Get());
    const float turn =
        AngleOf(targetSlotIndex, SlotCount()) - TurnOf(*slotsParent) - 360 * static_cast<float>(fullTurns);
    rolling_ = tween::Spin(*slotsParent, {0, 0, turn}, RollDuration);
    if (rollEase) {
        rolling_.SetEase(rollEase);
    } else {
        rolling_.SetEase(Ease::Linear);
    }
}

int UIWheelRouletteSlotContainer::SlotAtTop() const {
    const float slots = TurnOf(*slotsParent) / 360 * static_cast<float>(SlotCount());
    return (static_cast<int>(std::lround(slots)) + SlotCount()) % SlotCount();
}

Routine UIWheelRouletteSlotContainer::ShowRoutine() {
    tween::Kill(&Object(), true);
    const Vec3 scale = Object().LocalScale();
    Object().SetLocalScale(0.2f);
    Sequence appear(&Object());
    appear.Append(tween::Scale(Object(), scale, kAppearTime).SetEase(Ease::OutBack));
    appear.Join(tween::Spin(*slotsParent, {0, 0, -360}, kAppearTime).SetEase(Ease::OutCubic));
    co_await NextTick();
}

}  // namespace game
