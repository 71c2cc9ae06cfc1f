#include "game/enemies/body/freeze_effect.h"

#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr float kBurstTime = 3;  // seconds

ParticleSystem* Play(const Template* effect, SceneObject* parent, const Pose& local = {}) {
    if (!effect) return nullptr;
    ParticleSystem* particles = Instantiate(*effect, parent, local).GetComponent<ParticleSystem>();
    if (particles) particles->Play();
    return particles;
}
}  // namespace

void FreezeEffect::PlayIceSmokeVfx(const EnemySkinHost& skin) {
    smoke_ = Play(iceSmokeVfx, &skin.RootBone().Object());
}

void FreezeEffect::StopVfx() {
    if (smoke_) smoke_->Stop();
}

void FreezeEffect::SetFrozenMaterials(const EnemySkinHost& skin) {
    if (IsFrozen() || !frozenMaterial) return;
    const auto freeze = [&](Renderer& renderer) {
        worn_.push_back({&renderer, renderer.SharedMaterial()});
        renderer.SetSharedMaterial(frozenMaterial);
    };
    freeze(skin.BodyRenderer());
    for (MeshRenderer* renderer : skin.GetAllMeshRenderers()) freeze(*renderer);
}

void FreezeEffect::SetDefaultMaterials() {
    for (const Worn& worn : std::exchange(worn_, {}))
        if (worn.renderer) worn.renderer->SetSharedMaterial(worn.material);
}

void FreezeEffect::PlayDeathVfx(const EnemySkinHost& skin, float height) {
    SetFrozenMaterials(skin);
    skin.BodyRenderer().SetEnabled(false);
    for (ParticleSystem* particles : skin.Object().GetComponentsInChildren<ParticleSystem>())
        particles->Stop();
    const Vec3 place = skin.RootBone().Object().Position() + kUp * height;
    if (ParticleSystem* burst = Play(deathVfx, nullptr, {place, kNoRotation}))
        Destroy(burst->Object(), kBurstTime);
}

}  // namespace game
