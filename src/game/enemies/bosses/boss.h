#pragma once
#include <vector>

#include "game/enemies/bosses/bossable.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

class BossPhasesModFSM;
class BossToxicTrail;
class EnemyArrow;

// A boss who is thrown into another phase whenever he has lost a whole health point. He hears nothing and
// waits for his fight to begin.
class BossBaseFSM : public EnemyFSM, public IBossable {
public:
    enum class PhasesType { Default, Patrol, Rotational };

    PhasesType phasesType = PhasesType::Default;
    // With PhasesType::Patrol, the boss's round in each phase.
    std::vector<std::vector<Vec3>> patrolPointsGroups;

    const std::string& GetId() const override { return id; }
    SceneObject& GetTransform() const override { return Object(); }
    void StartFight() override;
    void ActivateArrow(bool active) override;
    void LookAtPlayer(bool look) override { isLookingAtPlayer_ = look; }

    bool IsBoss() const override { return true; }
    void Alert(Vec3) override {}
    void Stun(HitType type, Vec3 direction) override;
    void Unstun() override;

    void OnCreated() override;

protected:
    void Cycle(float delta) override;
    // One tick of the boss's attack; false when he gives it up.
    virtual bool ActAttack(float delta) = 0;
    virtual void OnPhaseEnded() {}
    // Called at every hit, also the deadly one.
    virtual void OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse);

private:
    void TakeRound();
    bool ShootsInVain(float delta);
    bool ComesNearer(float delta);  // whether the boss still walks towards a target that no bullet reached
    bool IsNear() const;            // the boss is as near to his target as he comes by himself

    Ref<BossPhasesModFSM> phases_;
    Ref<EnemyArrow> enemyArrow_;
    bool active_ = false;
    bool isLookingAtPlayer_ = false;
    size_t currentPatrolPointsGroup_ = 0;
    // Seconds for which the bullets have only met walls; counts down while the boss comes nearer.
    float inVain_ = 0;
};

// A boss who attacks while he sees a target, and finishes an attack that he has begun.
class BossFSM final : public BossBaseFSM {
protected:
    bool ActAttack(float delta) override;
};

// A boss who sprays, and goes on for a while without a target. After a hit he leaves a trail of puddles.
class BossStreamFSM final : public BossBaseFSM {
public:
    Ref<BossToxicTrail> trail;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    bool ActAttack(float delta) override;
    void OnPhaseEnded() override;
    void OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    std::optional<float> height_;  // the height that the boss keeps
};

}  // namespace game
