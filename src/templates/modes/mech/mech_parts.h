#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class AnimatorGraph;
}

namespace game {

struct FigureLook;

// --- the mech's body. It uses the skeleton of a person.
const std::shared_ptr<const FigureLook>& MechLook();
constexpr float kMechBarrel = 0.25f;  // how far its guns stand out of a forearm
// The graph's parameters are IsWalking, Ram, RamSpeed, Death, Revive and IsShooting. Its walk raises the
// event "Step".
std::shared_ptr<const AnimatorGraph> MechGraph();

// --- the mech's shots and effects
extern const Template kMechShot;           // a BulletProjectileWithFx
extern const Template kMechImpact;         // where a shot of the mech or its enemies hits
extern const Template kMechMuzzleFlash;    // for the mech's guns and those of its enemies
extern const Template kMechStep;           // snow under its feet
extern const Template kMechBoarding;       // the hero climbs in
extern const Template kMechFireNova;       // burns whoever is near
extern const Template kMechExplosion;      // when the mech or one of its enemies explodes
extern const Template kMechHijackStarted;  // when the hero begins to take the mech

}  // namespace game
