#include "game/enemies/bosses/bossable.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/core/play/hero_place.h"

namespace game {

void IBossable::TurnToHero(SceneObject& boss, float delta) {
    constexpr float kTurning = 540;  // degrees a second
    const Vec2 way = ToXZ(HeroPlace() - boss.Position());
    if (way == Vec2(0)) return;
    boss.SetRotation(RotateTowards(boss.Rotation(), Yaw(YawAlong(way)), kTurning * delta));
}

}  // namespace game
