#include "game/weapons/modifications/shrink_mod.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/modules/wandering.h"
#include "game/weapons/modifications/enemy_panic.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {
namespace {
constexpr float kLookPause = 0.1f;                    // seconds between two checks where the hero is
constexpr float kFlat = 0.1f;                         // fraction of the body's thickness that is left
constexpr float kTowardsFeet = 0.5f, kRaised = 0.1f;  // metres that the flat body is moved
}  // namespace

void ReduceEnemyModificationSO::OnHit(WeaponGameplayController&, PlayerProjectile* projectile,
                                      IHittable* target) {
    std::erase_if(hittedEnemies_, [](const Ref<EnemyFSM>& enemy) { return !enemy; });
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy || std::find(hittedEnemies_.begin(), hittedEnemies_.end(), enemy) != hittedEnemies_.end())
        return;
    const Vec3 direction = BlowDirection(projectile, *enemy);
    if (IsTooTough(*enemy)) return enemy->GetHit(HitType::Projectile, projectile, damage, direction);
    MakeEnemySmall(*enemy, direction);
    enemy->StartRoutine(DeathRoutine(*enemy));
}

bool ReduceEnemyModificationSO::IsTooTough(const EnemyFSM& enemy) const {
    if (IsGolden(enemy)) return true;
    const bool tough = IsBigBoss(enemy) || HasManyLives(enemy) || IsMelee(enemy) || IsAnyZombie(enemy);
    return tough && enemy.GetDamageable().Health() >= 2 * damage;
}

void ReduceEnemyModificationSO::MakeEnemySmall(EnemyFSM& enemy, Vec3 direction) {
    hittedEnemies_.emplace_back(&enemy);
    EnemyCollection::instance->AddToAlmostKilled(enemy);
    enemy.Object().SetLocalScale(enemy.Object().LocalScale() * enemyScaleMultiplayer);
    enemy.Stun(HitType::Projectile, direction);
    if (auto* worn = enemy.GetComponent<DisableObjectsOnDeath>()) worn->DisableObjects();
    if (IsAnyZombie(enemy)) enemy.StopAllRoutines();
}

Routine ReduceEnemyModificationSO::DeathRoutine(EnemyFSM& enemy) {
    EnemyPanic& panic = EnemyPanic::Of(enemy);
    panic.SetPanic(false);
    co_await NextTick();
    if (auto* wandering = enemy.GetComponent<WanderingModFSM>()) wandering->SetEnabled(false);
    if (auto* agent = enemy.GetComponent<NavigationAgent>(); agent && !enemy.Died()) {
        Animator* animator = IsAnyZombie(enemy) ? nullptr : enemy.GetComponent<Animator>();
        EnemyRunInCircle run(panic, *agent, animator, runCircleRadius, runCircleSpeed);
        run.StartRun();
        for (float left = timeToDeath; left > 0 && !enemy.Died() && !HasHeroAt(enemy); left -= kLookPause)
            co_await Seconds(kLookPause);
        run.StopRun();
    }
    enemy.GetDamageable().DisableImmunity();
    enemy.GetHit(HitType::Indirect, Character::instance.Get(),
                 std::max(damage, enemy.GetDamageable().Health()), kUp);
    co_await NextTick();
    if (EnemyRagdoll* ragdoll = enemy.TryGetRagdoll()) SmashEnemy(*ragdoll);
}

bool ReduceEnemyModificationSO::HasHeroAt(const EnemyFSM& enemy) const {
    return glm::distance(Character::instance->Object().Position(), enemy.Position()) < minDistanceToPlayer;
}

void ReduceEnemyModificationSO::SmashEnemy(EnemyRagdoll& ragdoll) {
    ragdoll.Freeze();
    SceneObject& body = ragdoll.Object();
    const float yaw = ToEuler(body.Rotation()).y;
    body.SetLocalRotation(Yaw(yaw) * LookRotation(kUp, -kForward));
    body.SetLocalScale(body.LocalScale() * Vec3(1, 1, kFlat));
    body.SetPosition(body.Position() - body.Up() * kTowardsFeet + kUp * kRaised);
}

}  // namespace game
