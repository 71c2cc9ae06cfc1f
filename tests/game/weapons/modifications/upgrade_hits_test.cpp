/*
 * Checks what weapon upgrades do to enemies: how much health they take, at once or after a delay,
 * from whom, and whom they freeze, shrink, charm or raise from the dead. Most tests place enemies,
 * give an upgrade and the struck enemy to Strike, let game time run with Pass and then compare
 * health or state with a table row. Loops that place enemies end each round with Clear, since the
 * next round uses the same places. The last two tests strike nobody and call the upgrade's hooks
 * for the weapon and its shot directly.
 */
#include "game/weapons/modifications/upgrade_hits.h"

#include "game/character/key_on_character.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/breakable.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/kinds/zombies.h"
#include "game/weapons/attack/reloaders.h"
#include "support/targets.h"

namespace game {
namespace {

using modifications::Modification;

// Asks for the buff itself, not for how the enemy behaves. The enemy must carry an EnemyBuffHost,
// because the pointer is used without a check.
bool Frozen(const EnemyFSM& enemy) { return enemy.GetComponent<EnemyBuffHost>()->ContainsBuff(kFreezeBuff); }

// Each row strikes one enemy among three bystanders, waits and compares the health all four have
// lost. Only the struck one changes kind and health from row to row.
TEST_F(UpgradeHitsTest, HurtAtOnceOrLaterAndHowFarAround) {
    struct Situation {
        const char* what;
        Modification upgrade;
        const char* kind;
        float health, after;  // `after`: seconds since the hit
        // Health lost by the four enemies in the order they are placed below: the one hit, his
        // neighbour at kBeside, the guard and one seven units away. The last two stay at 0 in
        // every row.
        float struck, beside, stunned, away;
    };
    using namespace modifications;
    // Rows with the same upgrade close in on the moment it acts. The sticky bomb has done nothing
    // after 0.9 s and has taken 1 from both after 1.1 s, so it goes off in between. Fries work by
    // health as well: at 1 the enemy bursts between 0.5 and 0.7 s and hurts his neighbour, at 2 he
    // loses 1 and the neighbour nothing.
    const Situation situations[] = {
        {"a blast leaves out whom it struck", Explodes(2), "enemy_johnny", 4, 0, 0, 1, 0, 0},
        {"a bomb in a body waits", StickyBomb(), "enemy_johnny", 4, 0.9f, 0, 0, 0, 0},
        {"and hurts him too", StickyBomb(), "enemy_johnny", 4, 1.1f, 1, 1, 0, 0},
        {"a running bomb waits", PanicBomb(), "enemy_johnny", 4, 1.9f, 0, 0, 0, 0},
        {"and hurts him too", PanicBomb(), "enemy_johnny", 4, 2.1f, 1, 1, 0, 0},

        {"fries let the weak swell", Fattens(), "enemy_johnny", 1, 0.5f, 0, 0, 0, 0},
        {"until they burst", Fattens(), "enemy_johnny", 1, 0.7f, 1, 1, 0, 0},
        {"the strong only feel them", Fattens(), "enemy_johnny", 2, 1, 1, 0, 0, 0},
        {"and so does gold", Fattens(), "enemy_goldenrunner", 1, 0, 1, 0, 0, 0},
        {"and a boss", Fattens(), "boss_tompson", 1, 0, 1, 0, 0, 0},
        {"and who has a shield", Fattens(), "enemy_withshield", 1, 0, 1, 0, 0, 0},
        {"a potion takes longer", Poisons(), "enemy_johnny", 1, 1.2f, 0, 0, 0, 0},
        {"and lets him run off to burst", Poisons(), "enemy_johnny", 1, 1.4f, 1, 0, 0, 0},
        {"the strong only taste it", Poisons(), "enemy_johnny", 2, 2, 1, 0, 0, 0},
        {"and so do the dead", Poisons(), "enemy_zombie", 1, 0, 1, 0, 0, 0},

        {"frost goes through a shield", Frost(), "enemy_withshield", 4, 0, 1, 0, 0, 0},
        {"a shock", Shocks(), "enemy_johnny", 4, 1, 1, 0, 0, 0},
        {"lightning jumps on", ChainLightning(2), "enemy_johnny", 1, 0, 1, 1, 0, 0},
        {"gold has no heart", Charms(), "enemy_goldenrunner", 4, 9, 1, 0, 0, 0},
        {"a whirlwind gathers", ForceWhirlwind(), "enemy_johnny", 4, 0.7f, 0, 0, 0, 0},
        {"and strikes all", ForceWhirlwind(), "enemy_johnny", 4, 0.9f, 2, 2, 0, 0},
    };
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.what) + ", " + now.kind);
        const Ref<EnemyFSM> enemies[] = {&AddAwake(kPlace, now.kind, now.health), &AddAwake(kBeside),
                                         &AddGuard(kPlace - kRight * 1.3f, "enemy_johnny", kTough),
                                         &AddAwake(kPlace + kRight * 7.0f)};
        // Only the first enemy is hit, so whatever the others lose comes from what the upgrade
        // spreads.
        Strike(now.upgrade, *enemies[0]);
        // With `after` at 0 the health is read straight after the hit, which shows that a blast or
        // a lightning jump needs no delay.
        Pass(now.after);
        // Health and losses in the table are whole numbers, which a float holds exactly, so plain
        // equality is enough.
        EXPECT_EQ(now.health - Health(enemies[0].Get()), now.struck);
        EXPECT_EQ(kTough - Health(enemies[1].Get()), now.beside);
        EXPECT_EQ(kTough - Health(enemies[2].Get()), now.stunned);
        EXPECT_EQ(kTough - Health(enemies[3].Get()), now.away);
        Clear();
    }
}

