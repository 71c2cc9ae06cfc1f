#include "templates/weapons/hero_attack.h"

#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/core/play/gameplay.h"
#include "game/player/character/character.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/reach_rings.h"
#include "game/weapons/visuals/weapon_visual.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

// Until the inventory does it.
class ArmsHero final : public Component {
public:
    void OnStarted() override { Gameplay::EventStarted.Add<&ArmsHero::Arm>(this); }

private:
    void Arm() {
        if (!AttackerModule::instance->Weapon()) GiveWeapon(WeaponKinds().front());
    }
};

}  // namespace

void AddAttack(SceneObject& hero) {
    static const auto light = std::make_shared<Material>("unlit_transparent", Color::Hex(0xffffff, 0.4f));
    hero.AddComponent<AttackerModule>();
    hero.AddComponent<ArmsHero>();
    SceneObject& ring = hero.AddChild("Reach");
    ring.SetLocalPosition({0, 0.04f, 0});
    ring.AddComponent<MeshRenderer>([](MeshRenderer& renderer) {
        renderer.SetSharedMaterial(light);
        renderer.castsShadows = renderer.receivesShadows = false;
    });
    auto& shape = ring.AddComponent<WeaponRadiusSimple>([](WeaponRadiusSimple& made) { made.width = 0.06f; });
    ring.AddComponent<WeaponRadiusShower>([&](WeaponRadiusShower& shower) { shower.ring = &shape; });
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
