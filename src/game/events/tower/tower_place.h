#pragma once
#include "game/events/framework/event_place.h"

namespace game {

// The towers, as the framework of the live events sees them.
class TowerPlace final : public EventPlace {
public:
    void Open() override;
    void Exit() override;
    void ExitSaved() override;
    void Refresh(bool running) override;
    void HandOver() override;
    void Reset() override;
    void RetryLevel() override;
    void LeaveLevel() override;
};

// Once, before the first level: from then on the player can be in the towers.
void OpenTowers();

}  // namespace game
