#include "templates/weapons/hero_attack.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"
#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/reach_rings.h"
#include "game/weapons/visuals/weapon_visual.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

// The light of the weapon's range: almost clear inside, with a bright rim, and a thin shade inside the rim
// that makes it visible on pale floors.
const std::shared_ptr<Material>& ReachPaint() {
    static const auto paint = [] {
        constexpr int kLength = 128, kRim = 3, kShade = 2;
        Picture picture(kLength, 1);
        for (int x = 0; x < kLength; ++x) {
            const bool isRim = x >= kLength - kRim, isShade = !isRim && x >= kLength - kRim - kShade;
            uint8_t* pixel = picture.At(x, 0);
            std::fill(pixel, pixel + 3, isShade ? uint8_t{70} : uint8_t{255});
            pixel[3] = isRim ? 215 : isShade ? 60 : static_cast<uint8_t>(x / 6);
        }
        auto material = std::make_shared<Material>("unlit_transparent");
        material->SetTexture("_MainTex", std::make_shared<Texture>(std::move(picture)));
        return material;
    }();
    return paint;
}

}  // namespace

FieldOfView& AddReachLight(SceneObject& floor) {
    MeshRenderer& renderer = floor.AddComponent<MeshRenderer>([](MeshRenderer& shown) {
        shown.SetSharedMaterial(ReachPaint());
        shown.castsShadows = shown.receivesShadows = false;
    });
    return floor.AddComponent<FieldOfView>([&](FieldOfView& made) {
        made.renderer = &renderer;
        made.meshResolution = 0.25f;
    });
}

void AddAttack(SceneObject& hero) {
    hero.AddComponent<AttackerModule>();
    SceneObject& ring = hero.AddChild("Reach");
    ring.SetLocalPosition({0, flat::kLight, 0});
    FieldOfView& light = AddReachLight(ring);
    ring.AddComponent<WeaponRadiusShower>([&](WeaponRadiusShower& shower) { shower.fov = &light; });
}

SceneObject& GiveWeapon(const WeaponKind& kind) {
    AttackerModule& attacker = *AttackerModule::instance;
    if (WeaponGameplayController* old = attacker.Weapon()) old->GetComponent<WeaponVisual>()->DestroySelf();
    Character& hero = *Character::instance;
    SceneObject& weapon = Instantiate(WeaponTemplate(kind));
    WeaponVisual& visual = *weapon.GetComponent<WeaponVisual>();
    WeaponGameplayController& gameplay = *weapon.GetComponent<WeaponGameplayController>();
    visual.InitAndPlace(&gameplay, hero.Animations(), hero.SkinHost());
    gameplay.Init(visual);
    attacker.SetWeapon(&gameplay, kind.id);
    return weapon;
}

}  // namespace game
