#include "game/weapons/modifications/burn_mod.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "engine/scene/world.h"
#include "game/base/shader_utils.h"
#include "game/base/timer_service.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/modifications/enemy_types.h"

namespace game {
namespace {
constexpr float kFlameTime = 3;     // seconds
constexpr float kFallTime = 0.75f;  // seconds in which the falling body still collides with things
const PropertyId kDissolveValue = "_DissolveValue";
}  // namespace

std::shared_ptr<Material> FireballModSO::MaterialChanger::Change(const Material& baseMaterial) const {
    auto burning = std::make_shared<Material>(baseMaterial);
    burning->SetShader(*ShaderUtils::GetDissolveShader());
    burning->SetColor("_Color", color);
    // Otherwise the flash of the hit would stay.
    burning->SetColor(ShaderUtils::AddColor, kWhite.WithAlpha(0));
    burning->SetColor("_HColor", hColor);
    burning->SetColor("_SColor", sColor);
    burning->SetFloat("_RampThreshold", rampThreshold);
    burning->SetFloat("_RampSmooth", rampSmooth);
    if (dissolveMap) burning->SetTexture("_DissolveMap", dissolveMap);
    if (dissolveRamp) burning->SetTexture("_DissolveRamp", dissolveRamp);
    burning->SetFloat("_DissolveGradientWidth", dissolveGradientWidth);
    RefreshDissolve(*burning, 0);
    return burning;
}

void FireballModSO::MaterialChanger::RefreshDissolve(Material& instance, float dissolveValue) {
    instance.SetFloat(kDissolveValue, dissolveValue);
}

void FireballModSO::OnHit(WeaponGameplayController&, PlayerProjectile*, IHittable* target) {
    auto* enemy = dynamic_cast<EnemyFSM*>(target);
    if (!enemy || enemy->Expired() || !enemy->Died() || IsRobotBoss(*enemy) || !enemy->GetSkinHost()) return;
    enemy->StartRoutine(DissolveRoutine(*enemy));
}

Routine FireballModSO::DissolveRoutine(EnemyFSM& enemy) {
    AudioManager::PlayAtPosition(dissolveSound, HeroPlace());
    if (flame) {
        SceneObject& fire = Instantiate(*flame, &enemy.GetSkinHost()->RootBone().Object());
        if (auto* particles = fire.GetComponent<ParticleSystem>()) particles->Play();
        Destroy(fire, kFlameTime);
    }
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) {
        ragdoll->SetBodyUndetectable();
        SingletonTimer::AddTimer<&EnemyRagdoll::DisableColliders>(kFallTime, ragdoll);
    }
    Renderer& body = enemy.GetSkinHost()->BodyRenderer();
    const auto burning = materialChanger.Change(*body.SharedMaterial());
    body.SetSharedMaterial(burning);
    for (float passed = 0; passed < dissolveTime;) {
        passed += Time::Delta();
        MaterialChanger::RefreshDissolve(*burning, passed);
        co_await NextTick();
    }
}

}  // namespace game
