#pragma once
#include "game/base/timer_service.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace engine {
struct Template;
}

namespace game {

// A weapon with a twin in the other hand. The hands may strike in turn.
class WeaponVisualDuals : public WeaponVisual {
public:
    bool alternateHandsInAttack = false;
    const Template* twinPrefab = nullptr;  // has a WeaponVisual, whose parts are taken

    Vec3 GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const override;

protected:
    void PlaceTwins() override;
    void OnAimStart(IHittable* target) override;
    void OnProjectileLaunch(PlayerProjectile* projectile) override;
    void OnAttackInstant(IHittable* target, Vec3 startPos, Vec3 endPos) override;

    void TakeParts(const Template& of, Parts& into);

private:
    const Parts& Current() const { return counter_ % 2 ? twinParts_ : parts; }
    Parts& Current() { return counter_ % 2 ? twinParts_ : parts; }
    Parts& Previous() { return counter_ % 2 ? parts : twinParts_; }

    Parts twinParts_;
    int counter_ = 0;  // shots so far; the hands take turns
};

// Two blades that the hero carries on his back, and takes in his hands to fight.
class WeaponVisualKatanas final : public WeaponVisualDuals {
public:
    const Template* leftBackWeaponPrefab = nullptr;
    const Template* rightBackWeaponPrefab = nullptr;

    void Show(bool visible) override;

protected:
    void PlaceTwins() override;
    void OnAttackOrder(IHittable* target) override;

private:
    void TakeInHands(bool taken);

    Parts leftBackParts_, rightBackParts_;
    TimerHandle sheatheTimer_;
    bool weaponsTaken_ = false;
    bool currentVisible_ = true;
};

}  // namespace game
