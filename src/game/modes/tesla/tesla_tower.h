#pragma once
#include "engine/scene/component.h"
#include "game/modes/tesla/tesla_lightning.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class RadiusDrawer;

// Charges up and strikes the hero, round after round, when he stands near it and in its sight.
class TeslaTower final : public Component {
public:
    using Lightning = TeslaLightning;

    Lightning lightning;
    Ref<RadiusDrawer> weaponRadius;
    Ref<SpriteRenderer> attackVisualization;  // a disc of one unit that grows while it charges
    Ref<Component> animator;                  // may be none; enabled during an attack
    Ref<ParticleSystem> attackParticle, activeParticle;
    float hitDistance = 4;  // metres
    float startDelay = 0;   // seconds, as the two below
    float delay = 3;        // of each charge
    float attackingTime = 1.6f;
    float damageAmount = 1;
    float damageImpulse = 15;

    static Vec3 HitPosition();  // the hero's
    float Charge() const;       // 0 to 1, as the disc shows it; full until an attack is over
    void Disable();

    void OnStarted() override;

private:
    Routine Run();
    void BeginCharge();
    Routine StrikeOnce();
    bool CanHit() const;
    void Strike();
    void SetAttacking(bool attacking);

    bool isAttacking_ = false;
    Color attackColor_;
    float toWhiteTime_ = 0, toRedTime_ = 0;  // seconds
};

}  // namespace game
