#include "game/enemies/bosses/bossable.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/core/play/hero_place.h"

namespace game {

void IBossable::TurnToHero(SceneObject& boss) {
    const Vec2 way = ToXZ(HeroPlace() - boss.Position());
    if (way != Vec2(0)) boss.SetRotation(Yaw(YawAlong(way)));
}

}  // namespace game
