#include "game/level_content/hostages/hostage.h"

#include "engine/animation/animator.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/skin_change.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/modules/patrol.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hostages/cage_breaker.h"
#include "game/level_content/hostages/hostage_silhouette.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/gait.h"
#include "templates/core/figures/people.h"
#include "templates/core/upright_body.h"
#include "templates/level_content/hostages/hostages.h"
#include "templates/level_content/props/prop_model.h"

// People in bright clothes who wait in cages, or run about in panic, until the hero comes.
namespace game {
namespace {
constexpr float kRadius = 0.28f, kHeight = 1.4f;  // metres
constexpr float kSpeed = 7.5f;                    // metres a second: a little faster than the hero

void AddBody(SceneObject& object) {
    object.SetLayer(layers::kCharacters);
    Rigidbody& body = AddUprightBody(object, kRadius, kHeight, 50);
    body.SetGravity(false);  // the hostage may take a short cut over a pit
    body.SetDrag(8);
    object.AddComponent<NavigationAgent>([](NavigationAgent& agent) {
        agent.SetSpeed(kSpeed);
        agent.SetAcceleration(60);
        agent.SetTurningSpeed(720);
        agent.SetRadius(0);  // the queue keeps the hostages apart
        agent.SetEnabled(false);
    });
}

HostageAI& BuildHostage(SceneObject& object, HostageAI::HostageState state) {
    AddBody(object);
    object.AddComponent<CharacterSkinHost>([](CharacterSkinHost& skin) { skin.look = HostageLook(false); });
    object.AddComponent<Animator>([](Animator& animator) { animator.graph = HostageGraph(); });
    object.AddComponent<Gait>();
    object.AddComponent<Damageable>([](Damageable& damageable) { damageable.health = 3; });
    object.AddComponent<SoundsOnDamage>();
    auto& hostage = object.AddComponent<HostageAI>([=](HostageAI& unit) {
        unit.initialState = state;
        unit.maleSkin = std::make_shared<MeshMatSkinChange>(HostageLook(false));
        unit.femaleSkin = std::make_shared<MeshMatSkinChange>(HostageLook(true));
    });
    object.AddComponent<HostageSilhouetteController>();
    return hostage;
}

// --- the cage

PropModel Bars(float length) {  // a row along the X axis, with the origin in its middle
    constexpr Color kSteel = Color::Hex(0x7d8598), kDark = Color::Hex(0x353c52);
    PropModel bars;
    bars.Box(kDark, {length, 0.08f, 0.08f}, kZero).Box(kDark, {length, 0.08f, 0.08f}, {0, 1.42f, 0});
    for (int bar = 0; bar < 5; ++bar)
        bars.Tube(kSteel, 0.03f, 1.4f, {length * (static_cast<float>(bar) / 4 - 0.5f) * 0.96f, 0.03f, 0});
    return bars;
}

ParticleSystem& AddFreedom(SceneObject& cage) {
    return cage.AddChild("free").AddComponent<ParticleSystem>([](ParticleSystem& stars) {
        stars.playsWhenEnabled = false;
        stars.duration = 0.1f;
        stars.bursts = {{0, 18}};
        stars.shape = ParticleSystem::Shape::Hemisphere;
        stars.startSpeed = {2, 5};
        stars.gravity = 5;
        stars.startSize = {0.25f, 0.5f};
        stars.startLifetime = {0.6f, 1};
        stars.startColor = {Color::Hex(0xffd23f), kWhite};
        stars.colorOverLife = FadesAfter(0.5f);
        stars.SetSharedMaterial(StarPaint());
    });
}

void Build(SceneObject& object, const ThingSettings& settings) {
    const std::vector<Vec3> way = settings.Points("way");
    HostageAI& hostage =
        BuildHostage(object, way.empty() ? HostageAI::HostageState::Locked : HostageAI::HostageState::Panic);
    if (way.empty()) {
        CageBreaker& cage = AddCage(object);
        hostage.cageBreaker = &cage;
        hostage.releaseEffect = &AddFreedom(cage.Object());
        return;
    }
    hostage.patrolMod = &object.AddComponent<PatrolModFSM>([&](PatrolModFSM& patrol) {
        patrol.points = way;
        patrol.walkSpeedBase = 3.5f;
        patrol.rotationTime = 0.3f;
        patrol.wait2 = 0.1f;
    });
}
}  // namespace

CageBreaker& AddCage(SceneObject& object) {
    constexpr float kHalf = 0.75f;
    SceneObject& cage = object.AddChild("cage");
    AddPart(cage, "floor",
            PropModel()
                .Box(Color::Hex(0xffc53d), {1.6f, 0.04f, 1.6f}, kZero)
                .Box(Color::Hex(0x353c52), {1.44f, 0.05f, 1.44f}, kZero));
    auto& breaker = cage.AddComponent<CageBreaker>();
    for (int side = 0; side < 4; ++side) {
        const auto turn = static_cast<float>(side) * 90;
        SceneObject& hinge = AddPart(cage, "bars", Bars(2 * kHalf), Yaw(turn) * Vec3{0, 0, kHalf}, turn);
        breaker.cageParts.push_back({&hinge, {88, turn, 0}});
    }
    return breaker;
}

const Template kCarriedHostage{
    "Hostage", [](SceneObject& object) { BuildHostage(object, HostageAI::HostageState::Arrived); }};
const Template kHeldHostage{
    "Hostage", [](SceneObject& object) { BuildHostage(object, HostageAI::HostageState::Locked); }};

void AddHostages(ThingCatalogue& catalogue) { catalogue.Add("hostage", Build); }

}  // namespace game
