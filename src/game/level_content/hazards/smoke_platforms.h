#pragma once
#include <memory>
#include <vector>

#include "engine/core/interface_ref.h"
#include "game/core/units/smoke_cover.h"
#include "game/core/units/targets.h"

namespace engine {
class Material;
class ParticleSystem;
}  // namespace engine

namespace game {

class EnemyFSM;

using SmokeUnits = std::vector<InterfaceRef<ITarget>>;

// Smoke over a part of the floor. It hides whoever stands in it.
class SmokePlatform final : public Component {
public:
    Ref<ParticleSystem> particleSystem;
    std::shared_ptr<Material> fadeMaterial;  // the smoke's material while the hero sees into it

    const SmokeUnits& Targets() const { return targets_; }
    void ShowSmoke();
    void HideSmoke();

    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void OnDeath(Component* source, IHittable* unit, float damage, Vec3 impulse);
    void OnNewEnemy(EnemyFSM& enemy);
    void Leave(const ITarget& unit);

    SmokeUnits targets_;
    std::shared_ptr<Material> smokeMaterial_;
};

// Tells the units of the level when they come into smoke and out of it, and when the hero, in smoke himself,
// sees into it.
class SmokePlatformsController final : public SmokeCover {
public:
    float playerVision = 4;   // metres
    float enemyVision = 2;    // metres to the middle of a patch whose units an enemy in smoke may see
    int framesPerUpdate = 2;  // ticks from one update to the next

    std::vector<ITarget*> GetTargetsInPosition(Vec3 position) const override;
    bool ShowsUnit(const ITarget& unit) const override;
    bool Covers(Vec3 position) const override;
    bool CanPlayerSeePlatform(const SmokePlatform& platform) const;

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnNewEnemy(EnemyFSM& enemy);

    std::vector<Ref<SmokePlatform>> smokePlatforms_;
    SmokeUnits previousInSmoke_, previousShowedInSmoke_;
};

}  // namespace game
