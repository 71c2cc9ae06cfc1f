#pragma once
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
struct Sprite;
}  // namespace engine

// The effects of the hero's weapon modifications where they hit.
namespace game {

extern const Template kPoisonBurst, kSauceBurst;  // have a radius of one metre, and can be scaled
extern const Template kFlames;                    // on a burning enemy
extern const Template kFrostHit, kIceSmoke, kIceBurst;
extern const Template kFrostRing;    // on the floor, with the radius of the ice bomb
extern const Template kElectricity;  // on an enemy whom an electric shock has killed
extern const Template kHearts;       // over an enemy who was charmed
extern const Template kWhirlwind;    // around the hero
extern const Template kCable;        // has a Wire

const std::vector<std::shared_ptr<Sprite>>& LightningSprites();  // one metre high

}  // namespace game
