#include "game/level_content/pickups/collectable_item.h"

#include "support/hero_test.h"

using namespace game;

namespace {
class CollectableItemTest : public HeroTest {
protected:
    Ref<CollectableItem> PutCoin(Vec3 place) {
        SceneObject& coin = Create("coin");
        coin.SetPosition(place);
        return &coin.AddComponent<CollectableItem>(
            [](CollectableItem& item) { item.collectType = CollectableItem::CollectType::collectable; });
    }
};
}  // namespace

TEST_F(CollectableItemTest, FliesToAHeroWhoComesNearAndSeesIt) {
    const Ref<CollectableItem> near = PutCoin({1.5f, 0, 0});
    const Ref<CollectableItem> far = PutCoin({5, 0, 0});
    const Ref<CollectableItem> hidden = PutCoin({0, 0, 2});
    AddBox({0, 1, 1}, {3, 2, 0.2f}, 12);
    Pass(2);
    EXPECT_FALSE(near) << "it was picked up";
    EXPECT_TRUE(far);
    EXPECT_TRUE(hidden) << "a wall stands before it";
}

TEST_F(CollectableItemTest, IsHadAtATouchOnceItHasFallenForHalfItsTime) {
    for (const auto& [seconds, isHad] : {std::pair(0.4f, false), {0.6f, true}}) {
        SCOPED_TRACE(seconds);
        const Ref<CollectableItem> item = PutCoin({5, 0, 0});
        item->Object().AddComponent<SphereCollider>([](SphereCollider& reach) { reach.SetTrigger(true); });
        item->dropTime = 1;
        item->SetFlying();
        Pass(seconds);
        Mover().Body().Teleport({5, 0, 0});
        Pass(0.1f);
        EXPECT_EQ(!item, isHad);
        Mover().Body().Teleport(kZero);
        Pass(3);
    }
}

TEST_F(CollectableItemTest, FliesOnAfterAPauseAsBefore) {
    const Ref<CollectableItem> coin = PutCoin({1.9f, 0, 0});
    const auto step = [&] {
        const Vec3 before = coin->Object().Position();
        world.Tick();
        return glm::distance(coin->Object().Position(), before);
    };
    for (int ticks = 0; step() < 0.005f; ++ticks) ASSERT_LT(ticks, 200);
    const float speed = step();
    Time::SetScale(0);
    Pass(3);
    Time::SetScale(1);
    EXPECT_LT(step(), speed * 1.5f);
}
