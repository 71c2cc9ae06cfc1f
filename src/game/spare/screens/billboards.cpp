#include "game/spare/screens/billboards.h"

#include <array>

#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"

namespace game {
namespace {

// The service's names of the places, by aspect ratio.
using Group = std::array<const char*, 6>;
constexpr Group kGroup1{"pk_1a2b9c8d7e6f50413f2e1d0c9b8a7061", "pk_2c4e6a8b0d1f3a5c7e9b1d3f5a7c9e0b",
                        "pk_3d5f7b9a1c2e4f6a8b0c2d4e6f8a0b1c", "pk_4e6a8c0b2d4f6e8a1c3b5d7f9e0a2c4b",
                        "pk_5f7b9d1c3e5a7f9b2d4c6e8a0f1b3d5c", "pk_6a8c0e2d4f6b8a0c3e5d7f9b1a2c4e6d"};
constexpr Group kGroup2{"pk_7b9d1f3e5a7c9b1d4f6e8a0c2b3d5f7e", "pk_8c0e2a4f6b8d0c2e5a7f9b1d3c4e6a8f",
                        "pk_9d1f3b5a7c9e1d3f6b8a0c2e4d5f7b9a", "pk_a0e2c4b6d8f0a2c4e7b9d1f3a5c6e8b0",
                        "pk_b1f3d5c7e9a1b3d5f8c0e2a4b6d7f9c1", "pk_c2a4e6d8f0b2c4e6a9d1f3b5c7e8a0d2"};

int LevelCounter() {
    switch (CurrentFlow()) {
        case LevelFlowType::Core:
            return CoreLoopFlowState::instance->CurrentLevelIndex.Value();
        case LevelFlowType::Missions:
            return MissionFlowState::instance->CurrentLevelIndex.Value();
        case LevelFlowType::EventTower:
        case LevelFlowType::EventTesla:
            return TeslaFlowState::instance->CurrentLevelIndex.Value();
        case LevelFlowType::EventIceBase:
            return IceBaseFlowState::instance->PassedLevelCount.Value();
    }
    return 0;
}

}  // namespace

std::string AdinmoPlacementSetter::GetPlacementKey() const {
    const Group& group = LevelCounter() % 2 ? kGroup2 : kGroup1;
    return group[static_cast<size_t>(ratio)];
}

void AdinmoBillboard::OnStarted() {
    for (SceneObject* child : Object().Children()) children_.push_back(child);
    collider_ = Object().GetComponent<Collider>();
    UpdateInplayState();
}

void AdinmoBillboard::SetActive(bool value) {
    for (const Ref<SceneObject>& child : children_)
        if (child) child->SetActive(value);
    if (collider_) collider_->SetEnabled(value);
}

}  // namespace game
