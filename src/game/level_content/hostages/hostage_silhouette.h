#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;
class ITarget;

// Hostages who follow the hero are seen through walls.
class HostageSilhouetteController final : public Component {
public:
    void SilhouetteEnable() { SetSilhouetteState(true); }
    void SilhouetteDisable() { SetSilhouetteState(false); }
    void SetSilhouetteState(bool on);

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnTake(ITarget&) { SilhouetteEnable(); }
    void OnDeath(Component*, IHittable*, float, Vec3) { SilhouetteDisable(); }

    bool initted_ = false;
};

}  // namespace game
