#include "game/enemies/kinds/multiple_health_johnny.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/shader_utils.h"
#include "game/base/timer_service.h"

namespace game {

void MultipleHealthJohnnyFSM::Cycle(float delta) {
    if (stunned_) return;
    if (InPhase())
        ActPhase(delta, hitPosition_);
    else
        JohnnyFSM::Cycle(delta);
}

void MultipleHealthJohnnyFSM::OnDamage(Component*, IHittable*, float, Vec3 impulse) { KnockBack(impulse); }

// --- armour

void DestructableJohnnyFSM::OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) {
    MultipleHealthJohnnyFSM::OnDamage(source, damaged, damage, impulse);
    if (currentActivePart_ >= thrownPartsPerHit.size()) return;
    if (Rigidbody* part = thrownPartsPerHit[currentActivePart_++].Get()) ThrowPart(*part, impulse);
}

// The piece gets away from the guard before it can collide. In the end it sinks through the floor, and is no
// longer seen through it.
void DestructableJohnnyFSM::ThrowPart(Rigidbody& part, Vec3 impulse) {
    constexpr float kClear = 0.1f, kSinks = 3, kUnseen = 3.5f;  // seconds
    part.Object().SetParent(nullptr);
    part.SetEnabled(true);
    part.SetKinematic(false);
    part.SetDetectsCollisions(true);
    part.AddImpulse(impulse);
    if (Collider* collider = part.GetComponent<Collider>()) {
        collider->SetEnabled(false);
        SingletonTimer::AddTimer(kClear, collider, [=] { collider->SetEnabled(true); });
        SingletonTimer::AddTimer(kSinks, collider, [=] { collider->SetEnabled(false); });
    }
    if (MeshRenderer* renderer = part.GetComponent<MeshRenderer>())
        SingletonTimer::AddTimer(kUnseen, renderer, [=] {
            if (!renderer->SharedMaterial()) return;
            auto plain = std::make_shared<Material>(*renderer->SharedMaterial());
            if (const Shader* shader = ShaderUtils::GetSimpleSurfaceShader()) plain->SetShader(*shader);
            renderer->SetSharedMaterial(plain);
        });
}

}  // namespace game
