#pragma once
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
struct Sprite;
}  // namespace engine

// The effects of the hero's weapon modifications where they hit. Bursts are made for a radius of one unit and
// can be scaled.
namespace game {

extern const Template kPoisonBurst, kSauceBurst;
extern const Template kFlames;  // on a burning enemy
extern const Template kFrostHit, kIceSmoke, kIceBurst;
extern const Template kFrostRing;    // on the floor, with the radius of the ice bomb
extern const Template kElectricity;  // on an enemy who gets an electric shock
extern const Template kHearts;       // over an enemy who was charmed
extern const Template kWhirlwind;    // around the hero
extern const Template kCable;        // has a Wire

const std::vector<std::shared_ptr<Sprite>>& LightningSprites();  // one unit high

}  // namespace game
