#pragma once
#include <memory>

#include "engine/routines/routine.h"
#include "game/core/sound/audio_places.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
class Material;
class Texture;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;

// Whom the weapon kills burns away, and leaves nothing that others could find.
class FireballModSO final : public WeaponModificationSO {
public:
    // What a burning body wears.
    struct MaterialChanger {
        Color color = kWhite, hColor = kWhite, sColor = Color::Hex(0x8c8090);
        float rampThreshold = 0.5f, rampSmooth = 0.3f;
        std::shared_ptr<Texture> dissolveMap, dissolveRamp;  // none: plain
        float dissolveGradientWidth = 0.12f;

        std::shared_ptr<Material> Change(const Material& baseMaterial) const;
        static void RefreshDissolve(Material& instance, float dissolveValue);
    };

    MaterialChanger materialChanger;
    float dissolveTime = 1;           // seconds; at 1 nothing is left
    const Template* flame = nullptr;  // at his body
    AudioPlace dissolveSound = AudioPlace::Fireball_Burn;

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine DissolveRoutine(EnemyFSM& enemy);
};

}  // namespace game
