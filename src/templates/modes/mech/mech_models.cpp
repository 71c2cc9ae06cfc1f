#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/core/look/figure.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/body/health_bar.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_cage.h"
#include "game/modes/mech/mech_gun.h"
#include "game/modes/mech/mech_steps.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/enemies/parts/walker.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/mech/mech_mode.h"
#include "templates/modes/mech/mech_parts.h"

// The mech, and the cage in which its owners keep it.
namespace game {
namespace {
constexpr float kScale = 2;  // factor on a body that is modelled as large as a person
constexpr float kRadius = 0.9f, kHeight = 2.6f;

constexpr float kCageRadius = 1.75f, kBars = 12;
constexpr float kRingRadius = 2.3f;
constexpr int kSegments = 24;
constexpr Color kCageSteel = Color::Hex(0x8fa0bd), kCageDark = Color::Hex(0x353c52),
                kCageWarning = Color::Hex(0xffc53d);

// --- the mech

MechGun& AddBarrel(SceneObject& mech, SceneObject& forearm, float side) {
    SceneObject& barrel = mech.AddChild("Barrel");
    barrel.SetLocalPosition({side * 0.85f, 1.1f, 1.4f});
    SceneObject& muzzle = forearm.AddChild("Muzzle");
    muzzle.SetLocalPosition({0, -MechLook()->measures.lowerArm - kMechBarrel, 0});
    muzzle.SetLocalRotation(FromEuler({90, 0, 0}));
    return barrel.AddComponent<SimpleMechGun>([&](SimpleMechGun& gun) {
        gun.projectileAnchor = &barrel;
        gun.muzzleAnchor = &muzzle;
    });
}

void BuildMech(SceneObject& object) {
    SceneObject& shape = object.AddChild("Shape");
    shape.SetLocalScale(kScale);
    const Figure figure = BuildFigure(shape, *MechLook(), MechGraph());
    const Skeleton& bones = figure.skeleton;

    Collider& body = object.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
        capsule.SetRadius(kRadius);
        capsule.SetHeight(kHeight);
        capsule.SetCenter({0, kHeight / 2, 0});
    });
    MechStepEvents& steps = shape.AddComponent<MechStepEvents>([&](MechStepEvents& feet) {
        feet.leftFootAnchor = &bones[Bone::LeftFoot];
        feet.rightFootAnchor = &bones[Bone::RightFoot];
    });
    MechGunSet& guns = object.AddChild("Guns").AddComponent<MechGunSet>([&](MechGunSet& set) {
        set.guns = {&AddBarrel(object, bones[Bone::LeftForeArm], -1),
                    &AddBarrel(object, bones[Bone::RightForeArm], 1)};
    });
    SceneObject& middle = object.AddChild("Middle");
    middle.SetLocalPosition({0, 0.5f, 0});
    HealthBar& bar = AddFloatingBar(object, 5.4f, 2.2f);
    object.AddComponent<Mech>([&](Mech& mech) {
        mech.seatTakeRadius = 1.1f;
        mech.seatTakeFxPrefab = &kMechBoarding;
        mech.fxAnchor = &middle;
        mech.fireNovaFxPrefab = &kMechFireNova;
        mech.explodeFx = &kMechExplosion;
        mech.animator = shape.GetComponent<Animator>();
        mech.stepFxPrefab = &kMechStep;
        mech.stepEvents = &steps;
        mech.hitBone = &bones[Bone::Spine2];
        mech.body = &body;
        mech.healthBar = &bar;
        mech.projectilePrefab = &kMechShot;
        mech.projectileImpactPrefab = &kMechImpact;
        mech.muzzleFxPrefab = &kMechMuzzleFlash;
        mech.guns = {&guns};
    });
}

// --- the zone

SpriteRenderer& AddCircle(SceneObject& parent, const char* name, const std::shared_ptr<Texture>& look,
                          Color color, float height) {
    SceneObject& circle = parent.AddChild(name);
    circle.SetLocalPosition({0, height, 0});
    circle.SetLocalRotation(FromEuler({90, 0, 0}));
    return circle.AddComponent<SpriteRenderer>([&](SpriteRenderer& shown) {
        shown.sprite = Sprite::Whole(look);
        shown.color = color;
    });
}