// The struck enemy freezes, loses 1, or both, depending on his kind and health, and his neighbour
// is judged separately.
TEST_F(UpgradeHitsTest, AnIceBombFreezesAllAroundButBossesAndGold) {
    struct Situation {
        const char* kind;
        float health, lost;
        bool frozen, besideFrozen;
    };
    // Johnny at 2 freezes unhurt, while the heavy one at 3 freezes and loses 1. The boss at 3
    // loses 1 and stays unfrozen although his neighbour freezes; at 1 it is the other way round:
    // he freezes, loses nothing, and the neighbour stays free.
    const Situation situations[] = {
        {"enemy_johnny", 2, 0, true, true},  {"enemy_heavyjohnny", 3, 1, true, true},
        {"enemy_zombie", 1, 0, true, true},  {"boss_tompson", 3, 1, false, true},
        {"boss_tompson", 1, 0, true, false}, {"enemy_goldenrunner", 3, 1, false, false},
    };
    for (const Situation& now : situations) {
        SCOPED_TRACE(std::string(now.kind) + ", health " + std::to_string(now.health));
        EnemyFSM& struck = AddAwake(kPlace, now.kind, now.health);
        // This second boss is a bystander in every row, to show that the frost around the hit
        // passes bosses by even when the struck one freezes.
        const EnemyFSM &beside = AddAwake(kBeside), &boss = AddAwake(kPlace - kRight * 1.3f, "boss_tompson");
        Strike(modifications::IceBomb(), struck);
        EXPECT_EQ(now.health - Health(&struck), now.lost);
        EXPECT_EQ(Frozen(struck), now.frozen);
        EXPECT_EQ(Frozen(beside), now.besideFrozen);
        EXPECT_FALSE(Frozen(boss));
        Clear();
    }
}

// The second hit comes at 3 s, while the first freeze still holds. It takes 1 health (3 to 2) but
// does not lengthen the freeze: at 4.2 s the struck enemy is free, while the newcomer, frozen only
// at 3 s, still has most of his four seconds left.
TEST_F(UpgradeHitsTest, WhoIsFrozenBreaksAndFreezesNewcomersOnly) {
    const Modification bomb = modifications::IceBomb();  // freezes for four seconds
    EnemyFSM& struck = AddAwake(kPlace, "enemy_johnny", 3);
    Strike(bomb, struck);
    Pass(3);
    // Placed after the first hit, so that only the second can have frozen him.
    const EnemyFSM& newcomer = AddAwake(kBeside);
    Strike(bomb, struck);
    EXPECT_EQ(Health(&struck), 2);
    EXPECT_TRUE(Frozen(newcomer));
    Pass(1.2f);
    EXPECT_FALSE(Frozen(struck));
    EXPECT_TRUE(Frozen(newcomer));
}

