#pragma once
#include "engine/render/mesh.h"
#include "game/base/game.h"

// Shapes for the models of the hero's weapons. The weapons are larger than life, since the player must
// recognise them from above. In the hand, the forward axis points along the forearm, and the up axis along
// the thumb.
namespace game::shapes_of {

struct BladeLook {
    Color grip = Color::Hex(0x24324a), guard = Color::Hex(0xff8a1f), blade = Color::Hex(0xf2fbff),
          edge = Color::Hex(0x3fd0ff);
    float length = 0.95f, width = 0.15f;  // metres
    float bend = 0;                       // degrees from hilt to point, roughly
};
// The blade stands up from the hand.
Mesh Sword(const BladeLook& look);

// A rod along a direction of the hand, round at its ends.
Mesh Rod(Color color, float radius, Vec3 from, Vec3 to);

}  // namespace game::shapes_of
