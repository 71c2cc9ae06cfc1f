#pragma once
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "support/hero_test.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {

// An enemy who stands where he is put, does nothing and can be hit.
class Dummy final : public EnemyFSM {
    void OnStarted() override {}  // the base class would look up the enemy's numbers, and this one has none
    void Cycle(float) override {}
};

// A hero who attacks by himself, with any weapon, among enemies who do nothing.
class ArmedHeroTest : public HeroTest {
protected:
    ArmedHeroTest() {
        if (!AttackerModule::instance) AddAttack(hero);
        world.Tick(2);
    }

    Dummy& AddEnemy(Vec3 place, float health = 1) {
        SceneObject& object = Create("dummy");
        object.SetLayer(layers::kLivingBodies);
        object.SetPosition(place);
        object.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.5f);
            capsule.SetCenter({0, 0.75f, 0});
        });
        object.AddComponent<Damageable>([&](Damageable& body) { body.health = health; });
        Dummy& enemy = object.AddComponent<Dummy>();
        EnemyFSM* const added[] = {&enemy};
        EnemyCollection::AddEnemies(added);
        return enemy;
    }

    // The hero can use the weapon after a moment.
    WeaponGameplayController& Take(const std::string& id) {
        return *GiveWeapon(WeaponKindOf(id)).GetComponent<WeaponGameplayController>();
    }
    // Seconds until the condition holds; a large number when it never does.
    template <typename Condition>
    float TimeUntil(Condition condition, float longest = 5) {
        const double start = Time::Now();
        while (!condition() && Time::Now() - start < longest) world.Tick();
        return condition() ? static_cast<float>(Time::Now() - start) : 1e9f;
    }
};

}  // namespace game
