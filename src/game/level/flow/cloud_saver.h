#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Takes every level's beginning as the moment to bring the copy of the saved game up to date.
class CloudSaver final : public Component {
public:
    void OnCreated() override;
};

}  // namespace game
