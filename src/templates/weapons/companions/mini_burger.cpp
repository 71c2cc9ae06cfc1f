#include "game/weapons/companions/mini_burger.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/tweens/object_tweens.h"
#include "game/weapons/companions/everywhere_walker.h"
#include "templates/core/effects/explosion.h"
#include "templates/projectiles/flying_parts.h"
#include "templates/weapons/companions/companions.h"

namespace game {
namespace {
constexpr Color kBun = Color::Hex(0xe09a45), kMeat = Color::Hex(0x6b3a24), kSalad = Color::Hex(0x6bd14a);
constexpr Color kCheese = Color::Hex(0xffc833), kSeed = Color::Hex(0xfff0c8), kEye = Color::Hex(0x20242c);

std::shared_ptr<Mesh> BurgerMesh() {
    Mesh burger = shapes::Cylinder(0.25f, 0.1f, 16, 0.03f).Paint(kBun).Move({0, 0.17f, 0});
    burger.Add(shapes::Cylinder(0.27f, 0.06f, 16, 0.02f).Paint(kMeat), {0, 0.25f, 0});
    burger.Add(shapes::Box({0.4f, 0.02f, 0.4f}).Paint(kCheese), {0, 0.29f, 0}, {0, 20, 0});
    burger.Add(shapes::Cylinder(0.29f, 0.03f, 12).Flat().Paint(kSalad), {0, 0.31f, 0});
    burger.Add(shapes::Sphere(0.26f, 16, 8).Paint(kBun), {0, 0.33f, 0}, kZero, {1, 0.75f, 1});
    for (int i = 0; i < 6; ++i) {
        const float turn = Radians(60.0f * static_cast<float>(i));
        burger.Add(shapes::Sphere(0.022f, 6, 4).Paint(kSeed),
                   {std::sin(turn) * 0.13f, 0.5f, std::cos(turn) * 0.13f});
    }
    for (const float side : {-0.09f, 0.09f}) {
        burger.Add(shapes::Sphere(0.05f, 8, 6).Paint(kWhite), {side, 0.4f, 0.22f});
        burger.Add(shapes::Sphere(0.028f, 8, 6).Paint(kEye), {side, 0.41f, 0.26f});
        burger.Add(shapes::Capsule(0.045f, 0.16f, 8, 3).Paint(kMeat), {side, 0.07f, 0});
    }
    return burger.Share();
}

void BuildMiniBurger(SceneObject& object) {
    static const auto mesh = BurgerMesh();
    object.SetLayer(layers::kLooseParts);
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(0.25f);
        sphere.SetCenter({0, 0.26f, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) {
        body.SetMass(3);
        body.FreezeRotation();
    });
    object.AddComponent<NavigationAgent>([](NavigationAgent& agent) {
        agent.SetEnabled(false);
        agent.SetRadius(0.25f);
    });
    object.AddComponent<EverywhereWalker>();

    // The burger waddles and hops all the time.
    SceneObject& model = object.AddChild("Model");
    AddModel(model, mesh).countsAsWall = false;
    model.SetLocalRotation(Yaw(0) * AngleAxis(-9, kForward));
    tween::RotateLocal(model, {0, 0, 9}, 0.16f)
        .SetEase(Ease::InOutSine)
        .SetLoops(kEndless, Loop::BackAndForth);
    tween::MoveLocal(model, kUp * 0.09f, 0.08f).SetEase(Ease::OutSine).SetLoops(kEndless, Loop::BackAndForth);

    object.AddComponent<MiniBurgerAI>([](MiniBurgerAI& burger) {
        burger.explosion.explosionEffect = &kExplosionEffect;
        burger.explosion.explosionRadius = 1.8f;
        burger.explosion.hitImpulse = 9;
    });
}

}  // namespace

const Template kMiniBurger{"Mini burger", BuildMiniBurger};

}  // namespace game
