#include "game/enemies/brain/enemy_collection.h"

#include "game/level_content/hazards/level_variants.h"
#include "support/guarded_floor.h"
#include "support/targets.h"

namespace game {
namespace {

class EnemyCollectionTest : public GuardedFloor {
protected:
    EnemyCollection& All() { return *EnemyCollection::instance; }
    Crate& AddCrate(Vec3 place) {
        SceneObject& object = Create("crate");
        object.SetPosition(place);
        Crate& crate = object.AddComponent<Crate>();
        EnemyCollection::AddLevelTarget(crate);
        return crate;
    }
};

TEST_F(EnemyCollectionTest, FindsTheNearestThatCanBeAttacked) {
    EnemyFSM& near = AddGuard({3, 0, 0}, 90);
    EnemyFSM& far = AddGuard({0, 0, -6}, 180);
    EXPECT_EQ(All().GetNearest(kZero), &near);

    near.Stun(HitType::Indirect, kZero);
    EXPECT_EQ(All().GetNearest(kZero), &far) << "stunned";
    near.Unstun();
    All().AddToAlmostKilled(near);
    EXPECT_EQ(All().GetNearest(kZero), &far) << "a bullet is on its way to him";
    near.GetHit(HitType::Projectile, nullptr, 0.1f, kZero);  // the bullet only scratches the guard
    near.SetInSmoke(true);
    EXPECT_EQ(All().GetNearest(kZero), &far) << "in smoke";
    near.SetInSmoke(false);
    EXPECT_EQ(All().GetNearest(kZero), &near);

    AddBox({1.5f, 1, 0}, {0.2f, 2, 2});
    bool walledIn = false;
    EXPECT_EQ(All().GetNearest(kZero), &far) << "behind a wall";
    EXPECT_EQ(All().GetNearestWithoutOcclusion(kZero, walledIn), &near);
    EXPECT_TRUE(walledIn);

    Kill(far);
    world.Tick();
    EXPECT_EQ(All().GetNearest(kZero), nullptr);
    EXPECT_EQ(All().GetEnemiesLeft(), 1);
}

TEST_F(EnemyCollectionTest, ThingsToDestroyCountLikeEnemies) {
    EXPECT_EQ(All().GetNearestWithLevelTargets(kZero), nullptr);
    Crate& crate = AddCrate({0, 0, 5});
    EXPECT_EQ(All().GetNearestWithLevelTargets(kZero), &crate);
    EnemyFSM& guard = AddGuard({0, 0, -3}, 180);
    EXPECT_EQ(All().GetNearestWithLevelTargets(kZero), static_cast<IHittable*>(&guard));
    EnemyCollection::RemoveLevelTarget(crate);
    EXPECT_EQ(All().GetTargetables(kZero, 10, false, true).size(), 1u);
}

TEST_F(EnemyCollectionTest, WhoIsHeldStaysUntilTheLastLetsGo) {
    const Ref<EnemyFSM> guard = &AddGuard({3, 0, 0});
    EnemyCollection::RetainEnemy(*guard);
    EnemyCollection::ReleaseEnemy(*guard);
    world.Tick();
    ASSERT_TRUE(guard);
    EnemyCollection::ReleaseEnemy(*guard);
    world.Tick();
    EXPECT_FALSE(guard);
    EXPECT_TRUE(All().GetEnemies(kZero, 100, false, false).empty());
    EXPECT_EQ(All().GetEnemiesLeft(), 0);
}

TEST_F(EnemyCollectionTest, OfTheVersionsOfALevelOneIsThere) {
    EnemyFSM* const guards[] = {&AddGuard({3, 0, 0}, 90), &AddGuard({0, 0, -6}, 180)};
    auto& level = Create("versions").AddComponent<AbTestDisabler>();
    for (EnemyFSM* guard : guards) level.versions.push_back({{guard}, {&Create("furniture")}});
    for (const int version : {1, 0, 2}) {
        SCOPED_TRACE(version);
        level.SetTestVersion(version);
        Pass(0.1f);
        EXPECT_EQ(All().GetNearest(kZero), version < 2 ? guards[version] : nullptr);
        for (int i = 0; i < 2; ++i) {
            EXPECT_EQ(guards[i]->Object().ActiveSelf(), i == version);
            EXPECT_EQ(level.versions[static_cast<size_t>(i)].GameObjs[0]->ActiveSelf(), i == version);
        }
    }
}

}  // namespace
}  // namespace game
