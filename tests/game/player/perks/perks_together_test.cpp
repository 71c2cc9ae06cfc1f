#include "engine/core/random.h"
#include "engine/render/body_renderer.h"
#include "game/base/input_provider.h"
#include "game/economy/reward_adder.h"
#include "game/player/perks/perks_test.h"
#include "game/weapons/attack/attacker_module.h"

namespace game {
namespace {

// Several perks at once, in a fight in which anything may happen to the hero.
class PerksTogether : public PerksTest, public testing::WithParamInterface<int> {
protected:
    PerksTogether() {
        Random::Seed(static_cast<uint64_t>(GetParam()) + 1);
        world.Persistent().Create("input").AddComponent<GameInputProvider>();
        Create("money").AddComponent<RewardAdder>();
        const auto weapons = ItemsCatalogue().GetAllWeapons(true);
        PlayerInventory::instance->SetDefaultWeapon(weapons[static_cast<size_t>(GetParam()) % weapons.size()],
                                                    true);
        const std::vector<PlayerPerk*> perks = ItemsCatalogue().GetAllPerks(true);
        for (int i = 0; i < 5; ++i) {
            PlayerPerk& perk = *perks[static_cast<size_t>(Random::Range(0, static_cast<int>(perks.size())))];
            taken_ += perk.id + " ";
            PlayerInventory::instance->TakeItem(perk, true, false);
        }
        world.Tick(2);
    }

    EnemyFSM* AnyEnemy() {
        const auto& all = EnemyCollection::AllEnemies();
        return all.empty() ? nullptr
                           : all[static_cast<size_t>(Random::Range(0, static_cast<int>(all.size())))].Get();
    }

    void SomethingHappens() {
        switch (Random::Range(0, 10)) {
            case 0:
            case 1:
                if (EnemyCollection::AllEnemies().size() < 8)
                    AddGuard(hero.Position() +
                             Vec3(Random::Range(-5.0f, 5.0f), 0, Random::Range(2.0f, 5.0f)));
                break;
            case 2:
            case 3:
                HurtHero(Random::Range(0.1f, 4.0f), static_cast<HitType>(Random::Range(0, 5)), AnyEnemy());
                break;
            case 4:
            case 5:
                Touch();
                world.Tick();
                Drag({Random::Range(-0.1f, 0.1f), Random::Range(-0.1f, 0.1f)});
                break;
            case 6:
                LetGo();
                break;
            case 7:
                PlayerTargetUnit::instance->SetInSmoke(!PlayerTargetUnit::instance->InSmoke());
                break;
            case 8:
                if (EnemyFSM* enemy = AnyEnemy(); enemy && !enemy->Died()) Kill(*enemy);
                break;
            case 9:
                Gameplay::going ? Gameplay::Stop() : Gameplay::Resume();
                break;
        }
    }

    std::string taken_;
};

TEST_P(PerksTogether, HeIsWholeAfterTheFight) {
    SCOPED_TRACE(taken_);
    for (int i = 0; i < 150; ++i) {
        SomethingHappens();
        Pass(Random::Range(0.0f, 0.5f));
        if (Stats().Dead() && !PlayerInventory::instance->WillRevive() &&
            !PlayerInventory::instance->IsReviving() && !PassUntil([&] { return !Stats().Dead(); }, 3))
            Stats().Revive();
    }
    Gameplay::Resume();
    PlayerTargetUnit::instance->SetInSmoke(false);
    for (EnemyFSM* enemy : Find<EnemyFSM>()) Destroy(enemy->Object());  // also the dead
    LetGo();
    Pass(15);
    if (Stats().Dead()) Stats().Revive();
    Pass(1);
    Steer({0.1f, 0}, 0.5f);
    EXPECT_TRUE(Mover().Enabled());
    EXPECT_FALSE(Mover().Body().IsKinematic());
    EXPECT_GT(Velocity().x, 3);
    EXPECT_NEAR(hero.Position().y, 0, 0.1f);
    EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled());
    EXPECT_EQ(PlayerTargetUnit::instance->Role(), UnitRole::Player);
    EXPECT_TRUE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance));
    EXPECT_TRUE(PlayerInventory::instance->CurrentWeaponInstance());
    EXPECT_TRUE(AttackerModule::instance->Enabled());
    EXPECT_TRUE(AttackerModule::instance->Weapon());
    AddGuard(hero.Position() + Vec3(1.5f, 0, 0));
    EXPECT_TRUE(PassUntil([] { return AttackerModule::instance->Attacking(); }, 4)) << "he fights on";
}

INSTANTIATE_TEST_SUITE_P(Fights, PerksTogether, testing::Range(0, 12));

}  // namespace
}  // namespace game
