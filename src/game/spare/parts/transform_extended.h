#pragma once
#include "engine/scene/component.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/slots.h"

namespace game {

// Sets its object's position, rotation and scale from shared values every tick, or the other way round.
class TransformExtended final : public Component, public ISlotOwner {
public:
    enum class UpdaterStyle { DoNothing = 0, SetGlobal = 1, SetLocal = 2, ReadGlobal = 3, ReadLocal = 4 };

    UpdaterStyle updPosition{}, updRotation{}, updScale{};
    Vector3Reference position, rotation, scale;  // the rotation as angles in degrees

    void VisitSlots(const SlotVisitor& visit) override { visit(position, rotation, scale); }
    void OnFrame() override;
};

}  // namespace game
