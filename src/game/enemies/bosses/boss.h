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
    std::vector<std::vector<Vec3>> patrolPointsGroups;  // with Patrol, his rounds from phase to phase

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
    // One step of his attack; false when he gives it up.
    virtual bool ActAttack(float delta) = 0;
    virtual void OnPhaseEnded() {}
    // Of every hit, the deadly one too.
    virtual void OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse);

private:
    void TakeRound();
    bool ShootsInVain(float delta);
    bool ComesNearer(float delta);  // to whom he has shot at in vain
    bool IsNear() const;            // as near to his target as he comes by himself

    Ref<BossPhasesModFSM> phases_;
    Ref<EnemyArrow> enemyArrow_;
    bool active_ = false;
    bool isLookingAtPlayer_ = false;
    size_t currentPatrolPointsGroup_ = 0;
    float inVain_ = 0;  // seconds that his bullets have met nothing but a wall; used up while he comes nearer
};

// Attacks while he sees somebody, and goes through with what he has begun.
class BossFSM final : public BossBaseFSM {
protected:
    bool ActAttack(float delta) override;
};

// Sprays, and goes on for a while when nobody is there any more. Hurt, he leaves a trail.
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
    std::optional<float> height_;  // that he keeps
};

}  // namespace game
