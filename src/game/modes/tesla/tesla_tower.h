#pragma once
#include "engine/scene/component.h"
#include "game/modes/tesla/tesla_lightning.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class RadiusDrawer;

// A tower that charges up again and again, and then strikes the hero if he is near and in its sight.
class TeslaTower final : public Component {
public:
    using Lightning = TeslaLightning;

    Lightning lightning;
    Ref<RadiusDrawer> weaponRadius;
    Ref<SpriteRenderer> attackVisualization;  // a disc, one metre wide at scale 1; grows with the charge
    Ref<Component> animator;                  // may be null; enabled during an attack
    Ref<ParticleSystem> attackParticle, activeParticle;
    float hitDistance = 4;  // metres
    float startDelay = 0;   // seconds, like the two below
    float delay = 3;        // length of each charge
    float attackingTime = 1.6f;
    float damageAmount = 1;
    float damageImpulse = 15;

    static Vec3 HitPosition();  // the place at which the tower hits the hero
    float Charge() const;       // 0 to 1, as the disc shows it; stays 1 until the attack is over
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
