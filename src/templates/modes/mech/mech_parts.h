#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class AnimatorGraph;
}

namespace game {

struct FigureLook;

// --- the mech's body. It moves like people do, but it is no human being.
const std::shared_ptr<const FigureLook>& MechLook();
constexpr float kMechBarrel = 0.25f;  // how far its guns stand out of a forearm
// IsWalking, Ram, RamSpeed, Death, Revive, IsShooting. Its walk tells "Step".
std::shared_ptr<const AnimatorGraph> MechGraph();

// --- what it does
extern const Template kMechShot;           // a BulletProjectileWithFx
extern const Template kMechImpact;         // where a shot hits, on either side
extern const Template kMechMuzzleFlash;    // of its guns and those of its enemies
extern const Template kMechStep;           // snow under its feet
extern const Template kMechBoarding;       // the hero climbs in
extern const Template kMechFireNova;       // burns whoever is near
extern const Template kMechExplosion;      // its end, and that of its enemies
extern const Template kMechHijackStarted;  // from the zone

}  // namespace game
