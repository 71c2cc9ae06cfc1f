#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/character/helicopter_anim.h"
#include "game/level/flow/helicopter_rescue.h"
#include "game/level/flow/teleport_on_end_node.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level/flow/level_ends.h"
#include "templates/level_content/props/coins.h"
#include "templates/level_content/props/prop_model.h"

// A small helicopter that waits on a landing pad, its open side to the level.
namespace game {
namespace {
constexpr float kTurn = 60;  // degrees: it leaves to the right and away from the camera
constexpr float kRotorHeight = 2.05f;
constexpr float kSignHeight = 1.8f;

constexpr Color kBody = Color::Hex(0xffc53d), kBelly = Color::Hex(0xf2f5fa), kGlass = Color::Hex(0x5fb4dd);
constexpr Color kRotorDark = Color::Hex(0x2f3858), kRotorSteel = Color::Hex(0x8fa0bd);

PropModel Pad() {
    PropModel pad;
    pad.Box(kRotorDark, {kLevelEndWidth, 0.2f, kLevelEndDepth}, {0, -0.19f, 0});
    pad.Tube(kBody, 0.88f, 0.02f, {0, 0.005f, 0}).Tube(kRotorDark, 0.76f, 0.02f, {0, 0.012f, 0});
    for (const float side : {-0.28f, 0.28f}) pad.Box(kWhite, {0.16f, 0.02f, 0.9f}, {side, 0.02f, 0});
    return pad.Box(kWhite, {0.5f, 0.02f, 0.16f}, {0, 0.02f, 0});
}

PropModel Body() {
    PropModel body;
    body.Ball(kBody, {1.4f, 1.4f, 2}, {0, 0.35f, 0});
    body.Ball(kGlass, {1.2f, 1, 1.1f}, {0, 0.6f, 0.55f});
    body.Box(kRotorDark, {0.3f, 0.95f, 0.75f}, {0.56f, 0.5f, -0.1f});  // the way in
    body.Box(kBelly, {0.34f, 0.06f, 0.85f}, {0.6f, 0.45f, -0.1f});
    body.Box(kBody, {0.3f, 0.3f, 1.7f}, {0, 1.45f, -1.5f}, {4, 0, 0});
    body.Box(kBelly, {0.1f, 0.7f, 0.4f}, {0, 1.5f, -2.3f}, {-15, 0, 0});
    body.Tube(kRotorSteel, 0.09f, 0.35f, {0, 1.7f, 0});
    for (const float side : {-0.5f, 0.5f}) {
        body.Box(kRotorSteel, {0.08f, 0.08f, 1.7f}, {side, 0.1f, 0});
        for (const float along : {-0.45f, 0.45f})
            body.Box(kRotorSteel, {0.07f, 0.4f, 0.07f}, {side, 0.14f, along});
    }
    return body;
}

PropModel Rotor() {
    PropModel rotor;
    rotor.Box(kRotorDark, {3.6f, 0.04f, 0.2f}, kZero).Box(kRotorDark, {0.2f, 0.04f, 3.6f}, kZero);
    return rotor.Tube(kRotorSteel, 0.14f, 0.12f, {0, -0.02f, 0});
}

// Adds a puff of particles that appear at once and fly in all directions.
ParticleSystem& AddPuff(SceneObject& parent, const char* name, Vec3 place, int count, Color color) {
    SceneObject& object = parent.AddChild(name);
    object.SetLocalPosition(place);
    return object.AddComponent<ParticleSystem>([=](ParticleSystem& puff) {
        puff.playsWhenEnabled = false;
        puff.duration = 0.1f;
        puff.maxParticles = count;
        puff.bursts = {{0, count}};
        puff.startColor = color;
        puff.startLifetime = {0.4f, 0.9f};
        puff.startSpeed = {1.5f, 4};
        puff.startSize = {0.3f, 0.7f};
        puff.startRotation = {0, 360};
        puff.drag = 3;
        puff.colorOverLife = {{0, kWhite}, {1, kWhite.WithAlpha(0)}};
        puff.SetSharedMaterial(PuffPaint());
    });
}
}  // namespace

void BuildHelicopter(SceneObject& object) {
    const Vec3 middle{0, 0, kLevelEndDepth / 2};
    AddEndFloor(object, middle);
    AddPart(object, "pad", Pad(), middle).SetStatic(true);
    SceneObject& body = AddPart(object, "helicopter", Body(), middle, kTurn);
    SceneObject& rotor = AddPart(body, "rotor", Rotor(), {0, kRotorHeight, 0});
    // The hero vanishes inside when he boards, so he must not show through as behind a wall.
    for (const SceneObject* part : {&body, &rotor}) part->GetComponent<MeshRenderer>()->countsAsWall = false;
    HelicopterAnim& helicopter = body.AddComponent<HelicopterAnim>([&](HelicopterAnim& anim) {
        anim.floatAmplitude = 0.04f;
        anim.rotorTransform = &rotor;
    });
    SceneObject& place = object.AddChild("place");
    place.SetLocalPosition({0, 0.4f, 0.7f});

    ParticleSystem& dust = AddPuff(object, "dust", middle + kUp * 0.1f, 40, kWhite.WithAlpha(0.7f));
    dust.shape = ParticleSystem::Shape::Circle;
    dust.radius = 0.8f;
    ParticleSystem& puff = AddPuff(object, "puff", middle, 10, kWhite.WithAlpha(0.8f));
    puff.shape = ParticleSystem::Shape::Sphere;
    puff.radius = 0.4f;

    object.AddComponent<HelicopterResque>([&](HelicopterResque& exit) {
        exit.helicopter = &helicopter;
        exit.endWinEffect = &dust;
        exit.usersEndTransforms.push_back(&place);
        AddWayIn(object, exit, kSignHeight);
    });
    object.AddComponent<TeleportOnEndNode>([&](TeleportOnEndNode& teleport) {
        teleport.endEffect = &puff;
        teleport.onExit = AudioPlace::Lift_Out;
        teleport.moneyDrop.lootPrefab = &kThrownCoin;
        teleport.moneyDrop.LootAmount = 8;
    });
}

}  // namespace game
