#include "game/weapons/player_projectiles/hero_explosion.h"

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakables_util.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {
constexpr float kHeight = 1;     // metres above the ground at which the effect is shown
constexpr float kBlastTime = 2;  // seconds
constexpr float kBreakPower = 10;
}  // namespace

void HeroExplosion::Explode(Vec3 position, Component* source, const IHittable* ignoreTarget) const {
    PlayExplosionEffectIfSet(position);
    PlayExplosionSound(position);
    BreakBreakables(position);
    HitEnemiesOnExplosion(position, source, ignoreTarget);
}

void HeroExplosion::PlayExplosionEffectIfSet(Vec3 position) const {
    if (!explosionEffect) return;
    const float scale = explosionRadius * explosionEffectScaleReducement;
    SceneObject& effect =
        Instantiate(*explosionEffect, nullptr, {SetY(position, kHeight)},
                    [=](SceneObject& object) { object.SetLocalScale(object.LocalScale() * scale); });
    Destroy(effect, kBlastTime);
}

void HeroExplosion::PlayExplosionSound(Vec3 position) const {
    if (audioPlace != AudioPlace::None) AudioManager::PlayAtPosition(audioPlace, position);
}

void HeroExplosion::BreakBreakables(Vec3 position) const {
    BreakablesUtil::AoeBreak(position, explosionRadius, explosionBreakMask, BreakSource::FromExplosion,
                             kBreakPower);
}

void HeroExplosion::HitEnemiesOnExplosion(Vec3 position, Component* source,
                                          const IHittable* ignoreTarget) const {
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(position, explosionRadius, false, true))
        if (enemy != ignoreTarget)
            enemy->GetHit(HitType::Indirect, source, damage,
                          Normalized(enemy->Position() - position) * hitImpulse);
}

}  // namespace game
