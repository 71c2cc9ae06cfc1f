#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Put on the hero, this lets walls hide him from then on, also after changes of his look.
class DisableSilhouetteOnStart final : public Component {
public:
    void OnStarted() override;

private:
    void Disable();
};

}  // namespace game
