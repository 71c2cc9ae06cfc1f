#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "templates/core/models.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class ParticleSystem;
}  // namespace engine

// The parts that projectiles are made of. Ordinary shots of the hero shine blue, those of enemies red, so
// that one look tells whose they are.
namespace game {

inline constexpr Color kHeroLight = Color::Hex(0x3fd0ff), kEnemyLight = Color::Hex(0xff3b2f);
inline constexpr Color kCore = Color::Hex(0xfffbe0);  // the bright middle of both

// Adds the collider and body with which a projectile hits things while it flies.
void AddFlightBody(SceneObject& object, float radius);
// A drop of light with a bright heart, which lies on top: that is where the player looks from.
std::shared_ptr<Mesh> DropOfLight(Color color, float radius, float length);
void AddTrail(SceneObject& object, Color color, float width, float seconds);
// Adds a short shower of sparks as a child of the object. The projectile plays it when it hits something.
ParticleSystem& AddHitSparks(SceneObject& object, Color color);

}  // namespace game
