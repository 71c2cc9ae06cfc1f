#pragma once
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/freeze_effect.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;
class IHittable;

// The enemy is frozen solid. When he is killed in the ice, he bursts.
class EnemyFreezeBuff final : public Buff {
public:
    FreezeEffect ice;

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<EnemyFreezeBuff>(*this); }
    void Apply() override;
    void ReverseApply() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    void Unfreeze();

    Ref<EnemyFSM> enemy_;
};

// The enemy moves, turns and strikes slower, until the buff's time is up or somebody hits him.
class EnemySlowBuff final : public Buff {
public:
    const Template* vfxPrefab = nullptr;
    float slowK = 0.5f;  // factor on the enemy's speed

    EnemySlowBuff() { endsWhenHurt = true; }

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<EnemySlowBuff>(*this); }
    void Apply() override;
    void ReverseApply() override;

private:
    void OnDeath(Component*, IHittable*, float, Vec3) { ReverseApply(); }

    Ref<ParticleSystem> vfx_;
    bool reversed_ = false;
};

}  // namespace game
