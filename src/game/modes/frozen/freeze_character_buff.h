#pragma once
#include "game/enemies/body/buffs.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

// Slows the hero down by cold. Each time the buff is added it slows him more, up to a standstill. It wears
// off by itself.
class FreezeCharacterBuff final : public Buff {
public:
    float slowPerStack = 0.2f;  // fraction of the hero's speed
    int maxStacks = 4;
    const Template* vfxPrefab = nullptr;  // shown on the hero

    int Stacks() const { return stacks_; }

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<FreezeCharacterBuff>(*this); }
    bool ShouldRemove() const override { return stacks_ <= 0; }
    void CombineBuff(const Buff& buff) override;
    void Apply() override;
    void ReverseApply() override;
    void Tick(float deltaTime) override;

private:
    void UpdateColor();
    void UpdateCharacterSpeed();

    int stacks_ = 0;
    Ref<ParticleSystem> vfxInstance_;
    float slowDownBefore_ = 1;  // the hero's SlowDownSpeedMultiplier without the cold
};

}  // namespace game
