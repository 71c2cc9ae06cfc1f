#include "templates/enemies/parts/walker.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/body_ping.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/body/loot_on_death.h"
#include "templates/core/figures/gait.h"
#include "templates/core/models.h"
#include "templates/core/upright_body.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/level_content/props/coins.h"

namespace game {
namespace {
constexpr float kRadius = 0.3f, kHeight = 1.4f;
constexpr float kDrag = 4;             // 2 % of the speed is left after a second
constexpr float kMass = 60;            // kilograms
constexpr float kWeaponMass = 3;       // kilograms
constexpr float kWeaponScale = 1.25f;  // so that the weapon is seen from above
constexpr Vec3 kWeaponSize{0.12f, 0.12f, 0.7f};

// The enemy's modules move him by setting his velocity. The drag ends the slide after a push.
void AddBody(SceneObject& enemy) {
    enemy.SetLayer(layers::kLivingBodies);
    Rigidbody& body = AddUprightBody(enemy, kRadius, kHeight, kMass);
    body.SetDrag(kDrag);
    enemy.AddComponent<NavigationAgent>([](NavigationAgent& agent) { agent.SetEnabled(false); });
}

void AddHits(SceneObject& enemy, EnemySkinHost& skin) {
    enemy.AddComponent<EnemyRagdoll>();
    enemy.AddComponent<EnemyBuffHost>();
    enemy.AddComponent<EffectsOnDamage>([&](EffectsOnDamage& effects) { effects.pivot = &skin.HitBone(); });
    enemy.AddComponent<SoundsOnDamage>();
    enemy.AddComponent<BodyPing>();
    enemy.AddComponent<DisableSilhouetteOnDeath>();
    enemy.AddComponent<PingOnDamage>();
}

// Gives the object the thing's model, and lets it drop off the enemy when he dies.
void AddDroppable(SceneObject& object, EnemySkinHost& skin, const arms::HeldThing& thing, Vec3 size) {
    object.SetLayer(layers::kLooseParts);
    object.AddComponent<BoxCollider>([&](BoxCollider& box) {
        box.SetSize(size);
        box.SetEnabled(false);
    });
    skin.weapons.push_back(&object.AddComponent<Rigidbody>([](Rigidbody& weapon) {
        weapon.SetMass(kWeaponMass);
        weapon.SetKinematic(true);
        weapon.SetEnabled(false);
    }));
    AddModel(object, thing.mesh).countsAsWall = false;
}

}  // namespace

EnemySkinHost& AddWalker(SceneObject& enemy, const WalkerPlan& plan) {
    enemy.SetLocalScale(plan.scale);
    AddBody(enemy);
    EnemySkinHost& skin =
        enemy.AddComponent<EnemySkinHost>([&](EnemySkinHost& host) { host.look = plan.look; });
    skin.BuildLook();
    enemy.AddComponent<Animator>([&](Animator& animator) { animator.graph = plan.moves; });
    enemy.AddComponent<Gait>();
    enemy.AddComponent<Damageable>([&](Damageable& damageable) {
        damageable.health = plan.health;
        damageable.criticalDamage = plan.critical;
    });
    AddHits(enemy, skin);
    return skin;
}

Held Hold(EnemySkinHost& skin, const arms::HeldThing& thing, Socket hand) {
    SceneObject& object = skin.Skeleton()[hand].AddChild("Weapon");
    object.SetLocalScale(kWeaponScale);
    AddDroppable(object, skin, thing, kWeaponSize);
    if (!skin.Aimer().aimed) skin.Aimer().aimed = &object;
    SceneObject& muzzle = object.AddChild("Muzzle");
    muzzle.SetLocalPosition(thing.muzzle);
    return {object, muzzle};
}

SceneObject& Wear(SceneObject& on, EnemySkinHost& skin, const arms::HeldThing& thing, Vec3 place, Vec3 size) {
    SceneObject& object = on.AddChild("Worn");
    object.SetLocalPosition(place);
    AddDroppable(object, skin, thing, size);
    return object;
}

Ref<LineRenderer> AddTrace(SceneObject& muzzle) {
    return &muzzle.AddChild("Trace").AddComponent<LineRenderer>([](LineRenderer& trace) {
        trace.width = 0.09f;
        trace.SetEnabled(false);
    });
}

void AddMoney(SceneObject& enemy, int coins, int valueEveryN) {
    enemy.AddComponent<LootOnDeath>([=](LootOnDeath& loot) {
        loot.lootAmount = coins;
        loot.lootValueEveryN = valueEveryN;
        loot.lootPrefab = &kThrownCoin;
    });
}

}  // namespace game
