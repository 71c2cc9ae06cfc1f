#include "engine/scene/scene_object.h"
#include "game/core/types/hero_type.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/character_enter_zone.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_gameplay.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/level_content/devices/terminal_zone.h"
#include "templates/modes/sniper/sniper.h"
#include "templates/player/items/weapons.h"

// The place from which the hero snipes: a mat, a rifle case in front of it, and the camera's view from there.
namespace game {
namespace {
constexpr Color kCase = Color::Hex(0x353c52), kFoam = Color::Hex(0xe8394a), kLatch = Color::Hex(0xffc53d);
constexpr Vec3 kCaseSize{1.7f, 0.2f, 0.56f};
constexpr Vec3 kCasePlace{0, 0, 0.75f};      // relative to the mat
constexpr Vec3 kShootPlace{0.85f, 0, 0.5f};  // beside the mat, so that a revived hero has to step on it again

const Template kImpact{"Impact", [](SceneObject& object) {
                           AddBurst(object, 14, [](ParticleSystem& sparks) {
                               MakeSparks(sparks, {2, 5}, {0.06f, 0.12f}, {0.2f, 0.4f},
                                          Gradient(Color::Hex(0xfff3b0)));
                           });
                           AddBurst(object.AddChild("Dust"), 6, [](ParticleSystem& dust) {
                               MakeClouds(dust, {0.2f, 0.4f}, {0.4f, 0.8f}, FadesAfter(0.1f));
                               dust.startSpeed = {0.4f, 1.2f};
                           });
                       }};

SniperAnimation::Data BuildCase(SceneObject& nest) {
    SceneObject& box =
        AddPart(nest, "rifle case",
                PropModel()
                    .Box(kCase, kCaseSize, kZero)
                    .Box(kFoam, {kCaseSize.x - 0.1f, 0.02f, kCaseSize.z - 0.1f}, {0, kCaseSize.y, 0}),
                kCasePlace);
    SceneObject& hinge = box.AddChild("hinge");
    hinge.SetLocalPosition({0, kCaseSize.y, kCaseSize.z / 2});
    PropModel lid;
    lid.Box(kCase, {kCaseSize.x, 0.12f, kCaseSize.z}, {0, 0, -kCaseSize.z / 2});
    for (const float side : {-0.5f, 0.5f})
        lid.Box(kLatch, {0.14f, 0.16f, 0.06f}, {side, -0.01f, -kCaseSize.z});
    AddPart(hinge, "lid", lid);
    SceneObject& rifle = box.AddChild("rifle");
    rifle.SetLocalPosition({-0.25f, kCaseSize.y + 0.06f, 0});
    rifle.SetLocalRotation(FromEuler({0, 90, 90}));
    AddModel(rifle, arms::SniperRifle().mesh);
    SceneObject& shootPlace = nest.AddChild("place to shoot");
    shootPlace.SetLocalPosition(kShootPlace);
    SceneObject& casePlace = nest.AddChild("place to kneel");
    return {.OpeningCaseTransform = &casePlace,
            .AfterOpeningCaseTransform = &shootPlace,
            .CaseAnimator = &hinge.AddComponent<RifleCaseLid>(),
            .SniperRifle = &rifle};
}

// The camera's place behind the hero's shoulder, looking at the place that the level names.
SceneObject& BuildView(SceneObject& nest, const ThingSettings& settings) {
    const std::vector<Vec3> look = settings.Points("look");
    if (look.size() != 1) settings.Complain("look", "the place that he watches, [[x, z]]");
    constexpr float kChest = 0.9f;  // metres
    SceneObject& view = nest.AddChild("view");
    const Vec3 place = nest.ToWorld(kShootPlace);
    const Vec3 ahead = Normalized(look.front() - place);
    constexpr float kBehind = 4.6f, kBeside = 0.5f, kHeight = 2.7f;  // metres
    view.SetPosition(place - ahead * kBehind + glm::cross(kUp, ahead) * kBeside + kUp * kHeight);
    view.LookAt(look.front() + kUp * kChest);
    return view;
}

void BuildNest(SceneObject& nest, const ThingSettings& settings) {
    SceneObject& mat = AddMat(nest, kFoam);
    const SniperAnimation::Data rifleCase = BuildCase(nest);
    SceneObject& view = BuildView(nest, settings);
    nest.AddComponent<SniperControls>();
    nest.AddComponent<SniperCamera>();
    nest.AddComponent<SniperShooter>([](SniperShooter& shooter) { shooter.gunEffectPrefab = &kImpact; });
    nest.AddComponent<SniperAnimation>([](SniperAnimation& animation) {
        animation.sniperRiflePrefab = DefaultWeaponItemOf(HeroType::outfit_sleekhand);
    });
    CharacterEnterZone& zone =
        nest.AddComponent<CharacterEnterZone>([&](CharacterEnterZone& made) { made.enterZoneVisual = &mat; });
    nest.AddComponent<SniperGameplay>([&](SniperGameplay& gameplay) {
        gameplay.characterZone = &zone;
        gameplay.aimingTransform = &view;
        gameplay.animationData = rifleCase;
    });
}

}  // namespace

void AddSniperThings(ThingCatalogue& catalogue) { catalogue.Add("sniper_nest", BuildNest); }

}  // namespace game
