#include "game/level_content/props/explosive_barrel.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/core/effects/explosion.h"
#include "templates/level_content/props/broken_pieces.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/level_content/props/props.h"

// The explosive barrel: red, with a flame on its lid.
namespace game {
namespace {
PropModel RedBarrel() {
    constexpr Color kRed = Color::Hex(0xe8322f), kDark = Color::Hex(0x5a1720), kYellow = Color::Hex(0xffc21f);
    PropModel barrel;  // made of three rings, into which it bursts
    barrel.Tube(kRed, 0.3f, 0.37f, kZero).Tube(kYellow, 0.31f, 0.2f, {0, 0.36f, 0});
    barrel.Tube(kRed, 0.3f, 0.37f, {0, 0.55f, 0});
    for (const float height : {0.04f, 0.84f}) barrel.Tube(kDark, 0.32f, 0.05f, {0, height, 0});
    barrel.Tube(kYellow, 0.25f, 0.03f, {0, 0.91f, 0});
    return barrel.Box(kDark, {0.14f, 0.02f, 0.3f}, {0, 0.94f, 0}, {0, 45, 0})
        .Box(kDark, {0.14f, 0.02f, 0.3f}, {0, 0.94f, 0}, {0, -45, 0});
}

void BuildExplosiveBarrel(SceneObject& object, const ThingSettings&) {
    SceneObject& look = AddPart(object, "barrel", RedBarrel());
    SceneObject& pieces = AddPieces(object, *look.GetComponent<MeshRenderer>(), 3);
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({0.56f, 0.92f, 0.56f});
        box.SetCenter({0, 0.46f, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) {
        body.SetMass(45);
        // The barrel can't fall over: characters who push a lying barrel would climb onto it.
        body.FreezeRotation(true, false, true);
    });
    object.AddComponent<ExplosiveBarrel>([&](ExplosiveBarrel& barrel) {
        barrel.audioPlace = AudioPlace::Explosion;
        barrel.brokenParent = &pieces;
        barrel.clear = &object;
        barrel.explosionEffect = &kExplosionEffect;
        barrel.damage = 3;
        barrel.power = 2.5f;
    });
}
}  // namespace

void AddExplosiveBarrels(ThingCatalogue& catalogue) { catalogue.Add("explosive", BuildExplosiveBarrel); }

}  // namespace game
