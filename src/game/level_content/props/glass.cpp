#include "game/level_content/props/glass.h"

#include "engine/core/random.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/level_content/props/touch.h"
#include "game/projectiles/projectile.h"

namespace game {

bool GlassScript::ShouldBreak(BreakSource source) const {
    if (source < BreakSource::FromShooting || source > BreakSource::FromSpeedyObjects)
        throw OutOfRangeError("source");
    return true;
}

void GlassScript::OnStarted() {
    if (brokenParent) glassParts_ = BreakablesUtil::CollectParts(*brokenParent);
}

void GlassScript::OnCollisionEnter(const Collision& collision) {
    if (!Broken() && !glassParts_.empty() && IsThrownThroughIt(collision.collider.Object()))
        BreakableExtensions::BreakByCollision(*this, collision);
}

bool GlassScript::IsThrownThroughIt(const SceneObject& object) const {
    const auto* body = object.GetComponent<Rigidbody>();
    if (!body || body->IsKinematic() || object.GetComponent<Character>() || object.GetComponent<EnemyFSM>())
        return false;
    return BelongsToCorpse(object) || object.GetComponent<Projectile>();
}

void GlassScript::BreakVirtual(Vec3 position, Vec3 impulse) {
    if (!brokenParent || glassParts_.empty()) return;
    BreakablesUtil::ShowBroken(brokenParent.Get(), nullptr);
    if (passableWhenBroken) {
        Object().SetActive(false);
        if (obstacle) obstacle->SetEnabled(false);
    } else if (MeshRenderer* look = clearGlass ? clearGlass->GetComponent<MeshRenderer>() : nullptr) {
        look->SetEnabled(false);
    }
    BreakablesUtil::PushParts(glassParts_, position, impulse, power);
    BreakablesUtil::CleanUpLater(std::exchange(glassParts_, {}), 3 + Random::Value());
}

void GlassScript::BreakNearby(Vec3 origin, Vec3 direction, float backwardThreshold, float forwardThreshold,
                              LayerMask glassLayer) {
    RayHit hit;
    const Vec3 from = origin - direction * backwardThreshold;
    if (!Physics::Current().Raycast(from, direction, hit, backwardThreshold + forwardThreshold, glassLayer))
        return;
    if (auto* pane = hit.collider->GetComponent<GlassScript>()) pane->Break(hit.point, -hit.normal);
}

}  // namespace game
