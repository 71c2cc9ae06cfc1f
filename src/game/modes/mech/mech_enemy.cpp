#include "game/modes/mech/mech_enemy.h"

#include "engine/animation/animator.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/shader_utils.h"
#include "game/character/character.h"
#include "game/enemies/body/health_bar.h"

namespace game {

void MechEnemy::OnCreated() {
    for (const Ref<Renderer>& renderer : blinkRenderers)
        for (const std::shared_ptr<Material>& material : renderer->OwnMaterials()) {
            if (!material->Has(ShaderUtils::AddColor)) continue;
            material->EnableKeyword(ShaderUtils::AddColorKeyword);
            material->SetColor(ShaderUtils::AddColor, kWhite.WithAlpha(0));
            blinkMaterials_.push_back(material);
        }
}

void MechEnemy::Init() {
    for (const auto& behaviour : breakBehaviours) behaviour->Init();
    for (const auto& behaviour : shotBehaviours) behaviour->Init();
    HealthBar->SetHealth(1);
    HealthBar->Disappear();
}

void MechEnemy::PrepareUpdate(Vec3 playerPosition) {
    for (const auto& behaviour : shotBehaviours) behaviour->PrepareUpdate();
    movement->PrepareUpdate(playerPosition);
}

void MechEnemy::PrepareShot(float shotDelay) {
    for (const auto& behaviour : shotBehaviours) behaviour->PrepareShot(shotDelay);
}

void MechEnemy::Shoot(UnitRole targetRoleMask) {
    if (animator) animator->SetTrigger("Shot");
    for (const auto& behaviour : shotBehaviours) behaviour->Shot({this, targetRoleMask});
}

void MechEnemy::Break() {
    HealthBar->Disappear();
    for (const Ref<Collider>& collider : colliders) collider->SetEnabled(false);
    for (const auto& behaviour : breakBehaviours) behaviour->Run();
}

bool MechEnemy::Raycast(Vec3 origin, Vec3 direction, float maxDistance, Vec3& hitPoint) const {
    bool found = false;
    RayHit hit;
    for (const Ref<Collider>& collider : colliders)
        if (collider->Raycast(origin, direction, hit, maxDistance)) {
            found = true;
            maxDistance = hit.distance;
            hitPoint = hit.point;
        }
    if (!found) hitPoint = kZero;
    return found;
}

void MechEnemy::Blink() {
    constexpr float kBright = 0.5f, kHalfTime = 0.05f;  // opacity of the white, seconds
    for (const std::shared_ptr<Material>& material : blinkMaterials_) {
        Material* shown = material.get();
        const auto fade = [=](float from, float to) {
            return tween::Value(shown, from, to, kHalfTime, [=](float alpha) {
                shown->SetColor(ShaderUtils::AddColor, kWhite.WithAlpha(alpha));
            });
        };
        tween::Kill(shown, true);
        Sequence blink(shown);
        blink.Append(fade(0, kBright).SetEase(Ease::OutQuad));
        blink.Append(fade(kBright, 0).SetEase(Ease::InQuad));
    }
}

void MechEnemy::OnTriggerEnter(Collider& other) {
    if (other.Body() && other.Body()->GetComponent<Character>()) PlayerTriggerEntered(*this);
}

}  // namespace game