// An enemy is either shrunk or hurt, never both: one who shrinks keeps his health and halves his
// size, one who does not loses 1 and keeps his size.
TEST_F(UpgradeHitsTest, WhoIsTooToughToShrinkIsHurt) {
    // Health decides within a kind, but the limit differs between kinds: enemy_melee is hurt at 2
    // and shrinks at 1, while enemy_johnny shrinks even at 5.
    const std::tuple<const char*, float, bool> situations[] = {
        {"enemy_johnny", 5, true},       {"enemy_melee", 2, false},  {"enemy_melee", 1, true},
        {"enemy_heavyjohnny", 2, false}, {"enemy_zombie", 2, false}, {"enemy_zombie", 1, true},
        {"boss_tompson", 2, false},      {"boss_tompson", 1, true},  {"enemy_goldenrunner", 3, false}};
    for (const auto& [kind, health, shrinks] : situations) {
        SCOPED_TRACE(std::string(kind) + ", health " + std::to_string(health));
        EnemyFSM& enemy = AddAwake(kPlace, kind, health);
        // Read before the hit, so that the check is relative to the size this kind starts with.
        const float size = enemy.Object().LocalScale().x;
        Strike(modifications::Shrinks(), enemy);
        EXPECT_EQ(enemy.Object().LocalScale().x, shrinks ? size / 2 : size);
        EXPECT_EQ(Health(&enemy), shrinks ? health : health - 1);
        Pass(3);
        if (shrinks) EXPECT_TRUE(enemy.Stunned()) << "for good";
        Clear();
    }
}

// The first round puts the hero onto the shrunk enemy, the second leaves the enemy alone to show
// that he dies of himself in the end.
TEST_F(UpgradeHitsTest, AShrunkOneRunsUntilTheHeroStepsOnHimOrHisTimeIsUp) {
    const Modification ray = modifications::Shrinks();
    for (const bool steps : {true, false}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 5);
        Strike(ray, enemy);
        Pass(1);
        // A second ray must change nothing: health stays at 5, and the scale stays at 0.5 instead
        // of being halved again to 0.25.
        Strike(ray, enemy);
        EXPECT_EQ(Health(&enemy), 5) << "he has had enough";
        EXPECT_EQ(enemy.Object().LocalScale().x, 0.5f);
        EXPECT_NEAR(glm::distance(enemy.Position(), kPlace), 0.5f, 0.2f) << "he runs round and round";
        if (steps) Mover().Body().Teleport(enemy.Position());
        // Under the hero's feet he dies within 0.2 s. Left alone he lasts another 16 to 18 s,
        // after the one second that has already passed.
        EXPECT_NEAR(TimeUntil([&] { return enemy.Died(); }, 30), steps ? 0.1f : 17, steps ? 0.1f : 1);
        Pass(0.1f);
        EXPECT_LT(enemy.TryGetRagdoll()->Object().LocalScale().z, 0.1f) << "flat";
        // The hero goes back to the origin, or the next round would begin with him standing where
        // the enemy ran.
        Mover().Body().Teleport(kZero);
        Clear();
    }
}

// Counts the MyZombieFSM in the world after the hit. Only an enemy_johnny who was dead beforehand
// gives one; the same enemy alive gives none, and the other kinds give none even when dead.
TEST_F(UpgradeHitsTest, APlagueRaisesOnlyWhomItKilledAndNoBoss) {
    const std::tuple<const char*, bool, size_t> situations[] = {{"enemy_johnny", true, 1},
                                                                {"enemy_johnny", false, 0},
                                                                {"enemy_zombie", true, 0},
                                                                {"enemy_goldenrunner", true, 0},
                                                                {"boss_tompson", true, 0}};
    for (const auto& [kind, killed, risen] : situations) {
        SCOPED_TRACE(std::string(kind) + (killed ? ", killed" : ""));
        EnemyFSM& enemy = AddAwake(kPlace, kind);
        if (killed) Kill(enemy);
        Strike(modifications::Zombifies(), enemy);
        EXPECT_EQ(world.FindAll<MyZombieFSM>().size(), risen);
        // Risen zombies are removed as well, so that the next row counts only its own.
        for (MyZombieFSM* zombie : world.FindAll<MyZombieFSM>()) Destroy(zombie->Object());
        Clear();
    }
}

