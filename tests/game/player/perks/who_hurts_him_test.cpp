#include "engine/core/enum_names.h"
#include "game/enemies/body/buffs.h"
#include "game/player/perks/goo_trap.h"
#include "game/player/perks/hacker_turret.h"
#include "game/player/perks/perks_test.h"
#include "game/player/perks/reflection_perk.h"
#include "game/player/perks/retaliation_perks.h"
#include "game/projectiles/bullets.h"
#include "game/weapons/companions/mini_burger.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Some perks strike back when the hero is hit. These tests say which hits each of them answers.
class WhoHurtsHimTest : public PerksTest {
protected:
    enum class By { Guard, HisBullet, Boss, Sniper, Nobody };

    // Gives the hero this perk alone, sets its chance to 1, and waits until it is ready.
    void TakeOnly(const std::string& id) {
        PlayerInventory::instance->ClearItems();
        PlayerInventory::instance->RemoveLostPerks();
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(id), true, false);
        world.Tick(2);
        if (auto* perk = PlayerInventory::instance->TryGetPerkInstance<FreezePerk>()) perk->freezeChance = 1;
        if (auto* perk = PlayerInventory::instance->TryGetPerkInstance<ReflectionPerk>())
            perk->reflectionChance = 1;
        Pass(9);
    }
    // Too far away to hurt the hero himself: only the test's hits count.
    EnemyFSM& AddAttacker(By by) {
        const char* kind = by == By::Boss     ? "boss_tompson"
                           : by == By::Sniper ? "enemy_snipermode"
                                              : "enemy_johnny";
        EnemyFSM& attacker = AddEnemy(kind, {0, 0, 30});
        world.Tick(2);
        return attacker;
    }
    void Hit(By by, HitType type, EnemyFSM& attacker) {
        Component* source = by == By::Nobody ? nullptr : &attacker;
        if (by == By::Sniper) source = attacker.AttackMod();
        if (by == By::HisBullet) {
            auto& bullet = *Instantiate(kEnemyBullet, nullptr, {{0, 1, 20}}).GetComponent<BulletProjectile>();
            bullet.Launch(&attacker.Object(), kForward, 1, 1, UnitRole::Player);
            source = &bullet;
        }
        HurtHero(1, type, source);
    }
    // Counts what the perk did: a buff on the attacker, a trap, a turret, a burger, or a ring of embers.
    size_t Answers(const EnemyFSM& attacker) {
        Pass(0.8f);
        const auto has = [&](const char* buff) {
            return attacker.GetComponent<EnemyBuffHost>()->ContainsBuff(buff) ? size_t{1} : 0;
        };
        return has(kFreezeBuff) + has("buff_enemyslow") + Find<BlackgooTrapAI>().size() +
               Find<HackerTurretAI>().size() + Find<MiniBurgerAI>().size() +
               (Find<BulletProjectile>().size() > 3 ? 1 : 0);
    }
};

TEST_F(WhoHurtsHimTest, IsAnsweredOrNot) {
    struct Situation {
        const char* perk;
        By by;
        HitType type;
        bool answered;
    };
    const Situation situations[] = {
        {"perk_embers", By::Guard, HitType::Melee, true},
        {"perk_embers", By::Guard, HitType::Indirect, false},
        {"perk_freeze", By::Guard, HitType::Indirect, true},
        {"perk_freeze", By::HisBullet, HitType::Projectile, true},
        {"perk_freeze", By::Boss, HitType::Melee, false},
        {"perk_freeze", By::Sniper, HitType::Instant, false},
        {"perk_freeze", By::Nobody, HitType::Melee, false},
        {"perk_slow", By::Boss, HitType::Melee, true},
        {"perk_slow", By::Nobody, HitType::Melee, false},
        {"perk_turret", By::Nobody, HitType::Indirect, true},
        {"perk_turret", By::Sniper, HitType::Instant, false},
        {"perk_miniburgers", By::Guard, HitType::Melee, true},
        {"perk_miniburgers", By::Guard, HitType::Indirect, false},
        {"perk_trap", By::Nobody, HitType::Indirect, true},
        {"perk_trap", By::Sniper, HitType::Instant, false},
    };
    for (const Situation& now : situations) {
        const TableRow row(std::string(now.perk) + ", " + std::string(NameOf(now.type)) + " by " +
                           std::string(NameOf(now.by)));
        TakeOnly(now.perk);
        EnemyFSM& attacker = AddAttacker(now.by);
        Hit(now.by, now.type, attacker);
        EXPECT_EQ(Answers(attacker), now.answered);
        Stats().AddHealthArmorMax();
    }
}

TEST_F(WhoHurtsHimTest, IsAnsweredOnceInAWhile) {
    for (const std::string perk : {"perk_embers", "perk_turret", "perk_miniburgers", "perk_trap"}) {
        TakeOnly(perk);
        for (const char* when : {"at once", "too soon", "later"}) {
            const TableRow row(perk + ", " + when);
            const bool answers = when != std::string("too soon");
            EnemyFSM& attacker = AddAttacker(By::Guard);
            Hit(By::Guard, HitType::Melee, attacker);
            EXPECT_EQ(Answers(attacker), answers);
            Stats().AddHealthArmorMax();
            if (!answers) Pass(12);
        }
    }
}

TEST_F(WhoHurtsHimTest, AMirrorStopsWhatIsAimedAtHim) {
    TakeOnly("perk_reflection");
    for (const auto& [type, hurts] : {std::pair{HitType::Indirect, true},
                                      {HitType::UnreflectableDirect, true},
                                      {HitType::Instant, false},
                                      {HitType::Melee, false},
                                      {HitType::Projectile, false}}) {
        const float before = Stats().Health();
        HurtHero(1, type);
        EXPECT_EQ(Stats().Health() < before, hurts) << NameOf(type);
    }
}

}  // namespace
}  // namespace game
