#include "game/modes/mech/mech_gun.h"

#include "engine/scene/world.h"
#include "game/projectiles/bullets.h"

namespace game {

void SimpleMechGun::LaunchProjectile(const MechProjectileLaunchRequest& request) {
    SceneObject& projectile = Instantiate(*request.Prefab, nullptr, projectileAnchor->WorldPose());
    projectile.GetComponent<BulletProjectileBase>()->Launch(request.Owner, projectileAnchor->Forward(),
                                                            request.Damage, request.Speed,
                                                            request.TargetsRoleMask, request.Lifetime);
}

void SimpleMechGun::PlayMuzzleFx(const Template& fxPrefab) {
    constexpr float kSeconds = 3;
    engine::Destroy(Instantiate(fxPrefab, muzzleAnchor.Get()), kSeconds);
}

void MechGunSet::LaunchProjectile(const MechProjectileLaunchRequest& request) {
    for (const Ref<MechGun>& gun : guns) gun->LaunchProjectile(request);
}

void MechGunSet::PlayMuzzleFx(const Template& fxPrefab) {
    for (const Ref<MechGun>& gun : guns) gun->PlayMuzzleFx(fxPrefab);
}

}  // namespace game
