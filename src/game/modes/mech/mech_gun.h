#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/units/unit_role.h"

namespace engine {
struct Template;
}

namespace game {

// The data of one shot of the mech.
struct MechProjectileLaunchRequest {
    const Template* Prefab = nullptr;  // has a BulletProjectile
    SceneObject* Owner = nullptr;
    float Damage = 0;
    float Speed = 0;  // metres a second
    UnitRole TargetsRoleMask = UnitRole::None;
    float Lifetime = 0;  // seconds
};

class MechGun : public Component {
public:
    virtual void LaunchProjectile(const MechProjectileLaunchRequest& request) = 0;
    virtual void PlayMuzzleFx(const Template& fxPrefab) = 0;
};

class SimpleMechGun final : public MechGun {
public:
    Ref<SceneObject> projectileAnchor, muzzleAnchor;

    void LaunchProjectile(const MechProjectileLaunchRequest& request) override;
    void PlayMuzzleFx(const Template& fxPrefab) override;
};

// Several guns that fire together.
class MechGunSet final : public MechGun {
public:
    std::vector<Ref<MechGun>> guns;

    void LaunchProjectile(const MechProjectileLaunchRequest& request) override;
    void PlayMuzzleFx(const Template& fxPrefab) override;
};

}  // namespace game
