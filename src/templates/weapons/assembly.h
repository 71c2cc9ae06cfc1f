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

// What the templates of weapons are put together from.
namespace game {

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
    Vec3 place{0}, turn{0};           // in the hand
};

using SetUpGameplay = std::function<void(WeaponGameplayController&)>;
using SetUpVisual = std::function<void(WeaponVisual&)>;

// One mesh, worn by the weapon itself.
MeshRenderer& AddModel(SceneObject& weapon, const std::shared_ptr<Mesh>& mesh);

// `setUp` exchanges what is not as usual.
void AddGameplay(SceneObject& weapon, const WeaponRhythm& rhythm,
                 std::shared_ptr<IWeaponAttackElement> element, const SetUpGameplay& setUp = nullptr);

// Fills the parts of a weapon in his hand that is swung, thrown or shot.
void SetUpParts(WeaponVisual::Parts& parts, SceneObject& weapon, const WeaponHandling& handling,
                std::unique_ptr<WeaponSimpleAttackVisualiser> visualiser =
                    std::make_unique<WeaponSimpleAttackVisualiser>());

template <typename Visual = WeaponVisual, typename SetUp>
Visual& AddVisual(SceneObject& weapon, const WeaponHandling& handling, SetUp setUp) {
    return weapon.AddComponent<Visual>([&](Visual& visual) {
        visual.hasCircle = true;
        SetUpParts(visual.parts, weapon, handling);
        setUp(visual);
    });
}
inline WeaponVisual& AddVisual(SceneObject& weapon, const WeaponHandling& handling) {
    return AddVisual(weapon, handling, [](WeaponVisual&) {});
}

// A crescent that flashes where a blade went.
extern const Template kSlashTrace;

}  // namespace game
