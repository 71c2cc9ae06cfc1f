#include "templates/weapons/assembly.h"

#include "engine/render/mesh_renderer.h"
#include "game/base/effect_players.h"
#include "game/weapons/attack/magneter.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/attack/sequencers.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/visuals/aimers.h"
#include "game/weapons/visuals/fading_shape.h"

namespace game {
namespace {

std::shared_ptr<IEffect> Sound(AudioPlace place) {
    if (place == AudioPlace::None) return nullptr;
    auto sound = std::make_shared<SoundEffect>();
    sound->effectAudio = place;
    return sound;
}

// Of a quarter turn to either side, thin at its ends.
std::shared_ptr<Mesh> Crescent() {
    constexpr int kCorners = 18;
    constexpr float kHalfAngle = 75, kOuter = 1, kThickness = 0.42f;
    Mesh mesh;
    for (int i = 0; i <= kCorners; ++i) {
        const float part = static_cast<float>(i) / kCorners;
        const Vec3 out = Yaw((part * 2 - 1) * kHalfAngle) * kForward;
        const float swell = std::sin(part * kPi);
        mesh.positions.push_back(out * kOuter);
        mesh.positions.push_back(out * (kOuter - kThickness * swell));
        if (i == kCorners) break;
        const auto corner = static_cast<uint32_t>(2 * i);
        mesh.submeshes[0].insert(mesh.submeshes[0].end(),
                                 {corner, corner + 2, corner + 1, corner + 1, corner + 2, corner + 3});
    }
    return mesh.Share();
}

}  // namespace

const Template kSlashTrace{"slash", [](SceneObject& object) {
                               static const auto mesh = Crescent();
                               AddFadingShape(
                                   object, mesh,
                                   {.color = Color::Hex(0xffffff, 0.75f), .seconds = 0.16f, .growth = 1.15f});
                           }};

MeshRenderer& AddModel(SceneObject& weapon, const std::shared_ptr<Mesh>& mesh) {
    static const auto material = std::make_shared<Material>("surface");
    return weapon.AddComponent<MeshRenderer>([&](MeshRenderer& renderer) { renderer.Set(mesh, material); });
}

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

void SetUpParts(WeaponVisual::Parts& parts, SceneObject& weapon, const WeaponHandling& handling,
                std::unique_ptr<WeaponSimpleAttackVisualiser> visualiser) {
    parts.placer.twoHanded = handling.twoHanded;
    parts.placer.localPosition = handling.place;
    parts.placer.localAngle = handling.turn;
    for (MeshRenderer* renderer : weapon.GetComponentsInChildren<MeshRenderer>(true))
        parts.renderer.renderers.push_back(renderer);
    visualiser->animationStyle = static_cast<int>(handling.style);
    visualiser->hasRandomAnimations = handling.eitherOfTwo;
    visualiser->shakeType = handling.shake;
    visualiser->effectOnAttackStarted = Sound(handling.soundOfOrder);
    visualiser->effectOnAttack = Sound(handling.soundOfHit);
    visualiser->trace = handling.trace;
    parts.attackVisualiser = std::move(visualiser);
    parts.aimer = std::make_unique<WeaponAimerIK>();
}

}  // namespace game
