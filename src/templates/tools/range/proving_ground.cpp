#include "templates/tools/range/proving_ground.h"

#include "engine/render/camera.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/world.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "templates/character/hero.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level/flow/managers.h"
#include "templates/level/flow/scene_services.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kinds.h"

// Shows some modifications of the hero's weapons at once; the level file says which. On each lane, one of
// them hits an enemy, with a second one close by, again and again.
namespace game {
namespace {
constexpr float kBetweenLanes = 4.2f, kLaneLength = 4;  // metres
constexpr int kLanesInRow = 3;
constexpr float kStart = 1;  // seconds until the first enemies come

class ProvingLane final : public Component {
public:
    modifications::Kind kind;
    std::string enemy;
    float again = 8;  // seconds from one shot to the next pair of enemies

    void OnStarted() override { StartRoutine(Repeat()); }

private:
    Routine Repeat() {
        co_await Seconds(kStart);
        WeaponGameplayController& weapon = *AttackerModule::instance->Weapon();
        kind.modification->OnUpgradeApply(weapon);
        while (true) {
            SceneObject& first = AddEnemy({0, 0, kLaneLength});
            SceneObject& second = AddEnemy({1.1f, 0, kLaneLength + 0.7f});
            co_await Seconds(0.2f);
            Shoot(weapon, *first.GetComponent<EnemyFSM>());
            co_await Seconds(again);
            Destroy(first);
            Destroy(second);
        }
    }
    SceneObject& AddEnemy(Vec3 place) {
        SceneObject& made =
            Instantiate(FindEnemyKind(enemy)->prefab, nullptr, {Object().ToWorld(place), Yaw(180)});
        EnemyFSM* const added[] = {made.GetComponent<EnemyFSM>()};
        EnemyCollection::AddEnemies(added);
        return made;
    }
    void Shoot(WeaponGameplayController& weapon, EnemyFSM& target) {
        auto& shot = *Instantiate(*kind.projectile).GetComponent<PlayerProjectile>();
        shot.SetTargetRoleMask(UnitRole::Enemy);
        shot.LaunchToTarget(Object().Position() + kUp, &target, 10);
        kind.modification->OnProjectileLaunch(weapon, &shot);
        shot.EventHit.Add(this, [this, &weapon](PlayerProjectile* from, IHittable* hit) {
            kind.modification->OnHit(weapon, from, hit);
        });
    }
};

// Starts play, and gives the hero a weapon that he doesn't use.
class ProvingStart final : public Component {
public:
    void OnStarted() override {
        Gameplay::going = Gameplay::begun = true;
        GiveWeapon(WeaponKindOf("weapon_knives"));  // knives, which don't cut the enemies in two
        AttackerModule::instance->SetPaused(true);
        PlayerTargetUnit::instance->DisableTargeting();
    }
};

void AddLabel(SceneObject& lane, const std::string& name) {
    SceneObject& label = lane.AddChild("Label");
    label.SetLocalPosition({0.5f, 0.03f, -0.6f});
    label.SetLocalRotation(FromEuler({90, 0, 0}));
    label.AddComponent<WorldText>([&](WorldText& text) {
        text.text = name;
        text.color = Color::Hex(0x3a4670);
        text.outlineColor = kClear;
    });
}

void AddEye(SceneObject& object, float width, float depth) {
    SceneObject& eye = object.AddChild("Camera");
    eye.SetLocalRotation(FromEuler({55, 0, 0}));
    eye.SetLocalPosition(Vec3(width / 2 + 0.5f, 0.5f, depth / 2 - 1) -
                         eye.LocalRotation() * kForward * 30.0f);
    eye.AddComponent<Camera>([&](Camera& camera) {
        camera.orthographic = true;
        camera.orthographicSize = (width + kBetweenLanes) * 0.85f;  // half the height; the screen is upright
    });
}

void BuildProvingGround(SceneObject& object, const ThingSettings& settings) {
    Scene& scene = *object.Scene();
    AddManagers(scene);
    AddEffectsAndSounds(scene);
    SceneObject& hero = object.AddChild("Hero");
    hero.SetLocalPosition({-1.6f, 0, 0});
    BuildHero(hero);
    object.AddComponent<ProvingStart>();
    const std::vector<modifications::Kind> kinds = modifications::OneOfEach();
    const int first = settings.Integer("first", 0);
    const int end = std::min(first + settings.Integer("count", 6), static_cast<int>(kinds.size()));
    const float rowDepth = kLaneLength + 2.4f;
    for (int i = first; i < end; ++i) {
        SceneObject& lane = object.AddChild("Lane");
        const int place = i - first;
        lane.SetLocalPosition({kBetweenLanes * static_cast<float>(place % kLanesInRow), 0,
                               rowDepth * static_cast<float>(place / kLanesInRow)});
        lane.AddComponent<ProvingLane>([&](ProvingLane& made) {
            made.kind = kinds[static_cast<size_t>(i)];
            made.enemy = settings.Text("enemy", "enemy_johnny");
            made.again = settings.Number("again", made.again);
        });
        AddLabel(lane, kinds[static_cast<size_t>(i)].name);
    }
    AddEye(object, kBetweenLanes * (kLanesInRow - 1), rowDepth * 2);
}

}  // namespace

void AddProvingGround(ThingCatalogue& catalogue) { catalogue.Add("proving ground", BuildProvingGround); }

}  // namespace game
