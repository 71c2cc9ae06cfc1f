#pragma once
#include "engine/scene/component.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/hero_companion.h"
#include "game/core/units/targets.h"
#include "game/weapons/attack/weapon_drone.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace game {

class EnemyFSM;
class WeaponGameplayController;
class WeaponRadiusDrone;

// Circles around the hero and shoots at enemies near him, until he takes another weapon. Nothing stops it: it
// flies over walls, but leaves alone whom they hide.
class PlayerDrone final : public Component, public IHeroCompanion, public IWeaponDrone {
public:
    static constexpr float TargetYOffset =
        1.25f;  // above the hero, where it appears; also the height of aims
    static constexpr float WeaponCircleYOffset = 0.22f;

    // --- how it flies
    Ref<SceneObject> drone;      // the model
    float movingRange = 3;       // units around the hero
    float returnRange = 8;       // units from which it is far away
    float orbitSpeed = 2.5f;     // radians a second
    float normalSpeed = 2;       // parts of the way to its goal a second, when it is there
    float returnSpeed = 3;       // and from one unit on
    float attackSpeed = 3;       // and while it attacks
    float yNormalOffset = 1.8f;  // units above the hero
    float yMaxOffset = 3;        // when it is far away

    // --- how it shoots
    float maxAttackRange = 4;  // units
    float attackDistance = 5;  // square of the units from which it comes no nearer
    float damage = 1;
    float killImpulse = 10;          // units a second
    float beforeAttackDelay = 0.5f;  // seconds: from a target to the first shot,
    float betweenAttackDelay = 1;    // to the next one,
    float afterAttackDelay = 0.5f;   // and from a kill to the next target
    Ref<WeaponRadiusDrone> radius;   // shows its reach; may be none
    Ref<ParticleSystem> psShoot, psHit;
    AudioPlace audio = AudioPlace::Shoot_laser;

    void SetDroneAttackRange(float range) override;
    void EnableAttack() { canAttack_ = true; }
    void DisableAttack() { canAttack_ = false; }

    void OnStarted() override;
    void OnDisabled() override { isAttacking_ = false; }
    void OnFrame() override;

private:
    void OnWeaponChanged(WeaponGameplayController* weapon);
    void OnLevelEnded();

    // --- flight
    Vec3 OrbitPoint() const;
    void IdleMove();
    void MoveTo(Vec3 goal, float speed);

    // --- attack
    bool Sees(const EnemyFSM& enemy) const;
    void RefreshTarget();
    EnemyFSM* FindTarget() const;
    Routine AttackRoutine();
    Routine PauseAfterBoss(Ref<EnemyFSM> boss);
    bool CanShoot(const EnemyFSM& target, Vec3 way) const;
    void ShowShot(const EnemyFSM& target);
    void BreakGlass(Vec3 point) const;
    void Hit(EnemyFSM& target);
    void OnKillTarget(Component* source, IHittable* target, float damage, Vec3 impulse);
    void Forget();

    Ref<EnemyFSM> target_;
    TimerHandle forgetting_;
    bool canAttack_ = true;
    bool isAttacking_ = false;
};

}  // namespace game
