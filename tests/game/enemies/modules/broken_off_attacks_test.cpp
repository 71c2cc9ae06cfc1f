#include "game/enemies/body/buffs.h"
#include "support/fight_test.h"

// An enemy who is killed or stunned in the middle of an attack, at whatever moment, does no more harm.
namespace game {
namespace {

class BrokenOffAttackTest : public FightTest {
protected:
    // Shots in the air, and poison or fire on the hero, may outlast the enemy: they don't count.
    void ForgetWhatHeDid() {
        for (Projectile* shot : Flying()) Destroy(shot->Object());
        hero.GetComponent<CharacterBuffHost>()->Clear();
        world.Tick();
        hits_ = 0;
    }
    bool StrikesWithin(float seconds) {
        return PassUntil([&] { return hits_ > 0 || !Flying().empty(); }, seconds);
    }
};

TEST_F(BrokenOffAttackTest, DoesNoMoreHarm) {
    for (const char* kind :
         {"enemy_johnny", "enemy_johnny_icebase", "enemy_bouncer", "enemy_deckhand", "enemy_sniper",
          "enemy_demolition", "enemy_mortar", "enemy_melee", "enemy_cleaner", "enemy_zombie"})
        for (const bool dies : {true, false})
            for (float moment = 0.1f; moment < 2; moment += 0.2f) {
                const TableRow row(std::string(kind) + (dies ? " dies after " : " is stunned after ") +
                                   std::to_string(moment));
                PutHero({0, 0, 2});
                EnemyFSM& enemy = AddEnemy(kind, kZero);
                ASSERT_TRUE(PassUntil([&] { return Attacks(enemy); }, 3));
                Pass(moment);
                if (dies)
                    Kill(enemy);
                else
                    enemy.Stun(HitType::Indirect, kZero);
                ForgetWhatHeDid();
                EXPECT_FALSE(StrikesWithin(1));
                if (!dies) {
                    enemy.Unstun();
                    EXPECT_TRUE(StrikesWithin(6)) << "he has come to his senses";
                }
                ForgetWhatHeDid();
            }
}

}  // namespace
}  // namespace game
