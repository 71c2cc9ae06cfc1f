#include "templates/tools/range/armoury.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/render/camera.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/world.h"
#include "game/character/character_animations.h"
#include "game/character/skin_host.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/weapons/visuals/weapon_visual.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/level/flow/managers.h"
#include "templates/level/flow/scene_services.h"
#include "templates/player/heroes/hero_looks.h"
#include "templates/tools/debug/debug_menu.h"
#include "templates/weapons/weapon_kinds.h"

// Some of the weapons, each in the hands of its hero while he stands, runs, aims and strikes. The level file
// says which.
namespace game {
namespace {
constexpr float kBetweenPoses = 2.1f, kBetweenWeapons = 2.3f;  // metres

enum class Pose { Stands, Runs, Aims, Strikes, Count };

// Freezes the hero in a pose that would be too quick to look at.
class Poser final : public Component {
public:
    Pose pose = Pose::Stands;

    void OnStarted() override {
        const auto& animations = *GetComponent<CharacterAnimations>();
        animations.Animator().SetFloat("Speed", pose == Pose::Runs ? 1.0f : 0.0f);
        if (pose == Pose::Aims || pose == Pose::Strikes) StartRoutine(Strike());
    }

private:
    Routine Strike() {
        constexpr float kWeaponTaken = 1, kOrderToAim = 0.12f, kOrderToStrike = 0.2f;  // seconds
        co_await Seconds(kWeaponTaken);
        PlayerSkinHost& host = *GetComponent<PlayerSkinHost>();
        WeaponVisual& weapon = *Object().GetComponentInChildren<WeaponVisual>();
        weapon.parts.attackVisualiser->StartAttackAnimation(nullptr);
        host.Aimer().Target().SetPosition(host.Aimer().Object().Position() + Object().Forward() * 3.0f);
        weapon.parts.aimer->EnableAiming();
        weapon.parts.aimer->ChangeAimToDir(Object().Forward());
        co_await Seconds(pose == Pose::Aims ? kOrderToAim : kOrderToStrike);
        GetComponent<CharacterAnimations>()->SetAnimatorSpeed(0);
    }
};

void AddFigure(SceneObject& parent, const WeaponKind& weapon, Pose pose, Vec3 place) {
    SceneObject& figure = parent.AddChild(weapon.id);
    figure.SetLocalPosition(place);
    figure.SetLocalRotation(Yaw(150));
    const HeroType hero = weapon.hero == kNoHero ? kFirstHero : weapon.hero;
    auto& host = figure.AddComponent<PlayerSkinHost>([&](PlayerSkinHost& skin) { skin.look = LookOf(hero); });
    figure.AddComponent<Animator>([](Animator& animator) { animator.graph = HeroGraph(); });
    auto& animations = figure.AddComponent<CharacterAnimations>();
    figure.AddComponent<Poser>([&](Poser& poser) { poser.pose = pose; });
    Instantiate(WeaponTemplate(weapon)).GetComponent<WeaponVisual>()->InitAndPlace(nullptr, animations, host);
}

class Armoury final : public Component {
public:
    int first = 0, count = 5;  // places in the list of all weapons

    void OnStarted() override {
        const int end = std::min(first + count, static_cast<int>(WeaponKinds().size()));
        for (int i = first; i < end; ++i) {
            const WeaponKind& weapon = WeaponKinds()[static_cast<size_t>(i)];
            for (int pose = 0; pose < static_cast<int>(Pose::Count); ++pose)
                AddFigure(Object(), weapon, static_cast<Pose>(pose),
                          {kBetweenPoses * static_cast<float>(pose), 0,
                           kBetweenWeapons * static_cast<float>(first + count - 1 - i)});
        }
    }
};

void BuildArmoury(SceneObject& object, const ThingSettings& settings) {
    AddManagers(*object.Scene());
    AddWayBack(*object.Scene());
    const Armoury& armoury = object.AddComponent<Armoury>([&](Armoury& made) {
        made.first = settings.Integer("first", 0);
        made.count = settings.Integer("count", 5);
    });
    const float width = kBetweenPoses * static_cast<float>(static_cast<int>(Pose::Count) - 1);
    const float depth = kBetweenWeapons * static_cast<float>(armoury.count - 1);
    SceneObject& eye = object.AddChild("Camera");
    eye.SetLocalRotation(FromEuler({45, 0, 0}));
    eye.SetLocalPosition(Vec3(width / 2, 0.8f, depth / 2) - eye.LocalRotation() * kForward * 30.0f);
    eye.AddComponent<Camera>([&](Camera& camera) {
        camera.orthographic = true;
        camera.orthographicSize = (width + 2) * 0.9f;  // half the height; the screen is upright
    });
}

}  // namespace

void AddArmoury(ThingCatalogue& catalogue) { catalogue.Add("armoury", BuildArmoury); }

}  // namespace game
