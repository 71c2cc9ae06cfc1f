#pragma once
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/bosses/walking_boss_attack.h"

namespace game {

class EnemyArrow;

// A boss who can be sent to a safe place, from where he watches the hero until he is called back. Meanwhile
// he doesn't attack, and his vision cone is hidden.
class TeslaBoss final : public WalkingBossFSM, public IBossable {
public:
    Event<> EventAtPosition;      // the boss has arrived at his safe place
    float safePositionSpeed = 5;  // metres a second, on the way there

    void GoToPosition(Vec3 targetPosition);
    void ContinuePatrol();
    bool IsGoingToPosition() const { return isGoingToPosition_; }  // also while the boss stands there

    const std::string& GetId() const override { return id; }
    SceneObject& GetTransform() const override { return Object(); }
    void StartFight() override {}
    void ActivateArrow(bool active) override;
    void LookAtPlayer(bool look) override { looksAtPlayer_ = look; }

    void OnStarted() override;

protected:
    void Cycle(float delta) override;

private:
    void RunTo(Vec3 place);
    void Arrive();

    Ref<NavigationAgent> agent_;
    Ref<Animator> animator_;
    Ref<Rigidbody> body_;
    Ref<EnemyArrow> enemyArrow_;
    Vec3 targetPosition_{0};
    bool isGoingToPosition_ = false;
    bool isThere_ = false;
    bool looksAtPlayer_ = false;
};

struct TeslaBossAttackModFSMData final : WalkingBossAttackModFSMData {
    TeslaBossAttackModFSMData() { weapon = "TeslaFire"; }
};

class TeslaBossAttackModFSM final : public BulletBossAttackModFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<TeslaBossAttackModFSMData>();
    }
    void OnStarted() override;

protected:
    void Attack() override;
    bool CanWalk() const override;

private:
    Ref<TeslaBoss> teslaBoss_;
};

// Nothing hurts the Tesla boss on the way to his safe place, nor there.
class NoHitBetweenStates final : public Component, public ICheckDamageImmunity {
public:
    bool CanBeHit(HitType hitType, Vec3 hitDirection) const override;
};

}  // namespace game
