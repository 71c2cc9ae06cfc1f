#pragma once
#include <memory>
#include <vector>

#include "engine/routines/routine.h"
#include "game/core/sound/audio_places.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
class SceneObject;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;

// A hook on a cable. It drags the enemy whom it hits to the hero, who strikes him there.
class BlazePullModSO final : public WeaponModificationSO {
public:
    float hitTime = 0.6f;                 // seconds from the hook's hit to the hero's
    float hitAnimationStartTime = 0.35f;  // seconds until the hero draws back for his hit
    float pullMinDistance = 1.2f;         // metres before the hero at which the enemy stops
    float pullTime = 0.25f;               // seconds after which the pull is twice as fast
    float pullStartSpeed = 5;             // metres a second
    float pushStartSpeed = 5;             // metres a second, for PushBack() after the hero's hit
    float impulse = 6;                    // of the hero's hit: metres a second for each metre to the enemy
    float chainSoundDelay = 0.1f;         // seconds after the launch
    AudioPlace chainSound = AudioPlace::Strike_Chain;
    float addArmorAmount = 0;        // armour that the hero gets for each enemy he catches
    const Template* wire = nullptr;  // with a Wire
    bool eatAfterPull = false;       // the enemy is swallowed instead of struck

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    // One hook under way, and what it has caught.
    struct AttackContext {
        Ref<EnemyFSM> enemy;
        Ref<PlayerProjectile> projectile;
        Ref<SceneObject> wire;
        RoutineHandle attackRoutine, pullRoutine;

        void ReleaseProjectileAndWire();
    };
    using Context = std::shared_ptr<AttackContext>;

    Context FindContext(const PlayerProjectile* projectile) const;
    void End(const Context& context);
    void StopAttack(const PlayerProjectile* projectile);
    void OnEnemyKilled(EnemyFSM& enemy);
    void Catch(EnemyFSM& enemy, const Context& context);
    Routine AttackRoutine(EnemyFSM& enemy, Context context, bool pushOnHit);
    Routine PullRoutine(EnemyFSM& enemy);
    void HitEnemy(EnemyFSM& enemy, bool pushOnHit);
    static void Eat(EnemyFSM& enemy);

    std::vector<Context> attackContexts_;
};

}  // namespace game
