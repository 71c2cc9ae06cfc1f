#include "engine/render/body_renderer.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/player/character/skin_host.h"
#include "game/weapons/player_projectiles/thrower_test.h"
#include "templates/weapons/modifications/weapon_modifications.h"

namespace game {
namespace {

using modifications::Modification;

// What a weapon's modification does, without waiting for the automatic attack.
class ModificationsTest : public ThrowerTest {
protected:
    ModificationsTest() {
        weapon = &Take("weapon_katana");
        Pass(0.3f);
        AttackerModule::instance->SetPaused(true);
    }

    void HitWith(const Modification& modification, const Template& source, EnemyFSM& enemy) {
        modification->OnUpgradeApply(*weapon);
        PlayerProjectile& shot = Throw(source, {&enemy});
        modification->OnProjectileLaunch(*weapon, &shot);
        shot.EventHit.Add(&hero, [=, this](PlayerProjectile* from, IHittable* target) {
            modification->OnHit(*weapon, from, target);
        });
    }

    // Nothing of what was done to him is left: he stands on the floor, thinks, and can be found.
    static bool IsHimself(const EnemyFSM& enemy) {
        return enemy.Enabled() && !enemy.Stunned() && std::abs(enemy.Position().y) < 0.1f &&
               enemy.Object().LocalScale() == Vec3(1) && enemy.GetSkinHost()->BodyRenderer().Enabled() &&
               (!IsMarked(enemy) || dynamic_cast<const NonEnemyFSM*>(&enemy));
    }

    WeaponGameplayController* weapon = nullptr;
};

struct Case {
    const char* name;
    const Template* projectile;
    Modification modification;
};

std::vector<Case> AllCases() {
    namespace mods = modifications;
    return {
        {"explodes", &kRocket, mods::Explodes(2)},
        {"sticky bomb", &kKnife, mods::StickyBomb()},
        {"panic bomb", &kKnife, mods::PanicBomb()},
        {"shards", &kHeroBullet, mods::Shards(3)},
        {"exploding shards", &kHeroBullet, mods::Shards(3, true)},
        {"fattens", &kFries, mods::Fattens()},
        {"fattens, better", &kFries, mods::Fattens(true)},
        {"poisons", &kPotion, mods::Poisons()},
        {"poisons, better", &kPotion, mods::Poisons(true)},
        {"frost", &kFrostball, mods::Frost()},
        {"ice bomb", &kSnowyBomb, mods::IceBomb()},
        {"charms", &kMindDart, mods::Charms()},
        {"charms, better", &kMindDart, mods::Charms(true)},
        {"shrinks", &kShrinkRay, mods::Shrinks()},
        {"shocks", &kShockBullet, mods::Shocks()},
        {"chain lightning", &kShockBullet, mods::ChainLightning(3)},
        {"chain pull", &kChainHook, mods::ChainPull()},
        {"chain pull that eats", &kChainHook, mods::ChainPull(1, true)},
        {"burns", &kFireball, mods::Burns()},
        {"zombifies", &kHeroBullet, mods::Zombifies()},
        {"whirlwind", &kHeroBullet, mods::ForceWhirlwind()},
    };
}

TEST_F(ModificationsTest, LeaveWhoeverWasHitDeadOrFullyActive) {
    for (const Case& now : AllCases())
        for (const float health : {1.0f, 2.0f, 6.0f}) {
            SCOPED_TRACE(std::string(now.name) + ", health " + std::to_string(health));
            const Ref<EnemyFSM> enemies[] = {&AddGuard({0, 0, 3}, "enemy_johnny", health),
                                             &AddGuard({1.2f, 0, 3.5f}, "enemy_johnny", health)};
            for (const auto& enemy : enemies) enemy->Unstun();
            HitWith(now.modification, *now.projectile, *enemies[0]);
            Pass(4);
            const auto settled = [&](const Ref<EnemyFSM>& enemy) {
                return !enemy || enemy->Died() || IsHimself(*enemy);
            };
            for (const Ref<EnemyFSM>& enemy : enemies) TimeUntil([&] { return settled(enemy); }, 30);
            for (const Ref<EnemyFSM>& enemy : enemies) EXPECT_TRUE(settled(enemy));
            if (now.projectile != &kSnowyBomb)  // which only freezes
                EXPECT_TRUE(!enemies[0] || enemies[0]->GetDamageable().Health() < health);
            for (const Ref<EnemyFSM>& enemy : enemies)
                if (enemy) Destroy(enemy->Object());
            Stats().AddHealthArmorMax();
        }
}

}  // namespace
}  // namespace game
