#pragma once
#include <functional>
#include <memory>

#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_places.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/attack_visualisers.h"
#include "game/weapons/visuals/weapon_visual.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/models.h"

// The parts from which the templates of weapons are built.
namespace game {

class WeaponModificationSO;
class WeaponRangedAttackElement;

// A weapon's reach and timing, in metres and seconds.
struct WeaponRhythm {
    float reach = 2;
    float delay = 0.2f;  // time from the attack's order to its hit
    float cooldown = 1;
};

// How the hero holds and moves the weapon.
struct WeaponHandling {
    HitStyle style = HitStyle::Slash;
    bool eitherOfTwo = false;  // uses this style or the next one, at random
    bool twoHanded = false;
    ShakeType shake = ShakeType::Strong;
    AudioPlace soundOfOrder = AudioPlace::None, soundOfHit = AudioPlace::None;
    const Template* trace = nullptr;  // the light that marks the path of a blow
    BodyPart hand = BodyPart::HandR;
    Vec3 place{0}, turn{0};  // the weapon's position and rotation in the hand
    // True: the weapon is turned to point at the target; false: only the hero's chest turns to it.
    bool points = false;
    std::unique_ptr<WeaponSimpleAttackVisualiser> visualiser;  // null for the simple one
};

using SetUpGameplay = std::function<void(WeaponGameplayController&)>;

// `setUp` is called last, and may change any of the usual settings.
void AddGameplay(SceneObject& weapon, const WeaponRhythm& rhythm,
                 std::shared_ptr<IWeaponAttackElement> element, const SetUpGameplay& setUp = nullptr);

// Fills `parts` with components and children that the weapon's object has already.
void SetUpParts(WeaponVisual::Parts& parts, SceneObject& weapon, WeaponHandling handling);

template <typename Visual = WeaponVisual, typename SetUp>
Visual& AddVisual(SceneObject& weapon, WeaponHandling handling, SetUp setUp) {
    return weapon.AddComponent<Visual>([&](Visual& visual) {
        visual.hasCircle = true;
        SetUpParts(visual.parts, weapon, std::move(handling));
        setUp(visual);
    });
}
inline WeaponVisual& AddVisual(SceneObject& weapon, WeaponHandling handling) {
    return AddVisual(weapon, std::move(handling), [](WeaponVisual&) {});
}

// Gives the weapon a modification that works without an upgrade. The caller must keep the modification for as
// long as the game runs.
SetUpGameplay Carries(const std::shared_ptr<WeaponModificationSO>& modification);

// For a weapon that burns, freezes, eats or flattens its victims. Otherwise zombies whom it kills would also
// be cut in two.
void LeavesBodiesWhole(SceneObject& weapon);

// --- thrown weapons
std::shared_ptr<WeaponRangedAttackElement> Launches(const Template& projectile);
// The mesh of a projectile, to be shown in the hand that throws it.
std::shared_ptr<Mesh> ModelOf(const Template& projectile);
// Hides the weapon after a throw, and lets it grow back while it reloads.
void GrowsBack(WeaponVisual& visual);
// Adds everything that a thrown weapon needs.
void AddThrower(SceneObject& weapon, const Template& projectile, const WeaponRhythm& rhythm, AudioPlace sound,
                const SetUpGameplay& setUp = nullptr);

// --- guns. Shots flash at the muzzle (relative to the hand); those that hit at once also draw a ray.
RayTrailRenderer AddRay(SceneObject& muzzle, Color color);
WeaponHandling Gun(SceneObject& weapon, Vec3 muzzle, HitStyle style, AudioPlace sound);
std::shared_ptr<WeaponRangedAttackElement> ShootsRays(bool piercing = false);

// The turn of a blade in the hand of a hero who is only shown in a menu. Without it, the blade would point at
// the player, who would see only its tip.
constexpr Vec3 kBladeUp{-80, 0, -22};  // degrees

// The light that marks the path of a blow: a crescent for blades, and a ring, which grows to a radius of one
// metre, for weapons that hit all around.
extern const Template kSlashTrace, kSweepTrace;

}  // namespace game