TEST_F(UpgradeHitsTest, CharmsWearOffALittleThenForGood) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 4);
    const Damageable& body = enemy.GetDamageable();  // stays when the enemy changes sides
    Strike(modifications::Charms(), enemy);
    // The waits add up: at 7.9 s he still has 4, at 8.1 s he is down to 3, at 11.9 s nothing more
    // has happened, and at 12.1 s he has 0. So the first wearing off comes at about 8 s and the
    // final one at about 12 s.
    for (const auto& [seconds, health] : {std::pair{7.9f, 4.0f}, {0.2f, 3.0f}, {3.8f, 3.0f}, {0.2f, 0.0f}}) {
        Pass(seconds);
        EXPECT_EQ(body.Health(), health);
    }
}

// Three weak enemies stand in a row, with a strong one and a breakable crate near them. Only the
// first is struck; the others show how far each burst reaches.
TEST_F(UpgradeHitsTest, PoisonSpreadsFromWeakToWeakWhenUpgraded) {
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    const EnemyFSM &second = AddAwake(kPlace + kRight * 2.0f, "enemy_johnny", 1),
                   &third = AddAwake(kPlace + kRight * 4.5f, "enemy_johnny", 1),
                   &strong = AddAwake(kPlace + Vec3(2, 0, 1));
    SceneObject& thing = AddBox(kPlace + Vec3(1, 0.5f, 1.5f), Vec3(0.3f));
    const Breakable& crate = thing.AddComponent<Pane>();
    Strike(modifications::Poisons(true), first);
    struct Moment {
        float after;  // seconds since the previous moment
        bool firstDead, secondDead, thirdDead;
        float strongLost;
    };
    // Counted from the hit, the first dies between 1.2 and 1.4 s, the second between 1.9 and 2.1 s
    // and the third by 2.8 s. The strong one loses 1 with each of the first two deaths and nothing
    // with the third. The crate breaks together with the first.
    for (const Moment& now : {Moment{1.2f, false, false, false, 0},
                              {0.2f, true, false, false, 1},
                              {0.5f, true, false, false, 1},
                              {0.2f, true, true, false, 2},
                              {0.7f, true, true, true, 2}}) {
        Pass(now.after);
        EXPECT_EQ(first.Died(), now.firstDead);
        EXPECT_EQ(crate.Broken(), now.firstDead);
        EXPECT_EQ(second.Died(), now.secondDead);
        EXPECT_EQ(third.Died(), now.thirdDead);
        EXPECT_EQ(kTough - Health(&strong), now.strongLost);
    }
}

// Without the upgrade there is no second wait: the weak neighbour is dead by 1.4 s, when the first
// one bursts, and not some 0.7 s later.
TEST_F(UpgradeHitsTest, APlainPotionKillsTheWeakAroundAtOnce) {
    EnemyFSM &first = AddAwake(kPlace, "enemy_johnny", 1), &second = AddAwake(kBeside, "enemy_johnny", 1);
    Strike(modifications::Poisons(), first);
    Pass(1.2f);
    second.Object().SetPosition(first.Position() + kRight);  // the first one has run away from him
    Pass(0.2f);
    EXPECT_TRUE(second.Died());
}

TEST_F(UpgradeHitsTest, WhoIsCharmedHandsOverTheKey) {
    // The last check reads KeyOnCharacter::instance, so the hero gets the component, and the world
    // some ticks, before the enemy appears.
    hero.GetOrAddComponent<KeyOnCharacter>();
    world.Tick(2);
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_keyholder");
    Strike(modifications::Charms(), enemy);
    Pass(2);
    EXPECT_TRUE(KeyOnCharacter::instance->HasKey());
}

// The null enemy means that the shot struck nobody. A blast spares only the one it struck, so here
// the enemy near the shot loses 1.
TEST_F(UpgradeHitsTest, AShotIntoAWallExplodesThere) {
    const EnemyFSM& enemy = AddAwake(kPlace);
    modifications::Explodes(2)->OnHit(weapon, &AddShot(kBeside), nullptr);
    EXPECT_EQ(Health(&enemy), kTough - 1);
}

