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

// What everything that flies is made of. The hero's things shine blue and white, those of his enemies red and
// yellow, so that one look tells whose they are.
namespace game {

inline constexpr Color kHeroLight = Color::Hex(0x3fd0ff), kEnemyLight = Color::Hex(0xff3b2f);
inline constexpr Color kCore = Color::Hex(0xfffbe0);  // of both

// Lets it meet things while it flies. It reaches further down than it looks, so that low things are met too.
void AddFlightBody(SceneObject& object, float radius);
// A drop of light with a bright heart, which lies on top: that is where the player looks from.
std::shared_ptr<Mesh> DropOfLight(Color color, float radius, float length);
void AddTrail(SceneObject& object, Color color, float width, float seconds);
// A short shower of sparks below the object, for whoever plays it.
ParticleSystem& AddHitSparks(SceneObject& object, Color color);

}  // namespace game
