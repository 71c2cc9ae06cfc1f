#include "templates/weapons/assembly.h"

#include <map>

#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/world.h"
#include "game/core/effects/effect_players.h"
#include "game/weapons/attack/magneter.h"
#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/sequencers.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/modifications/weapon_modification_so.h"
#include "game/weapons/visuals/aimers.h"
#include "game/weapons/visuals/fading_shape.h"
#include "templates/core/effects/muzzle_flash.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {

std::shared_ptr<IEffect> Sound(AudioPlace place) {
    if (place == AudioPlace::None) return nullptr;
    auto sound = std::make_shared<SoundEffect>();
    sound->effectAudio = place;
    return sound;
}

// An arc in front of the object, thin at its ends.
std::shared_ptr<Mesh> Crescent() {
    constexpr int kCorners = 18;
    constexpr float kHalfAngle = 75, kThickness = 0.42f;
    Mesh mesh;
    for (int i = 0; i <= kCorners; ++i) {
        const float part = static_cast<float>(i) / kCorners;
        const Vec3 out = Yaw((part * 2 - 1) * kHalfAngle) * kForward;
        mesh.positions.push_back(out);
        mesh.positions.push_back(out * (1 - kThickness * std::sin(part * kPi)));
        if (i == kCorners) break;
        const auto corner = static_cast<uint32_t>(2 * i);
        mesh.submeshes[0].insert(mesh.submeshes[0].end(),
                                 {corner, corner + 2, corner + 1, corner + 1, corner + 2, corner + 3});
    }
    return mesh.Share();
}

constexpr float kTraceGrowth = 1.15f;
const FadingShape::Look kTraceLook{
    .color = kHeroLight.WithAlpha(0.85f), .seconds = 0.18f, .growth = kTraceGrowth};

}  // namespace

const Template kSlashTrace{"slash", [](SceneObject& object) {
                               static const auto mesh = Crescent();
                               AddFadingShape(object, mesh, kTraceLook);
                           }};
const Template kSweepTrace{"sweep", [](SceneObject& object) {
                               constexpr float kOuter = 1 / kTraceGrowth, kInner = 0.7f * kOuter;
                               static const auto mesh = shapes::Disc(kInner, kOuter, 40).Share();
                               AddFadingShape(object, mesh, kTraceLook);
                           }};

void AddGameplay(SceneObject& weapon, const WeaponRhythm& rhythm,
                 std::shared_ptr<IWeaponAttackElement> element, const SetUpGameplay& setUp) {
    weapon.AddComponent<WeaponGameplayController>([&](WeaponGameplayController& gameplay) {
        auto checker = std::make_unique<WeaponTargetCheckerBasic>();
        checker->attackDistance = rhythm.reach;
        checker->startAttackDistanceForNonMagnetic = rhythm.reach;
        gameplay.targetChecker = std::move(checker);

        auto reloader = std::make_unique<WeaponReloaderWithCD>();
        reloader->attackCooldown = rhythm.cooldown;
        gameplay.reloader = std::move(reloader);

        auto magneter = std::make_unique<WeaponMagneter>();
        magneter->maxMagneticDistance = element->IsRanged() ? 0 : rhythm.reach + 2;
        gameplay.magneter = std::move(magneter);

        gameplay.attacker.attackDelay = rhythm.delay;
        gameplay.attacker.attackSequencer = std::make_unique<WeaponSingleAttackSequencer>();
        gameplay.attacker.attackElement = std::move(element);
        if (setUp) setUp(gameplay);
    });
}

void SetUpParts(WeaponVisual::Parts& parts, SceneObject& weapon, WeaponHandling handling) {
    parts.placer.twoHanded = handling.twoHanded;
    parts.placer.part = handling.hand;
    parts.placer.localPosition = handling.place;
    parts.placer.localAngle = handling.turn;
    for (MeshRenderer* renderer : weapon.GetComponentsInChildren<MeshRenderer>(true)) {
        renderer->countsAsWall = false;
        parts.renderer.renderers.push_back(renderer);
    }

    auto visualiser = handling.visualiser ? std::move(handling.visualiser)
                                          : std::make_unique<WeaponSimpleAttackVisualiser>();
    visualiser->animationStyle = static_cast<int>(handling.style);
    const auto* gameplay = weapon.GetComponent<WeaponGameplayController>();  // null for a second blade or gun
    visualiser->isRanged = gameplay && gameplay->IsRanged();
    visualiser->hasRandomAnimations = handling.eitherOfTwo;
    visualiser->shakeType = handling.shake;
    visualiser->effectOnAttackStarted = Sound(handling.soundOfOrder);
    if (!visualiser->effectOnAttack) visualiser->effectOnAttack = Sound(handling.soundOfHit);
    visualiser->trace = handling.trace;
    if (handling.trace) parts.shownTurn = kBladeUp;
    parts.attackVisualiser = std::move(visualiser);
    auto aimer = std::make_unique<WeaponAimerIK>();
    if (handling.points) {
        aimer->aimTransform = &weapon;
    } else {  // with a weapon that he swings, the hero turns less: he shouldn't twist after fast targets
        aimer->maxYaw = 75;
        aimer->maxPitch = 15;
    }
    parts.aimer = std::move(aimer);
}

