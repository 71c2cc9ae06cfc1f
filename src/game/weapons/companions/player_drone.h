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

// A drone that circles around the hero and shoots at enemies near him, until he takes another weapon. It
// flies over walls, but does not attack enemies whom they hide.
class PlayerDrone final : public Component, public IHeroCompanion, public IWeaponDrone {
public:
    // Metres above the hero at which the drone appears; also the height at which it aims.
    static constexpr float TargetYOffset = 1.25f;
    static constexpr float WeaponCircleYOffset = 0.22f;

    // --- how it flies
    Ref<SceneObject> drone;   // the model
    float movingRange = 3;    // metres, radius of its circle around the hero
    float returnRange = 8;    // metres; when it is farther from the hero, the drone chooses no target
    float orbitSpeed = 2.5f;  // radians a second
    // Metres a second for each metre between the drone and its goal.
    float normalSpeed = 2;       // near the goal
    float returnSpeed = 3;       // one metre or more from the goal
    float attackSpeed = 3;       // while the drone attacks
    float yNormalOffset = 1.8f;  // metres above the hero
    float yMaxOffset = 3;        // metres above the hero, when the drone is far from its goal

    // --- how it shoots
    float maxAttackRange = 4;  // metres
    float attackDistance = 5;  // metres, squared; nearer to the target, the drone stops for its shots
    float damage = 1;
    float killImpulse = 10;          // of the push, metres a second
    float beforeAttackDelay = 0.5f;  // seconds from finding a target to the first shot
    float betweenAttackDelay = 1;    // seconds between two shots
    float afterAttackDelay = 0.5f;   // seconds from a kill to the next target
    Ref<WeaponRadiusDrone> radius;   // shows the drone's reach; may be null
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