// The two listeners stand at 7.5 and 8.5, on either side of the limit, and their state is read
// right after the hit, without any time passing.
TEST_F(UpgradeHitsTest, ABlastIsHeardAsFarAsEightMetres) {
    EnemyFSM& struck = AddAwake(kPlace);
    const EnemyFSM &near = AddAwake(kPlace + kRight * 7.5f), &far = AddAwake(kPlace + kRight * 8.5f);
    Strike(modifications::Explodes(2), struck);
    EXPECT_EQ(near.Current(), near.HearMod());
    EXPECT_NE(far.Current(), far.HearMod());
}

// No time passes before the health checks, so the boss and his neighbour must each lose 1 in the
// hit itself. On an enemy_johnny the same bomb needs about two seconds.
TEST_F(UpgradeHitsTest, ARunningBombGoesOffAtOnceAtABoss) {
    EnemyFSM &boss = AddAwake(kPlace, "boss_tompson"), &beside = AddAwake(kBeside);
    Strike(modifications::PanicBomb(), boss);
    EXPECT_FALSE(boss.Stunned());
    EXPECT_EQ(Health(&boss), kTough - 1);
    EXPECT_EQ(Health(&beside), kTough - 1);
    // The shot is looked for only after a tick, as its removal need not show before.
    world.Tick();
    EXPECT_FALSE(world.FindFirst<PlayerProjectile>());
}

TEST_F(UpgradeHitsTest, SomeTakeThePlaceOfWhatTheWeaponOrItsShotDoes) {
    using namespace modifications;
    struct Kind {
        const char* what;
        Modification upgrade;
        // `replaces`: OnUpgradeApply empties the weapon's intrinsicMods. `disarms`:
        // OnProjectileLaunch sets the shot's damage to 0. The two are independent: the ice bomb
        // only replaces, shocks only disarm.
        bool replaces, disarms;
    };
    const Kind kinds[] = {{"explodes", Explodes(2), false, false},
                          {"panic bomb", PanicBomb(), true, true},
                          {"fattens", Fattens(), false, false},
                          {"fattens, better", Fattens(true), true, false},
                          {"poisons", Poisons(), false, false},
                          {"poisons, better", Poisons(true), true, false},
                          {"ice bomb", IceBomb(), true, false},
                          {"charms", Charms(), false, false},
                          {"charms, better", Charms(true), true, false},
                          {"zombifies", Zombifies(), false, false},
                          {"zombifies, better", Zombifies(true), true, false},
                          {"shocks", Shocks(), false, true},
                          {"chain lightning", ChainLightning(2), true, true}};
    // Keeps the modification alive while each row puts its bare pointer into the weapon again.
    const Modification own = Explodes(2);
    PlayerProjectile& shot = AddShot(kPlace);
    for (const Kind& kind : kinds) {
        SCOPED_TRACE(kind.what);
        // Set anew for each row, as is the damage below, because the row before may have emptied
        // the list or taken the shot's damage.
        weapon.upgrader->intrinsicMods = {own.get()};
        kind.upgrade->OnUpgradeApply(weapon);
        EXPECT_EQ(weapon.upgrader->intrinsicMods.empty(), kind.replaces);
        shot.damage = 1;
        kind.upgrade->OnProjectileLaunch(weapon, &shot);
        EXPECT_EQ(shot.damage == 0, kind.disarms);
    }
}

// Applies each upgrade in both game modes; the cooldown may fall below 1 only in GemRush. The cast
// to a reference throws if the weapon has another kind of reloader, so the test cannot pass by
// mistake.
TEST_F(UpgradeHitsTest, GemsDoNotWaitForCharms) {
    auto& reloader = dynamic_cast<WeaponReloaderWithCD&>(*weapon.reloader);
    for (const Modification& upgrade : {modifications::Charms(), modifications::Zombifies()})
        for (const GameModeType mode : {GameModeType::Default, GameModeType::GemRush}) {
            // Put back to 3 each time, or a cooldown shortened in one round would still be short
            // in the next.
            reloader.attackCooldown = 3;
            Gameplay::mode = mode;
            upgrade->OnUpgradeApply(weapon);
            EXPECT_EQ(reloader.attackCooldown < 1, mode == GameModeType::GemRush);
        }
    // The mode is static and the loop ends in GemRush, which would otherwise leak into later
    // tests.
    Gameplay::mode = GameModeType::Default;
}

}  // namespace
}  // namespace game
