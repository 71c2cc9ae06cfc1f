#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Put on the hero: from now on walls hide him, whatever he turns into.
class DisableSilhouetteOnStart final : public Component {
public:
    void OnStarted() override;

private:
    void Disable();
};

}  // namespace game
