#pragma once
#include <memory>
#include <vector>

#include "game/core/sound/audio_places.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace engine {
class Animator;
class ParticleSystem;
}  // namespace engine

namespace game {

class AudioEmitter;
class Buff;
class ParticlesOverlap;

struct SprayAttackModData : AttackModData {
    float streamDamage = 0.5f;
    float streamDamageRate = 0.2f;  // seconds between two hits of the stream
    float modifierRate = 0.3f;      // seconds between two doses of SprayModifier
    float modifierDamage = 0.05f;   // each time that the poison hurts the hero
    float rotationSpan = 70;        // degrees to each side
    float rotationTime = 3;         // seconds for a full swing: to both sides and back to the middle
    float stateTime = 3;            // seconds that the enemy goes on spraying without a target
    void Read(const TuningRow& row) override;
};

// A stream that swings from side to side. It hurts at once, and may poison or chill the hero.
class SprayAttackModFSM final : public Tuned<ConeAttackModFSM, SprayAttackModData> {
public:
    Ref<ParticleSystem> shootVfx;
    Ref<ParticlesOverlap> particlesOverlap;
    AudioPlace attackSound = AudioPlace::Boss_Acid_Attack;
    AudioPlace hitSound = AudioPlace::Boss_Acid_Hit;
    std::shared_ptr<Buff> SprayModifier;  // such as poison or frost; null: the stream only hurts

    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override;
    void Disable() override;
    bool IsAggroed() const override;
    void SlowDown(float coefficient) override;
    void ResetSlowness() override;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { StopStream(); }

protected:
    void StopHearing() override;

private:
    void Init();
    void StopStream();
    bool AttacksHero() const;
    void OnParticlesHit();
    void WetOldFriends();
    void HitByStream();
    void Poison();

    Ref<Animator> animator_;
    Ref<AudioEmitter> audioEmitter_;
    bool inited_ = false;
    float streamDamageTimer_ = 0;
    float modifierTimer_ = 0;
    float sprayAnimTimer_ = 0;
    float rotationTimer_ = 0;
    float startAngle_ = 0;
    float stateTimer_ = 0;  // seconds left to spray without a target
    std::vector<float> startParticlesSpeed_;
};

}  // namespace game
