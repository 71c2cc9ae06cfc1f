#include "game/enemies/harm/blow_up_on_death.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/targeting.h"

namespace game {
namespace {
constexpr float kEffectSeconds = 2;
}

void BlowUpOnDeath::OnStarted() {
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&BlowUpOnDeath::OnDeath>(this);
}

void BlowUpOnDeath::OnDeath(Component*, IHittable*, float, Vec3) {
    const Vec3 place = Object().Position();
    AudioManager::PlayAtPosition(audioPlace, place);
    if (explosionEffect) {
        SceneObject& effect = Instantiate(*explosionEffect, nullptr, {SetY(place, 1), kNoRotation});
        if (ParticleSystem* particles = effect.GetComponent<ParticleSystem>()) particles->Play();
        Destroy(effect, kEffectSeconds);
    }
    const Targeting* targeting = GetComponent<Targeting>();
    if (!targeting) return;
    for (Collider* collider :
         Physics::Current().OverlapSphere(place, hitRadius, MaskOf(layers::kLivingBodies))) {
        ITarget* target = collider->GetComponent<ITarget>();
        if (target && TargetMasks::IsInMask(target->Role(), targeting->TargetsRoleMask)) Hit(*target);
    }
}

void BlowUpOnDeath::Hit(ITarget& hitTarget) {
    const Vec3 direction = Normalized(hitTarget.Position() - Object().Position());
    hitTarget.GetHit(HitType::Melee, this, damage, direction * hitImpulse);
}

}  // namespace game
