#pragma once
#include "engine/render/mesh.h"
#include "game/base/game.h"

// What the hero's weapons are modelled of. They are larger than life: from above one must see which it is.
// In the hand, forward is where the forearm points and up where the thumb does.
namespace game::shapes_of {

struct BladeLook {
    Color grip = Color::Hex(0x24324a), guard = Color::Hex(0xff8a1f), blade = Color::Hex(0xf2fbff),
          edge = Color::Hex(0x3fd0ff);
    float length = 0.95f, width = 0.15f;  // units
    float bend = 0;                       // degrees from hilt to point
};
// Stands on the hand.
Mesh Sword(const BladeLook& look);

// A rod along a direction of the hand, round at its ends.
Mesh Rod(Color color, float radius, Vec3 from, Vec3 to);

}  // namespace game::shapes_of
