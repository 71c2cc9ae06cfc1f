#pragma once
#include <memory>

#include "engine/scene/scene_object.h"

namespace game {

class Buff;
class ThingCatalogue;

// One file for each kind.
void AddHazards(ThingCatalogue& catalogue);

void AddHatches(ThingCatalogue& catalogue);
void AddPoison(ThingCatalogue& catalogue);
void AddSmoke(ThingCatalogue& catalogue);

// What poison does to the hero; who gives it to him may set its damage.
std::shared_ptr<Buff> PoisonBuff();
// A puddle that gives a buff to who stands in it; without a lifetime, in seconds, it stays. Its rim is much
// darker: who can't tell green from red or yellow would not see it in a guard's cone.
struct PuddleColors {
    engine::Color puddle, rim, bubbles;
};
void BuildPuddle(engine::SceneObject& object, const PuddleColors& colors, float radius, float lifetime);
// One of poison that dries up, for trails and bullets. It wants to be told its buff.
extern const engine::Template kPoisonSpot;

}  // namespace game
