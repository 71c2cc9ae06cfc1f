#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Uploads the saved game to the player's account whenever a level begins.
class CloudSaver final : public Component {
public:
    void OnCreated() override;
};

}  // namespace game