SceneObject& AddCall(SceneObject& parent) {
    SceneObject& call = parent.AddChild("Call");
    AddStream(call, 1.2f,
              [](ParticleSystem& rings) { MakeRing(rings, 10, 1.2f, Color::Hex(0x3fd0ff).WithAlpha(0.6f)); });
    return call;
}

MechHijackArea& AddArea(SceneObject& cage) {
    SceneObject& zone = cage.AddChild("Zone");
    SpriteRenderer& rim = AddCircle(zone, "Rim", RingTexture(), Color::Hex(0x1f9bff), flat::kLight + 0.01f);
    SpriteRenderer& fill = AddCircle(zone, "Fill", DiscTexture(), Color::Hex(0x3fd0ff, 0.35f), flat::kLight);
    fill.Object().SetLocalScale({0.01f, 0.01f, 1});
    SceneObject& call = AddCall(zone);
    call.SetLocalPosition({0, 0.06f, 0});
    return zone.AddComponent<MechHijackArea>([&](MechHijackArea& area) {
        area.idleRenderer = &rim;
        area.startProgressRenderer = &fill;
        area.idleFx = &call;
        area.hijackStartedFxPrefab = &kMechHijackStarted;
    });
}

const Template kSegment{
    "Segment", [](SceneObject& object) {
        SceneObject& face = object.AddChild("Face");
        face.SetLocalRotation(FromEuler({90, 0, 0}));
        face.SetLocalScale({0.48f, 0.3f, 1});
        SpriteRenderer& shown =
            face.AddComponent<SpriteRenderer>([](SpriteRenderer& sprite) { sprite.order = 2; });
        object.AddComponent<MechHijackProgressSegment>([&](MechHijackProgressSegment& segment) {
            segment.renderer = &shown;
            segment.colors = {Color::Hex(0x55607a), Color::Hex(0x3fd0ff), Color::Hex(0x3fe08c)};
        });
    }};

MechHijackProgressView& AddProgress(SceneObject& cage) {
    SceneObject& ring = cage.AddChild("Progress");
    ring.SetLocalPosition({0, 0.07f, 0});
    return ring.AddComponent<MechHijackProgressView>([&](MechHijackProgressView& view) {
        view.segmentsParent = &ring;
        view.segmentCount = kSegments;
        view.radius = kRingRadius;
        view.segmentPrefab = &kSegment;
    });
}

// --- the cage

PropModel Bars() {
    PropModel bars;
    for (float i = 0; i < kBars; ++i) {
        const Vec3 at = Yaw(360 * i / kBars) * kForward * kCageRadius;
        bars.Tube(kCageSteel, 0.06f, 2, at).Box(kCageWarning, {0.16f, 0.14f, 0.16f}, at + kUp * 2.0f);
    }
    return bars;
}

void BuildCage(SceneObject& object) {
    AddPart(object, "Base", PropModel().Tube(kCageDark, kCageRadius + 0.2f, 0.04f, kZero)).SetStatic(true);
    SceneObject& bars = AddPart(object, "Bars", Bars());
    SceneObject& lock = object.AddChild("Lock");
    lock.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
        capsule.SetRadius(kCageRadius + 0.1f);
        capsule.SetHeight(8);
    });
    lock.AddComponent<NavigationObstacle>(
        [](NavigationObstacle& obstacle) { obstacle.SetSize({2 * kCageRadius, 2, 2 * kCageRadius}); });
    MechHijackArea& area = AddArea(object);
    MechHijackProgressView& progress = AddProgress(object);
    object.AddComponent<MechCage>([&](MechCage& cage) {
        cage.hijackArea = &area;
        cage.hijackProgressView = &progress;
        cage.moveRoot = &bars;
        cage.totalMoveDistanceY = 2.3f;
        cage.lockObstacle = &lock;
    });
}
}  // namespace

void AddMechAndCage(ThingCatalogue& catalogue) {
    catalogue.Add("mech", [](SceneObject& object, const ThingSettings&) {
        BuildCage(object);
        BuildMech(object.AddChild("Mech"));
    });
}

}  // namespace game
