#pragma once
#include <memory>

#include "game/base/game.h"

namespace engine {
class Mesh;
}

// What enemies hold, larger than life: from above one must see who shoots and who throws. In the hand,
// forward is where a gun points and up where a blade stands.
namespace game::arms {

struct HeldThing {
    std::shared_ptr<Mesh> mesh;
    Vec3 muzzle{0};  // from the hand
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
