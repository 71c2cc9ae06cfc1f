#pragma once
#include <memory>
#include <vector>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Material;
class ParticleSystem;
class Renderer;
struct Template;
}  // namespace engine

namespace game {

class EnemySkinHost;

// The ice on an enemy: how he looks in it, and how it bursts.
class FreezeEffect {
public:
    static constexpr float DeathVfxY = 0.5f;  // metres over the hips

    const Template* iceSmokeVfx = nullptr;  // plays while the enemy is frozen
    const Template* deathVfx = nullptr;
    std::shared_ptr<Material> frozenMaterial;

    void PlayIceSmokeVfx(const EnemySkinHost& skin);
    void StopVfx();
    void SetFrozenMaterials(const EnemySkinHost& skin);
    void SetDefaultMaterials();  // the materials from before the ice
    bool IsFrozen() const { return !worn_.empty(); }
    // Hides the enemy's body and lets splinters fly.
    void PlayDeathVfx(const EnemySkinHost& skin, float height = DeathVfxY);

private:
    struct Worn {
        Ref<Renderer> renderer;
        std::shared_ptr<Material> material;
    };
    std::vector<Worn> worn_;
    Ref<ParticleSystem> smoke_;
};

}  // namespace game
