#include "templates/enemies/parts/pieces.h"

#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/physics/joint.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "templates/core/figures/figure_look.h"
#include "templates/core/figures/part_shapes.h"

namespace game {
namespace {

const std::shared_ptr<Mesh>& CutMesh(bool bleeds) {
    const auto make = [](Color color) { return parts::Block({0.27f, 0.03f, 0.19f}, 0.012f, color).Share(); };
    static const auto flesh = make(Color::Hex(0xc41f36)), steel = make(Color::Hex(0x59657a));
    return bleeds ? flesh : steel;
}

bool IsUpper(Bone bone) { return kUpperBodyBones.Has(static_cast<int>(bone)) && bone != Bone::Spine1; }

Renderer& AddHalf(SceneObject& object, const Skeleton& bones, const FigureLook& look, bool upper,
                  bool bleeds) {
    BodyRenderer& half = object.AddChild(upper ? "Upper half" : "Lower half").AddComponent<BodyRenderer>();
    for (int i = 0; i < kBoneCount; ++i) {
        const Bone bone = static_cast<Bone>(i);
        if (look.parts[i] && IsUpper(bone) == upper) half.AddPart(look.parts[i], bones[bone]);
    }
    SceneObject& cut = bones[upper ? Bone::Spine2 : Bone::Spine1].AddChild("Cut");
    if (!upper) cut.SetLocalPosition({0, look.measures.chest + 0.05f, 0});
    half.AddPart(CutMesh(bleeds), cut);
    half.SetSharedMaterials({look.material});
    return half;
}

ParticleSystem& AddDrops(SceneObject& at) {
    return at.AddChild("Drops").AddComponent<ParticleSystem>([](ParticleSystem& drops) {
        drops.playsWhenEnabled = false;
        drops.duration = 0.5f;
        drops.rate = 70;
        drops.look = ParticleSystem::Look::Stretched;
        drops.coneAngle = 35;
        drops.startSpeed = {1.5f, 4};
        drops.gravity = 14;
        drops.startSize = {0.08f, 0.18f};
        drops.startLifetime = {0.3f, 0.6f};
        drops.groundHeight = 0.04f;
        drops.startColor = {Color::Hex(0xa3122a), Color::Hex(0xe0283c)};
    });
}

}  // namespace

void BuildPieces(SceneObject& object, const FigureLook& look, bool bleeds) {
    Skeleton& bones = Skeleton::Build(object, look.measures);
    Ragdoll& ragdoll = Ragdoll::Build(bones);
    // The halves are apart, so the joint between chest and hips is removed.
    Destroy(*bones[Bone::Spine2].GetComponent<Joint>());
    Renderer& upper = AddHalf(object, bones, look, true, bleeds);
    Renderer& lower = AddHalf(object, bones, look, false, bleeds);
    object.AddComponent<SlicedEnemy>([&](SlicedEnemy& pieces) {
        pieces.skeleton = &bones;
        pieces.bodyParts = {{.body = ragdoll.Body(Bone::Spine2),
                             .visual = &upper,
                             .impulseMultiplyer = {0.05f, 0.08f},
                             .additionalUpVelocity = {2.5f, 4},
                             .rotationForceMin = {-50, -33, -50},
                             .rotationForceMax = {50, 33, 50},
                             .rotationTime = {0.05f, 0.12f}},
                            {.body = ragdoll.Body(Bone::Hips),
                             .visual = &lower,
                             .impulseMultiplyer = {0.015f, 0.03f},
                             .additionalUpVelocity = {0, 0.5f}}};
        if (bleeds) pieces.particles = {{&AddDrops(bones[Bone::Spine2]), true}};
    });
}

}  // namespace game