SetUpGameplay Carries(const std::shared_ptr<WeaponModificationSO>& modification) {
    return [carried = modification.get()](WeaponGameplayController& gameplay) {
        gameplay.upgrader->intrinsicMods = {carried};
    };
}

void LeavesBodiesWhole(SceneObject& weapon) {
    weapon.GetComponent<WeaponGameplayController>()->attacker.disableZombieSlicing = true;
}

// --- thrown weapons

std::shared_ptr<WeaponRangedAttackElement> Launches(const Template& projectile) {
    auto element = std::make_shared<WeaponRangedAttackElement>();
    element->projectileToShoot = &projectile;
    element->hitImpulse = 6;
    return element;
}

std::shared_ptr<Mesh> ModelOf(const Template& projectile) {
    static std::map<const Template*, std::shared_ptr<Mesh>> models;
    std::shared_ptr<Mesh>& model = models[&projectile];
    if (!model) {
        SceneObject& sample = World::Current().Shelf().Create(projectile.name);
        projectile.build(sample);
        model = sample.GetComponentInChildren<MeshRenderer>(true)->GetMesh();
        Destroy(sample);
    }
    return model;
}

void GrowsBack(WeaponVisual& visual) {
    visual.parts.reloadVisualiser = std::make_unique<WeaponThrowableReloadVisualisation>();
}

void AddThrower(SceneObject& weapon, const Template& projectile, const WeaponRhythm& rhythm, AudioPlace sound,
                const SetUpGameplay& setUp) {
    AddModel(weapon, ModelOf(projectile));
    AddGameplay(weapon, rhythm, Launches(projectile), setUp);
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = sound}, GrowsBack);
}

// --- guns

RayTrailRenderer AddRay(SceneObject& muzzle, Color color) {
    SceneObject& length = muzzle.AddChild("Ray");
    length.SetLocalRotation(FromEuler({90, 0, 0}));
    const auto addStrip = [&](float turn) {
        constexpr float kWidth = 0.09f;
        SceneObject& strip = length.AddChild("strip");
        strip.SetLocalPosition({0, 0.5f, 0});
        strip.SetLocalRotation(Yaw(turn));
        strip.SetLocalScale({kWidth, 1, 1});
        return &strip.AddComponent<SpriteRenderer>([&](SpriteRenderer& light) { light.color = color; });
    };
    RayTrailRenderer ray;
    ray.trail = &length;
    ray.horizontalPart = addStrip(0);
    ray.verticalPart = addStrip(90);
    return ray;
}

WeaponHandling Gun(SceneObject& weapon, Vec3 muzzle, HitStyle style, AudioPlace sound) {
    auto visualiser = std::make_unique<WeaponRangedAttackVisualiser>();
    SceneObject& end = weapon.AddChild("Muzzle");
    end.SetLocalPosition(muzzle);
    visualiser->shootPoint = &end;

    auto flash = std::make_shared<EffectNoInstantiate>();
    flash->effectAudio = sound;
    flash->effectInGame = AddMuzzleFlash(end);
    visualiser->effectOnAttack = std::move(flash);

    visualiser->trail = AddRay(end, Color::Hex(0x8fe6ff));
    return {.style = style,
            .twoHanded = style == HitStyle::ShootRifle,
            .points = true,
            .visualiser = std::move(visualiser)};
}

std::shared_ptr<WeaponRangedAttackElement> ShootsRays(bool piercing) {
    auto element = std::make_shared<WeaponRangedAttackElement>();
    element->shootType = ShootType::Instant;
    element->piercingShot = piercing;
    return element;
}

}  // namespace game
