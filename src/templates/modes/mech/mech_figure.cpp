#include "engine/animation/animator_graph.h"
#include "engine/render/material.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/look/figure.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/modes/mech/mech_parts.h"

// The mech's body: a cockpit on two heavy legs, with guns for arms. It is modelled as small as a person and
// scaled up.
namespace game {
namespace {
using parts::Block;
constexpr Color kArmour = Color::Hex(0xff8a2b), kPale = Color::Hex(0xf4f7ff), kFrame = Color::Hex(0x3a4256);
constexpr Color kJoint = Color::Hex(0x232838), kGlass = Color::Hex(0x58d6ff), kLamp = Color::Hex(0xfff1a8);

Mesh Cockpit(const BodyMeasures& m) {
    const float height = m.neck + 0.1f;
    Mesh cockpit = Block({0.6f, height, 0.56f}, 0.1f, kArmour, {0.78f, 0.8f});
    cockpit.Move({0, height / 2 - 0.04f, 0.02f});
    cockpit.Add(Block({0.4f, 0.2f, 0.2f}, 0.07f, kGlass, {0.8f, 0.7f}), {0, height * 0.62f, 0.24f});
    cockpit.Add(Block({0.44f, 0.06f, 0.5f}, 0.025f, kPale), {0, height - 0.02f, -0.02f});
    cockpit.Add(Block({0.16f, 0.09f, 0.3f}, 0.03f, kJoint), {0, height + 0.03f, -0.04f});
    for (const float side : {-1.0f, 1.0f}) {
        cockpit.Add(shapes::Cylinder(0.055f, 0.06f, 10).Paint(kLamp), {side * 0.2f, 0.1f, 0.31f}, {90, 0, 0});
        cockpit.Add(Block({0.2f, 0.22f, 0.34f}, 0.06f, kPale, {0.85f, 0.85f}),
                    {side * (m.shoulderWidth / 2 + 0.02f), m.shoulderHeight + 0.03f, 0}, {0, 0, side * -8});
        cockpit.Add(shapes::Cylinder(0.045f, 0.34f, 8).Paint(kFrame), {side * 0.14f, height * 0.8f, -0.26f},
                    {-12, 0, 0});
    }
    return cockpit;
}

// The barrels run along the forearm, so that they point in its direction.
Mesh GunArm(const BodyMeasures& m) {
    Mesh gun = Block({0.19f, m.lowerArm + 0.1f, 0.2f}, 0.05f, kArmour, {0.85f, 0.85f});
    gun.Move({0, -m.lowerArm / 2, 0});
    for (const float side : {-0.045f, 0.045f})
        gun.Add(shapes::Cylinder(0.034f, kMechBarrel, 8).Paint(kJoint),
                {side, -m.lowerArm - kMechBarrel / 2, 0});
    return gun.Add(Block({0.2f, 0.05f, 0.21f}, 0.015f, kPale), {0, -m.lowerArm - 0.03f, 0});
}

Mesh Shin(const BodyMeasures& m) {
    Mesh shin = Block({0.2f, m.lowerLeg + 0.06f, 0.24f}, 0.05f, kArmour, {0.75f, 0.8f});
    shin.Move({0, -m.lowerLeg / 2 - 0.02f, 0});
    return shin.Add(Block({0.14f, 0.1f, 0.08f}, 0.03f, kPale), {0, -0.02f, 0.12f});
}
}  // namespace

const std::shared_ptr<const FigureLook>& MechLook() {
    static const std::shared_ptr<const FigureLook> mech = [] {
        auto look = std::make_shared<FigureLook>();
        look->name = "mech";
        BodyMeasures& m = look->measures;
        m.hipWidth = 0.34f;
        m.shoulderWidth = 0.78f;
        const auto set = [&](const Mesh& mesh, std::initializer_list<Bone> bones) {
            const std::shared_ptr<Mesh> shared = mesh.Share();
            for (const Bone bone : bones) look->parts[static_cast<size_t>(bone)] = shared;
        };
        set(Block({0.4f, 0.2f, 0.3f}, 0.06f, kFrame), {Bone::Hips});
        set(Block({0.24f, 0.26f, 0.24f}, 0.05f, kJoint), {Bone::Spine1});
        set(Cockpit(m), {Bone::Spine2});
        set(parts::Limb(m.upperArm, 0.08f, 0.07f, kFrame), {Bone::LeftArm, Bone::RightArm});
        set(GunArm(m), {Bone::LeftForeArm, Bone::RightForeArm});
        set(parts::Limb(m.upperLeg, 0.1f, 0.09f, kFrame), {Bone::LeftUpLeg, Bone::RightUpLeg});
        set(Shin(m), {Bone::LeftLeg, Bone::RightLeg});
        Mesh foot = Block({0.24f, 0.12f, 0.38f}, 0.04f, kFrame, {0.8f, 0.7f});
        set(foot.Move({0, 0.06f - m.foot, 0.05f}), {Bone::LeftFoot, Bone::RightFoot});
        look->material = std::make_shared<Material>("surface");
        look->material->SetName(look->name);
        return look;
    }();
    return mech;
}

std::shared_ptr<const AnimatorGraph> MechGraph() {
    static const std::shared_ptr<const AnimatorGraph> mech = [] {
        auto graph = std::make_shared<AnimatorGraph>(FigureClips());
        graph->AddBool("IsWalking");
        graph->AddBool("IsShooting");
        graph->AddFloat("RamSpeed", 1);
        for (const char* trigger : {"Ram", "Death", "Revive"}) graph->AddTrigger(trigger);

        AnimatorLayer& body = graph->AddLayer("body");
        body.AddState("Stand", "idle").Speed(0.5f);
        body.AddState("Walk", "walk").Speed(0.8f);
        body.AddState("Ram", "smash").SpeedFrom("RamSpeed");
        body.AddState("Down", "cower").Speed(0.3f);
        body.AddFromAny("Ram").On("Ram").Over(0.12f);
        body.AddFromAny("Down").On("Death").Over(0.5f);
        body.Add("Down", "Stand").On("Revive").Over(0.8f);
        body.Add("Ram", "Walk").After(1).Over(0.2f);
        body.Add("Stand", "Walk").If("IsWalking").Over(0.25f);
        body.Add("Walk", "Stand").IfNot("IsWalking").Over(0.3f);

        AnimatorLayer& guns = graph->AddLayer("guns", kArmBones);
        guns.AddRest("Rest");
        guns.AddState("Fire", "fire on");
        guns.Add("Rest", "Fire").If("IsShooting").Over(0.2f);
        guns.Add("Fire", "Rest").IfNot("IsShooting").Over(0.3f);
        guns.AddState("Hang", "idle").Speed(0);
        guns.AddFromAny("Hang").On("Death").Over(0.5f);
        guns.Add("Hang", "Rest").On("Revive").Over(0.8f);
        return graph;
    }();
    return mech;
}

}  // namespace game
