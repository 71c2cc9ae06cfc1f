#pragma once
#include <memory>
#include <vector>

#include "game/core/sound/audio_places.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/bosses/toxic_trails.h"

namespace engine {
struct Template;
}

namespace game {

class ParticlesSound;

// A puddle that gives its buff to the hero as long as he stands in it.
class ToxicZone final : public Component, public IModifierZone {
public:
    float lifetime = 3;  // seconds; 0: it stays
    float timer = 0;     // seconds that the hero must spend in the puddle first
    std::shared_ptr<Buff> appliedModifier;

    void SetAppliedModifier(std::shared_ptr<Buff> modifier) override {
        appliedModifier = std::move(modifier);
    }
    void DisableBuff() { playerInside_ = false; }

    void OnStarted() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Ref<CharacterBuffHost> host_;
    bool playerInside_ = false;
};

// Poison in the hero. It loses a stack whenever its time is up; each but the last hurts him.
class ToxicCharacterBuff final : public Buff {
public:
    const Template* vfxPrefab = nullptr;  // on the hero
    float damage = 0.5f;                  // for each lost stack
    int maxStacks = 4;
    std::vector<AudioPlace> audioPlaces;  // from the weakest to the strongest

    int Stacks() const { return stacks_; }
    void SetDamage(float value) override { damage = value; }
    // The sound for this fraction of the full strength; None when there are no sounds.
    AudioPlace GetAudioPlace(float percent) const;

    std::shared_ptr<Buff> Clone() const override { return std::make_shared<ToxicCharacterBuff>(*this); }
    void Apply() override;
    void ReverseApply() override;
    void Tick(float deltaTime) override;
    bool ShouldRemove() const override { return stacks_ <= 1 && IsTimerEnded(); }
    void CombineBuff(const Buff&) override { stacks_ = maxStacks; }

private:
    void PlaySound();
    void UpdateColor();

    int stacks_ = 0;
    Ref<SceneObject> effect_;
    Ref<ParticlesSound> emitter_;
};

}  // namespace game
