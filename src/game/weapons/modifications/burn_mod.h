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

// An enemy whom the weapon kills burns away, so that other enemies find no corpse.
class FireballModSO final : public WeaponModificationSO {
public:
    // Makes the material of a burning body.
    struct MaterialChanger {
        Color color = kWhite, hColor = kWhite, sColor = Color::Hex(0x8c8090);
        float rampThreshold = 0.5f, rampSmooth = 0.3f;
        std::shared_ptr<Texture> dissolveMap, dissolveRamp;  // null: white
        float dissolveGradientWidth = 0.12f;

        std::shared_ptr<Material> Change(const Material& baseMaterial) const;
        static void RefreshDissolve(Material& instance, float dissolveValue);
    };

    MaterialChanger materialChanger;
    float dissolveTime = 1;           // seconds; the body needs 1 to vanish, so with less a part of it stays
    const Template* flame = nullptr;  // on the enemy's body
    AudioPlace dissolveSound = AudioPlace::Fireball_Burn;

    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine DissolveRoutine(EnemyFSM& enemy);
};

}  // namespace game
