#include "engine/core/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/tweens/tween.h"
#include "game/base/random_ext.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/bossable.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/harm/enemy_buffs.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/modules/wandering.h"
#include "game/weapons/modifications/enemy_types.h"
#include "support/guarded_floor.h"
#include "templates/enemies/turret/turret.h"

// Enemies of all kinds fight, while everything that the game can do to them is done at random moments.
namespace game {
namespace {

class RandomFightsTest : public GuardedFloor, public testing::WithParamInterface<int> {
protected:
    static constexpr int kEnemies = 24;
    static constexpr float kFight = 8;  // seconds
    static constexpr float kArena = 9;  // metres to each side

    static Vec3 AnyPlace() { return {Random::Range(-kArena, kArena), 0, Random::Range(-kArena, kArena)}; }
    // The enemy's present brain: a conversion replaces it.
    static EnemyFSM* BrainOf(SceneObject& enemy) { return enemy.GetComponent<EnemyFSM>(); }

    // Whether a blow still throws the enemy back, or he runs to the place to which it drove him.
    static bool Staggers(SceneObject* enemy) {
        return !BrainOf(*enemy)->Died() && dynamic_cast<BossPhasesModFSM*>(BrainOf(*enemy)->Current());
    }

    void DoSomethingTo(SceneObject& object) {
        EnemyFSM& enemy = *BrainOf(object);
        switch (Random::Range(0, 13)) {
            case 0:
                return enemy.Stun(HitType::Indirect, kZero);
            case 1:
                return enemy.Unstun();
            case 2:
                return Freeze(enemy);
            case 3:
                return Convert(enemy);
            case 4:
                return Kill(enemy, Random::OnUnitSphere() * 6.0f);
            case 5:
                return enemy.Alert(AnyPlace());
            case 6:
                return NoiseTransmitter::RaiseNoise(AnyPlace());
            case 7:
                return PutHero(AnyPlace());
            case 8:
                for (int bullets = Random::Range(1, 4); bullets > 0; --bullets)
                    enemy.GetHit(HitType::Projectile, PlayerTargetUnit::instance.Get(), 0.4f, kForward);
                return;
            case 9:
                return Slow(enemy);
            case 10:
                if (WanderingModFSM* wandering = enemy.GetComponent<WanderingModFSM>())
                    wandering->PanicIfPossible(12, true);
                return;
            case 11:
                return enemy.SetInSmoke(!enemy.InSmoke());
            case 12:
                return Interrupt();
        }
    }
    static void Freeze(EnemyFSM& enemy) {
        EnemyFreezeBuff ice;
        ice.id = kFreezeBuff;
        ice.existTime = 1.5f;
        if (EnemyBuffHost* host = enemy.GetComponent<EnemyBuffHost>(); host && !enemy.Died())
            host->AddBuff(ice);
    }
    static void Slow(EnemyFSM& enemy) {
        EnemySlowBuff slow;
        slow.id = "buff_slow";
        if (EnemyBuffHost* host = enemy.GetComponent<EnemyBuffHost>(); host && !enemy.Died())
            host->AddBuff(slow);
    }
    // Play stops for a moment, as when a window opens during the fight.
    void Interrupt() {
        Gameplay::going = false;
        Gameplay::EventStopped();
        Pass(0.2f);
        Gameplay::going = true;
        Gameplay::EventResumed();
    }
    static void Convert(EnemyFSM& enemy) {
        if (enemy.Died() || !CanBeConverted(enemy) || dynamic_cast<NonEnemyFSM*>(&enemy)) return;
        enemy.Object().AddComponent<NonEnemyFSM>().Init(enemy, {}, UnitRole::Enemy, 1.2f);
    }

    void CleanUp(const std::vector<SceneObject*>& staying) {
        for (SceneObject* root : world.ActiveScene().Roots())
            if (std::ranges::find(staying, root) == staying.end()) Destroy(*root);
        Pass(0.1f);
    }

