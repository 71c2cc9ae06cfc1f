#pragma once
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
struct Sprite;
}  // namespace engine

// What is seen of the hero's upgrades where they hit. Bursts are made for a reach of one unit and can be
// scaled.
namespace game {

extern const Template kPoisonBurst, kSauceBurst;
extern const Template kFlames;  // on whom burns
extern const Template kFrostHit, kIceSmoke, kIceBurst;
extern const Template kFrostRing;    // on the floor, as far as the ice bomb reaches
extern const Template kElectricity;  // on whom it shakes
extern const Template kHearts;       // over whom it charmed
extern const Template kWhirlwind;    // around the hero
extern const Template kCable;        // with a Wire

const std::vector<std::shared_ptr<Sprite>>& LightningSprites();  // one unit high

}  // namespace game
