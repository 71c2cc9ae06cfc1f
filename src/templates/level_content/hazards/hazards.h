#pragma once
#include <memory>

#include "engine/scene/scene_object.h"

namespace game {

class Buff;
class ThingCatalogue;

// Each kind of hazard has its own file.
void AddHazards(ThingCatalogue& catalogue);

void AddHatches(ThingCatalogue& catalogue);
void AddPoison(ThingCatalogue& catalogue);
void AddSmoke(ThingCatalogue& catalogue);

// The buff by which poison hurts the hero. The caller may change its damage.
std::shared_ptr<Buff> PoisonBuff();
// BuildPuddle makes a puddle that gives the hero a buff while he stands in it; the caller sets the buff. With
// a `lifetime` of 0 it never dries. Its rim is much darker, so that a player who can't tell green from red or
// yellow sees it even in a guard's cone of sight.
struct PuddleColors {
    engine::Color puddle, rim, bubbles;
};
void BuildPuddle(engine::SceneObject& object, const PuddleColors& colors, float radius, float lifetime);
// A puddle of poison that dries up, for trails and bullets. Its creator must set its buff.
extern const engine::Template kPoisonSpot;

}  // namespace game
