#pragma once
#include "game/events/framework/event_place.h"

namespace game {

// Makes the ice base known to the framework and to the levels. Before the first level.
void OpenIceBase();

class IceBasePlace final : public EventPlace {
public:
    void Open() override;
    void Refresh(bool running) override;
    void HandOver() override;
    void Reset() override;
    bool IsDone() const override;
    void RetryLevel() override;
    void LeaveLevel() override;
};

}  // namespace game