    void ExpectStill(SceneObject& corpse, Vec3 lay) {
        EXPECT_FALSE(BrainOf(corpse)->Enabled());
        EXPECT_FALSE(corpse.GetComponent<NavigationAgent>()->Enabled());
        EXPECT_FALSE(corpse.GetComponent<Targeting>()->HasTarget());
        EXPECT_FALSE(tween::IsRunning(&corpse));
        EXPECT_LT(glm::distance(corpse.Position(), lay), 0.01f);
        for (const ModuleFSM* module : corpse.GetComponents<ModuleFSM>()) EXPECT_FALSE(module->Enabled());
    }
    void ExpectAwake(SceneObject& living) {
        EXPECT_TRUE(BrainOf(living)->Enabled());
        EXPECT_FALSE(BrainOf(living)->Stunned());
        EXPECT_TRUE(BrainOf(living)->Current());
        EXPECT_TRUE(living.GetComponent<Targeting>()->Enabled());
    }
};

// Each test is given the number of its first fight.
INSTANTIATE_TEST_SUITE_P(Fights, RandomFightsTest, testing::Range(0, 12, 3));

TEST_P(RandomFightsTest, AfterwardsEverybodyIsDeadAndStillOrAliveAndAwake) {
    constexpr int kFights = 3;
    const int gameplayListeners = Gameplay::EventStopped.Count();
    const int noiseListeners = NoiseTransmitter::instance->eventNoise.Count();
    std::vector<const EnemyKind*> kinds = EnemyKinds();
    std::erase_if(kinds, [](const EnemyKind* kind) { return kind == &kTurret; });  // turrets have no EnemyFSM
    int dead = 0, alive = 0;
    for (int fight = GetParam(); fight < GetParam() + kFights; ++fight) {
        SCOPED_TRACE("fight " + std::to_string(fight));
        Random::Seed(static_cast<uint64_t>(fight) + 1);
        const std::vector<SceneObject*> before = world.ActiveScene().Roots();
        std::vector<SceneObject*> enemies;
        for (int i = 0; i < kEnemies; ++i) {
            const EnemyKind& kind = *kinds[static_cast<size_t>(fight + i) % kinds.size()];
            enemies.push_back(&AddEnemy(kind.prefab.name, AnyPlace(), Random::Range(0.0f, 360.0f)).Object());
            if (BossRunnerModFSM* runner = enemies.back()->GetComponent<BossRunnerModFSM>())
                for (int place = 0; place < 10; ++place) runner->bossPoints.push_back({AnyPlace()});
            if (IBossable* boss = enemies.back()->GetComponent<IBossable>()) boss->StartFight();
        }
        world.Tick();
        for (int tick = 0; tick < kFight * Time::kTicksPerSecond; ++tick) {
            if (tick % 4 == 0) DoSomethingTo(*ReturnRandom(enemies));
            Stats().AddHealthArmor(10, 0);
            world.Tick();
        }
        // Ice melts, stuns end, smoke clears.
        Pass(2);
        for (SceneObject* enemy : enemies) {
            BrainOf(*enemy)->Unstun();
            BrainOf(*enemy)->SetInSmoke(false);
        }
        Pass(3);
        EXPECT_TRUE(PassUntil([&] { return std::ranges::none_of(enemies, &Staggers); }))
            << "somebody never recovers from a blow";
        std::map<SceneObject*, Vec3> corpses;  // and where they lie
        for (SceneObject* enemy : enemies)
            if (BrainOf(*enemy)->Died()) corpses[enemy] = enemy->Position();
        Pass(0.5f);
        for (SceneObject* enemy : enemies) {
            SCOPED_TRACE(enemy->Name());
            if (corpses.contains(enemy))
                ExpectStill(*enemy, corpses[enemy]);
            else if (!BrainOf(*enemy)->Died())
                ExpectAwake(*enemy);
        }
        dead += static_cast<int>(corpses.size());
        alive += kEnemies - static_cast<int>(corpses.size());
        if (HasFailure()) return;
        for (SceneObject* enemy : enemies) Kill(*BrainOf(*enemy));
        Pass(5);  // until the long death of the robots is over
        for (SceneObject* enemy : enemies) EXPECT_TRUE(BrainOf(*enemy)->Died()) << enemy->Name();
        EXPECT_EQ(Gameplay::EventStopped.Count(), gameplayListeners);
        EXPECT_EQ(NoiseTransmitter::instance->eventNoise.Count(), noiseListeners);
        CleanUp(before);
    }
    EXPECT_GT(dead, 12);
    EXPECT_GT(alive, 5);
}

}  // namespace
}  // namespace game
