#include "game/events/framework/event_availability.h"

#include "game/core/save/states_flow.h"
#include "game/events/framework/event_settings.h"

namespace game {
namespace {
constexpr int kNever = std::numeric_limits<int>::max();  // keeps an event closed until it is configured
bool HasPassed(int contractIndex) {
    return contractIndex < CoreLoopFlowState::instance->CurrentPackIndex.Value();
}
}  // namespace

int EventAvailability::GetContractIndexToEnable(EventType eventType) {
    const auto config = GetEventConfig(eventType);
    return config ? config->ContractIndexToEnable : kNever;
}
int EventAvailability::GetContractIndexToShow(EventType eventType) {
    const auto config = GetEventConfig(eventType);
    return config ? config->ContractIndexToShow : kNever;
}
bool EventAvailability::IsUnlocked(EventType eventType) {
    return HasPassed(GetContractIndexToEnable(eventType));
}
bool EventAvailability::ShouldBeShown(EventType eventType) {
    return IsOn(eventType) && HasPassed(GetContractIndexToShow(eventType));
}
bool EventAvailability::IsOn(EventType eventType) {
    const auto config = GetEventConfig(eventType);
    return config && config->DurationInDays > 0 && config->CooldownInDays > 0;
}

}  // namespace game
