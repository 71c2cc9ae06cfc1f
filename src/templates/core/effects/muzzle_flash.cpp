#include "templates/core/effects/muzzle_flash.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "templates/core/effects/particle_paint.h"

namespace game {

Ref<ParticleSystem> AddMuzzleFlash(SceneObject& muzzle) {
    return &muzzle.AddComponent<ParticleSystem>([](ParticleSystem& flash) {
        flash.playsWhenEnabled = false;
        flash.duration = 0.05f;
        flash.bursts = {{0, 5}};
        flash.coneAngle = 22;
        flash.radius = 0.02f;
        flash.startSpeed = {1, 5};
        flash.drag = 8;
        flash.startSize = {0.25f, 0.5f};
        flash.startLifetime = {0.06f, 0.12f};
        flash.startColor = {Color::Hex(0xffb02e), Color::Hex(0xfff3b8)};
        flash.SetSharedMaterial(StarPaint());
    });
}

}  // namespace game
