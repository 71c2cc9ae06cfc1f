#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Animator;
class Collider;
struct Template;
}  // namespace engine

namespace game {

class HealthBar;
class MechGun;
class MechStepEvents;
class MechStepsFx;
struct MechHijackConfig;

// The war machine that the hero takes and rides.
class Mech final : public Component {
public:
    // --- getting in
    float seatTakeRadius = 1;  // metres from the mech's middle at which the hero boards
    const Template* seatTakeFxPrefab = nullptr;
    float seatTakeFxWarmUpDuration = 0.3f;  // the effect begins so many seconds before the hero arrives

    // --- effects at fxAnchor
    Ref<SceneObject> fxAnchor;
    const Template* fireNovaFxPrefab = nullptr;
    const Template* explodeFx = nullptr;
    float explodeFxWarmUpDuration = 0.2f;  // seconds into the explosion at which the mech disappears

    // --- moves; durations in seconds
    Ref<engine::Animator> animator;
    float ramAnimationWarmUpBaseDuration = 0.3f;  // until the ram hits, at speed 1
    float ramAnimationSpeed = 1;
    float deathAnimationDuration = 1;
    float reviveAnimationDuration = 1;
    const Template* stepFxPrefab = nullptr;
    Ref<MechStepEvents> stepEvents;

    // --- the fight
    Ref<SceneObject> hitBone;
    Ref<Collider> body;  // takes the hits on the course
    Ref<HealthBar> healthBar;
    float warningHealthMax = 0.35f;              // fraction of the mech's health below which the screen warns
    const Template* projectilePrefab = nullptr;  // has a BulletProjectile
    const Template* projectileImpactPrefab = nullptr;  // shown where a shot hits an enemy or the mech
    const Template* muzzleFxPrefab = nullptr;
    std::vector<Ref<MechGun>> guns;

    float RamAnimationWarmUpDuration() const { return ramAnimationWarmUpBaseDuration / ramAnimationSpeed; }
    // The point on the circle of seatTakeRadius that is nearest to `position`, at the height of `position`.
    Vec3 CalculateSeatPosition(Vec3 position) const;

    void Init();
    void SetWalking(bool isWalking);
    void SetStepsFxActive(bool isActive);
    void SetShootingAnimationActive(bool isActive);
    void SetAnimatorSpeed(float speed);
    void SetActive(bool isActive);
    void Shoot(size_t gunIndex, const MechHijackConfig& config);
    void PlayRamAnimation();
    void PlaySeatTakeFx() const;
    void PlayFireNovaFx() const;
    void PlayHitFx(Vec3 position) const { PlayFx(*projectileImpactPrefab, position); }
    static void PlayFx(const Template& fxPrefab, Vec3 position);

    Routine PlayDeathAnimationRoutine();
    Routine PlayReviveAnimationRoutine();
    Routine PlayExplodeFxRoutine();

private:
    std::shared_ptr<MechStepsFx> stepsFx_;
};

}  // namespace game
