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

// What all enemies on two legs are made of. A kind adds his master, his weapon and what he does with it.
struct WalkerPlan {
    std::shared_ptr<const FigureLook> look;
    std::shared_ptr<const AnimatorGraph> moves;
    float health = 1;
    Damageable::CriticalDamage critical = Damageable::CriticalDamage::None;
    float scale = 1;
};
EnemySkinHost& AddWalker(SceneObject& enemy, const WalkerPlan& plan);

// His master; it wakes before all else on him.
template <typename Master>
Master& AddMaster(SceneObject& enemy, const std::string& id) {
    return enemy.AddComponent<Master>([&](Master& master) { master.id = id; });
}

// What he holds in a hand, and the place from which it shoots.
struct Held {
    SceneObject& object;
    SceneObject& muzzle;
};
Held Hold(EnemySkinHost& skin, const arms::HeldThing& thing, Socket hand = Socket::WeaponRight);
// Not in a hand but somewhere on him or one of his bones; it drops like a weapon.
SceneObject& Wear(SceneObject& on, EnemySkinHost& skin, const arms::HeldThing& thing, Vec3 place, Vec3 size);
Ref<LineRenderer> AddTrace(SceneObject& muzzle);  // of a shot that hits at once

constexpr Color kCalmSight = Color::Hex(0xffc820), kAngrySight = Color::Hex(0xff3528);
// The light on the floor that says what somebody can see. Its FieldOfView gives it a size.
FieldOfView& AddSight(SceneObject& enemy);
// Strong where he is sure to see, weak further out, with a clear rim where his sight ends.
std::shared_ptr<Material> SightPaint(Color color);
// Eyes that see a cone, which is drawn on the floor; ears; and the mark over his head.
FieldOfView& AddEyes(SceneObject& enemy);
void AddEars(SceneObject& enemy, float hearingRange = 2);

// An attack whose cone is seen.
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

// How much he can still take: a heart for each blow, or a bar.
void AddHealthPoints(SceneObject& enemy, int count);
void AddHealthBar(SceneObject& enemy, float width = 0.9f);
// The same bar over anything else, for whoever keeps its health.
HealthBar& AddFloatingBar(SceneObject& object, float height, float width);

void AddMoney(SceneObject& enemy, int coins, int valueEveryN = 2);

}  // namespace game
