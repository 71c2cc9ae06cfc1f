#include "engine/physics/rigidbody.h"
#include "game/core/units/breakables_util.h"
#include "game/level_content/pickups/collectable_item.h"
#include "support/furnished_floor.h"

// What happens after things in a level have been broken.
namespace game {
namespace {

class BrokenThingsTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kThing{10, 0, 10};

    static void BlowUp() {
        BreakablesUtil::AoeBreak(kThing, 2, masks::kUnlessIgnored, BreakSource::FromExplosion, 1);
    }
};

TEST_F(BrokenThingsTest, TheHeroWalksThroughWhereTheyStood) {
    for (const char* thing : {"shelf", "desk"}) {
        SCOPED_TRACE(thing);
        for (const bool isBroken : {false, true}) {
            PutHero(kAway);
            const Ref<SceneObject> object = &Put(thing, kThing);
            Pass(0.1f);
            if (isBroken) BlowUp();
            Pass(1.5f);
            PutHero(kThing - kForward * 1.5f);
            Steer({0, 0.2f}, 1);
            LetGo();
            EXPECT_EQ(hero.Position().z > kThing.z + 1, isBroken);
            if (object) Destroy(*object);
            world.Tick();
        }
    }
}

TEST_F(BrokenThingsTest, TheirCoinsFlyToTheHero) {
    PutHero(kThing - kForward * 4.0f);
    Put("desk", kThing, R"({"coins": 3})");
    Pass(0.1f);
    int coins = 0;
    CollectableItem::EventCollected.Add(&hero, [&](RewardType, int) { ++coins; });
    Pass(1);
    EXPECT_EQ(coins, 0);
    BlowUp();
    Pass(3);
    EXPECT_EQ(coins, 3);
}

TEST_F(BrokenThingsTest, ALooseBalloonFliesAway) {
    const Ref<SceneObject> balloon = &Put("balloon", kThing);
    Pass(1);
    EXPECT_NEAR(balloon->Position().y, 0, 0.01f);
    BlowUp();
    Pass(2);
    EXPECT_GT(balloon->Position().y, 3);
    Pass(3);
    EXPECT_FALSE(balloon);
}

}  // namespace
}  // namespace game
