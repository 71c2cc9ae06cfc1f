#pragma once
#include <memory>

#include "engine/physics/layers.h"
#include "game/base/pool.h"
#include "game/character/reflection_text.h"
#include "game/core/units/hit.h"
#include "game/core/units/unit_role.h"
#include "game/player/inventory/player_perk.h"

namespace game {

class ConstantDirectionProjectile;
class IHittable;

// May ward off a hit on the hero; a shot goes back to his enemies. Hits of the types Indirect and
// UnreflectableDirect always get through.
class ReflectionPerk final : public PlayerPerk {
public:
    float reflectionChance = 1;
    float projectileSpeedIncrease = 2;  // factor
    float chanceToReflectInOwnerProjectile = 0.2f;
    float chanceToReflectinOwnerInstant = 0.2f;
    UnitRole newTargetsRole = UnitRole::Enemy;
    LayerMask wallsMask = masks::kWalls;
    LayerMask propsMask = masks::kAll;  // things that a returned strike breaks on its way
    const Template* trail = nullptr;    // shows a returned strike; has a LineRenderer
    Color trailColor = Color::Hex(0x8ff2ff);
    float trailLifetime = 0.25f;  // seconds in which the trail fades
    const Template* reflectionTextPrefab = nullptr;
    float reflectionTextHeight = 2.95f;

    void OnStarted() override;

private:
    void OnPreDamage(HitType hitType, Component* source, float& damage);
    void ReturnProjectile(Component* source);
    void StrikeBack(Component* source);
    IHittable* FindTarget(Vec3 towards, const SceneObject* attacker, float chanceOfAttacker) const;
    void ShowTrail(Vec3 start, Vec3 end) const;
    void ReturnText(ReflectionText& text) { texts_->Return(text); }

    std::unique_ptr<Pool<ReflectionText>> texts_;
};

}  // namespace game
