#include "game/core/play/hero_place.h"

#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"

namespace game {

Vec3 HeroPlace() { return Gameplay::hero->Position(); }

}  // namespace game
