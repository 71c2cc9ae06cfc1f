#include "game/enemies/body/body_ping.h"

#include "engine/render/body_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/damageable.h"

namespace game {
namespace {
constexpr float kPingDelay = 0.25f;
constexpr float kDeadBodyPingDelay = 0.5f;
constexpr float kDeadBodyPingDuration = 0.9f;
constexpr float kHitPing = 0.5f;

// A copy of the material that doesn't show through walls.
std::shared_ptr<Material> PlainCopy(const Material& material) {
    auto copy = std::make_shared<Material>(material);
    if (const Shader* plain = ShaderUtils::GetSimpleSurfaceShader()) copy->SetShader(*plain);
    return copy;
}

void MakePlain(Renderer& renderer) {
    if (const auto material = renderer.SharedMaterial()) renderer.SetSharedMaterial(PlainCopy(*material));
}
}  // namespace

void BodyPing::PingBody(float duration, float startDelay) {
    const EnemySkinHost* skin = GetComponent<EnemySkinHost>();
    if (!skin) return;
    const std::shared_ptr<Material> material = skin->BodyRenderer().OwnMaterial();
    for (Renderer* renderer : skin->slicedRenderers) renderer->SetSharedMaterial(material);
    tween::Kill(material.get());
    material->SetColor(ShaderUtils::AddColor, kWhite);
    tween::Value(material.get(), 1.0f, 0, duration, [material = material.get()](float alpha) {
        material->SetColor(ShaderUtils::AddColor, kWhite.WithAlpha(alpha));
    }).SetDelay(startDelay + kPingDelay);
}

void BodyPing::PingDeadBody() { PingBody(kDeadBodyPingDuration, kDeadBodyPingDelay); }

void PingOnDamage::OnCreated() {
    if (Damageable* damageable = GetComponent<Damageable>()) {
        damageable->EventDamage.Add<&PingOnDamage::Ping>(this);
        damageable->EventDeath.Add<&PingOnDamage::Ping>(this);
    }
}

void PingOnDamage::Ping(Component*, IHittable*, float, Vec3) {
    if (BodyPing* body = GetComponent<BodyPing>()) body->PingBody(kHitPing, 0);
}

void DisableSilhouetteOnDeath::OnCreated() {
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&DisableSilhouetteOnDeath::OnDeath>(this);
}

void DisableSilhouetteOnDeath::OnDeath(Component*, IHittable*, float, Vec3) {
    EnemySkinHost* skin = GetComponent<EnemySkinHost>();
    if (!Enabled() || !skin) return;
    MakePlain(skin->BodyRenderer());
    for (const Ref<Renderer>& renderer : skin->additionalRenderers)
        if (renderer) MakePlain(*renderer);
    skin->ActivateAddColor(skin->BodyRenderer().SharedMaterial());
}

}  // namespace game
