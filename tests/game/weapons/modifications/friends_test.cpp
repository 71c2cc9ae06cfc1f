#include "game/character/key_on_character.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/kinds/zombies.h"
#include "game/weapons/attack/reloaders.h"
#include "game/weapons/modifications/ally_mods.h"
#include "game/weapons/modifications/upgrades_test.h"

// Charms turn the living into friends of the hero, a plague the dead.
namespace game {
namespace {

using FriendsTest = UpgradesTest;

TEST_F(FriendsTest, CharmsHurtAfterAWhileAndKillInTheEnd) {
    const Modification upgrade = modifications::Charms();
    const float seconds = SettingsOf<HackBrainModSO>(upgrade).suicideTime;
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 4);
    const Damageable& body = enemy.GetDamageable();  // stays when the enemy changes sides
    Strike(upgrade, enemy);
    Pass(seconds - 0.1f);
    EXPECT_EQ(body.Health(), 4);
    Pass(0.2f);
    EXPECT_EQ(body.Health(), 3);
    Pass(seconds / 2 - 0.2f);
    EXPECT_EQ(body.Health(), 3);
    Pass(0.2f);
    EXPECT_EQ(body.Health(), 0);
}

TEST_F(FriendsTest, GoldHasNoHeart) {
    EnemyFSM& runner = AddAwake(kPlace, "enemy_goldenrunner");
    const Modification upgrade = modifications::Charms();
    Strike(upgrade, runner);
    EXPECT_EQ(Health(runner), kTough - 1);
    Pass(SettingsOf<HackBrainModSO>(upgrade).suicideTime + 1);
    EXPECT_EQ(Health(runner), kTough - 1);
}

TEST_F(FriendsTest, WhoIsCharmedHandsOverTheKey) {
    hero.GetOrAddComponent<KeyOnCharacter>();
    world.Tick(2);
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_keyholder");
    Strike(modifications::Charms(), enemy);
    EXPECT_TRUE(PassUntil([] { return KeyOnCharacter::instance->HasKey(); }, 5));
}

TEST_F(FriendsTest, APlagueRaisesOnlyWhomItKilledAndNoBoss) {
    struct Situation {
        const char* what;
        const char* kind;
        bool killed, rises;
    };
    for (const Situation& now : {Situation{"a dead guard", "enemy_johnny", true, true},
                                 {"a living one", "enemy_johnny", false, false},
                                 {"a dead zombie", "enemy_zombie", true, false},
                                 {"dead gold", "enemy_goldenrunner", true, false},
                                 {"a dead boss", "boss_tompson", true, false}}) {
        const TableRow row(now.what);
        EnemyFSM& enemy = AddAwake(kPlace, now.kind);
        if (now.killed) Kill(enemy);
        Strike(modifications::Zombifies(), enemy);
        EXPECT_EQ(world.FindAll<MyZombieFSM>().size(), now.rises ? 1u : 0u);
    }
}

TEST_F(FriendsTest, GemsDoNotWaitForThem) {
    auto& reloader = dynamic_cast<WeaponReloaderWithCD&>(*weapon.reloader);
    for (const Modification& upgrade : {modifications::Charms(), modifications::Zombifies()})
        for (const GameModeType mode : {GameModeType::Default, GameModeType::GemRush}) {
            reloader.attackCooldown = 3;
            Gameplay::mode = mode;
            upgrade->OnUpgradeApply(weapon);
            EXPECT_EQ(reloader.attackCooldown < 3, mode == GameModeType::GemRush);
        }
    Gameplay::mode = GameModeType::Default;
}

}  // namespace
}  // namespace game
