#pragma once
#include "engine/animation/curve.h"
#include "engine/tweens/tween.h"
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// The hero throws goo towards enemies who hit him. Where it lands, it becomes a trap.
class PlaceTrapPerk final : public PlayerPerk {
public:
    float flyDuration = 0.5f;                         // seconds
    float timeDelay = 5;                              // seconds between two throws
    Vec2 distance{2.5f, 4};                           // shortest and longest throw, metres
    float circleArea = 2;                             // metres around the aim in which the goo may land
    Curve flyYCurve{{{0, 1}, {0.4f, 2.2f}, {1, 0}}};  // the goo's height during its flight
    const Template* flyFX = nullptr;                  // the goo in the air
    const Template* splashFx = nullptr;               // shown on the hero when he throws
    const Template* trapPrefab = nullptr;             // with a BlackgooTrapAI

    void OnStarted() override;

private:
    void OnDamage(HitType, Component* source, float);
    Vec3 FindLanding(Component* source) const;
    void Throw(Vec3 landing);

    bool canHit_ = true;
};

}  // namespace game
