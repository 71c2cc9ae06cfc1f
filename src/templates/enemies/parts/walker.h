#pragma once
#include <memory>

#include "engine/animation/bones.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/modules/cone_attack.h"
#include "templates/core/effects/muzzle_flash.h"

namespace engine {
class AnimatorGraph;
class LineRenderer;
class Material;
}  // namespace engine

namespace game {

class EnemySkinHost;
class HealthBar;
struct FigureLook;

namespace arms {
struct HeldThing;
}

// What all enemies on two legs have in common. Each kind adds its master, its weapon and its attack.
struct WalkerPlan {
    std::shared_ptr<const FigureLook> look;
    std::shared_ptr<const AnimatorGraph> moves;
    float health = 1;
    Damageable::CriticalDamage critical = Damageable::CriticalDamage::None;
    float scale = 1;
};
EnemySkinHost& AddWalker(SceneObject& enemy, const WalkerPlan& plan);

// Adds the enemy's master, an EnemyFSM. Its callbacks come before those of his other components.
template <typename Master>
Master& AddMaster(SceneObject& enemy, const std::string& id) {
    return enemy.AddComponent<Master>([&](Master& master) { master.id = id; });
}

// A thing in an enemy's hand, and the place from which it shoots.
struct Held {
    SceneObject& object;
    SceneObject& muzzle;
};
Held Hold(EnemySkinHost& skin, const arms::HeldThing& thing, Socket hand = Socket::WeaponRight);
// Fixes a thing to the enemy's body or one of his bones instead of a hand. It drops like a weapon when he
// dies.
SceneObject& Wear(SceneObject& on, EnemySkinHost& skin, const arms::HeldThing& thing, Vec3 place, Vec3 size);
Ref<LineRenderer> AddTrace(SceneObject& muzzle);  // the line that shows a shot that hits at once

constexpr Color kCalmSight = Color::Hex(0xffc820), kAngrySight = Color::Hex(0xff3528);
// Adds the light on the floor that shows what the enemy can see. Its FieldOfView sets its size.
FieldOfView& AddSight(SceneObject& enemy);
// The light's material: strong near the enemy, weaker farther out, with a clear rim where his sight ends.
std::shared_ptr<Material> SightPaint(Color color);
// AddEyes adds a cone of sight, which is drawn on the floor; AddEars adds hearing, and the mark over the
// head.
FieldOfView& AddEyes(SceneObject& enemy);
void AddEars(SceneObject& enemy, float hearingRange = 2);

// Adds an attack whose cone is drawn on the floor.
template <typename Module, typename SetUp>
Module& AddConeAttack(SceneObject& enemy, FieldOfView& cone, SetUp&& setUp) {
    return enemy.AddComponent<Module>([&](Module& attack) {
        ShowIn(attack, cone);
        setUp(attack);
    });
}
void ShowIn(ConeAttackModFSM& attack, FieldOfView& cone);
// A gun whose bullets can be seen.
template <typename Module>
Module& AddGun(SceneObject& enemy, FieldOfView& cone, const Held& gun, const Template& bullet) {
    return AddConeAttack<Module>(enemy, cone, [&](Module& attack) {
        attack.bulletPrefab = &bullet;
        attack.shootVfx = AddMuzzleFlash(gun.muzzle);
        attack.aimPoint = &gun.muzzle;
    });
}

// Shows the enemy's health: as a heart for each hit that he can take, or as a bar.
void AddHealthPoints(SceneObject& enemy);
void AddHealthBar(SceneObject& enemy, float width = 0.9f);
// Adds the same bar over any other object. The caller updates it.
HealthBar& AddFloatingBar(SceneObject& object, float height, float width);

void AddMoney(SceneObject& enemy, int coins, int valueEveryN = 2);

}  // namespace game
