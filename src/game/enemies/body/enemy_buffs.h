#pragma once
#include <vector>

#include "game/enemies/body/buffs.h"

namespace engine {
class Animator;
class Material;
class ParticleSystem;
class Renderer;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;
class IHittable;

// The enemy is frozen solid. Killed so, he bursts.
class EnemyFreezeBuff final : public Buff {
public:
    const Template* iceSmokeVfx = nullptr;  // while he is frozen
    const Template* deathVfx = nullptr;
    std::shared_ptr<Material> frozenMaterial;

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<EnemyFreezeBuff>(*this); }
    void Apply() override;
    void ReverseApply() override;

private:
    struct Worn {
        Ref<Renderer> renderer;
        std::shared_ptr<Material> material;
    };
    void PutOnIce();
    void Unfreeze();
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    Ref<EnemyFSM> enemy_;
    Ref<ParticleSystem> smoke_;
    std::vector<Worn> worn_;  // what he looks like under the ice; empty without it
};

// The enemy moves, turns and strikes slower, until somebody hits him.
class EnemySlowBuff final : public Buff {
public:
    const Template* vfxPrefab = nullptr;
    float slowK = 0.5f;  // times his speed

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<EnemySlowBuff>(*this); }
    void Apply() override;
    void ReverseApply() override;

private:
    void OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse) { ReverseApply(); }

    Ref<ParticleSystem> vfx_;
    bool reversed_ = false;
};

}  // namespace game
