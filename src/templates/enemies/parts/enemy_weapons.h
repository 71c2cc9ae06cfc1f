#pragma once
#include <memory>

#include "game/base/game.h"

namespace engine {
class Mesh;
}

// The things that enemies hold. They are larger than life, since the player must see from above who shoots
// and who throws. In the hand, a gun points along the forward axis, and a blade stands along the up axis.
namespace game::arms {

struct HeldThing {
    std::shared_ptr<Mesh> mesh;
    Vec3 muzzle{0};  // position relative to the hand
};

const HeldThing& Pistol();
const HeldThing& Rifle();
const HeldThing& SniperRifle();
const HeldThing& Shotgun();
const HeldThing& AssaultRifle();
const HeldThing& DrumGun();
const HeldThing& Sprayer(Color tank);
const HeldThing& Blade();
const HeldThing& Shield();
const HeldThing& MortarTube();
const HeldThing& Minigun();
const HeldThing& PowerFist(Color color);
const HeldThing& SnowShovel();

}  // namespace game::arms
