#pragma once
#include "game/enemies/body/buffs.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

// Cold that gets into the hero's bones: each dose slows him more, the last one holds him where he is. It
// thaws by itself.
class FreezeCharacterBuff final : public Buff {
public:
    float slowPerStack = 0.2f;  // part of his speed
    int maxStacks = 4;
    const Template* vfxPrefab = nullptr;  // on the hero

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
    float slowDownBefore_ = 1;  // his multiplier without the cold
};

}  // namespace game
