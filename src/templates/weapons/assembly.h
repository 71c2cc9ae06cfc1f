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

// What the templates of weapons are put together from.
namespace game {

class WeaponModificationSO;
class WeaponRangedAttackElement;

// How far, how soon and how often. Units and seconds.
struct WeaponRhythm {
    float reach = 2;
    float delay = 0.2f;  // from the order to the hit
    float cooldown = 1;
};

// How the hero uses it.
struct WeaponHandling {
    HitStyle style = HitStyle::Slash;
    bool eitherOfTwo = false;  // this style or the next
    bool twoHanded = false;
    ShakeType shake = ShakeType::Strong;
    AudioPlace soundOfOrder = AudioPlace::None, soundOfHit = AudioPlace::None;
    const Template* trace = nullptr;  // of the blow, along its way
    BodyPart hand = BodyPart::HandR;
    Vec3 place{0}, turn{0};  // in the hand
    bool points = false;     // its forward is to point at who is attacked; else his chest turns there
    std::unique_ptr<WeaponSimpleAttackVisualiser> visualiser;  // none: the simple one
};

using SetUpGameplay = std::function<void(WeaponGameplayController&)>;

// `setUp` exchanges what is not as usual.
void AddGameplay(SceneObject& weapon, const WeaponRhythm& rhythm,
                 std::shared_ptr<IWeaponAttackElement> element, const SetUpGameplay& setUp = nullptr);

// Fills the parts of a weapon from what hangs on its object already.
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

// What the weapon does to whom it hits, from the start. Keep the modification for as long as the game runs.
SetUpGameplay Carries(const std::shared_ptr<WeaponModificationSO>& modification);

// For a weapon that burns, eats or flattens the dead: else zombies would lie there in two halves as well.
void LeavesBodiesWhole(SceneObject& weapon);

// --- what is thrown
std::shared_ptr<WeaponRangedAttackElement> Launches(const Template& projectile);
// The mesh of a projectile, for the hand that throws it.
std::shared_ptr<Mesh> ModelOf(const Template& projectile);
// Gone from the hand until the next is ready.
void GrowsBack(WeaponVisual& visual);
// A whole weapon of that sort.
void AddThrower(SceneObject& weapon, const Template& projectile, const WeaponRhythm& rhythm, AudioPlace sound,
                const SetUpGameplay& setUp = nullptr);

// --- what shoots. It flashes at the muzzle, which is a place in the hand; a ray of it can be seen.
RayTrailRenderer AddRay(SceneObject& muzzle, Color color);
WeaponHandling Gun(SceneObject& weapon, Vec3 muzzle, HitStyle style, AudioPlace sound);
std::shared_ptr<WeaponRangedAttackElement> ShootsRays(bool piercing = false);

// Hands that only show a weapon point at the player, who would see nothing of a blade but its tip.
constexpr Vec3 kBladeUp{-80, 0, -22};  // degrees

// Light where a blow went: a crescent for blades, a ring for what hits all around, which grows to one unit.
extern const Template kSlashTrace, kSweepTrace;

}  // namespace game
