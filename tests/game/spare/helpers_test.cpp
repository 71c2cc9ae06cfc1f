#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/base/vector_ext.h"
#include "game/spare/helpers/approximators.h"
#include "game/spare/helpers/ground_rings.h"
#include "game/spare/helpers/layer_ext.h"
#include "game/spare/helpers/list_ext.h"
#include "game/spare/helpers/random_draws.h"
#include "game/spare/helpers/rendering_utils.h"
#include "game/spare/helpers/scene_ext.h"
#include "game/spare/helpers/scene_pools.h"
#include "game/spare/helpers/self_made_singleton.h"
#include "game/spare/helpers/sorting.h"
#include "support/world_test.h"

namespace game {
namespace {

TEST(VectorExt, LengthsAndTurns) {
    EXPECT_EQ(SetLength(Vec3(0, 3, 4), 10.0f), Vec3(0, 6, 8));
    EXPECT_EQ(SetLength(Vec2(0, 0), 10.0f), Vec2(0, 0));
    EXPECT_EQ(ClampLength(Vec2(3, 4), 10.0f), Vec2(3, 4));
    EXPECT_FLOAT_EQ(glm::length(IncLength(Vec2(3, 4), 2.0f)), 7);
    const struct {
        float angle, target, step, result;
    } turns[] = {{10, 350, 5, 5}, {350, 10, 5, 355}, {90, 92, 5, 92}, {0, 90, 30, 30}, {-10, -12, 5, 348}};
    for (const auto& [angle, target, step, result] : turns)
        EXPECT_NEAR(RotToTar(angle, target, step), result, 0.001f) << angle << " to " << target;
    EXPECT_NEAR(glm::distance(RotateTo(Vec2(0, 2)) * kRight, kUp), 0, 1e-5f);
    EXPECT_TRUE(InCone({0, 5}, 5, 90, {0, 1}));
    EXPECT_FALSE(InCone({5, 0}, 5, 90, {0, 1}));
    EXPECT_TRUE(InCone({0, 5}, 5, 90, Vec3(0, 1, 0.5f)));
    EXPECT_FALSE(InCone({0, 5}, 5, 90, Vec3(0, 1, 1.5f)));
    EXPECT_EQ(Round(-17, 5), -15);
    EXPECT_EQ(Reverse({1, 0.25f, 0, 0.5f}), (Color{0, 0.75f, 1, 0.5f}));
    EXPECT_EQ(Toggle(masks::kWalls, MaskNamed("Walls")), 0u);
    EXPECT_FLOAT_EQ(WaveFromZero(0, 1, 3, 1), -2);
}

TEST(ListExt, ChangesTheListItself) {
    std::vector<int> list{1, 2, 3, 2};
    AddAt(list, 9, 0);
    EXPECT_EQ(list, (std::vector{1, 9, 2, 3, 2}));
    Remove(list, 2);
    EXPECT_EQ(list, (std::vector{1, 9, 3, 2}));
    EXPECT_THROW(Remove(list, 7), OutOfRangeError);
    EXPECT_THROW(AddAt(list, 7, 4), OutOfRangeError);
    EXPECT_EQ(*MaxByOrDefault(list, std::identity()), 9);
    std::vector<int> none;
    EXPECT_EQ(MinByOrDefault(none, std::identity()), nullptr);
    int a = 1, b = 2;
    std::vector<int*> slots{&a, nullptr, &a};
    AddOrPopulate(slots, &b);
    EXPECT_EQ(slots, (std::vector{&a, &b, &a}));
    AddOrPopulate(slots, &b);
    EXPECT_EQ(slots[3], &b);
    EXPECT_EQ(slots.size(), 13u);
    EXPECT_EQ(DictionaryToString(std::map<std::string, int>{{"a", 1}}), "{a : 1, }");
}

TEST(Sorting, GivesEachOnceInOrder) {
    SortingHeap<int> heap({3, 1, 2}, std::less());
    EXPECT_EQ(heap.Pop(), 1);
    EXPECT_EQ(heap.Pop(), 2);
    EXPECT_EQ(heap.Peek(), 3);
    heap.Pop();
    EXPECT_THROW(heap.Pop(), OutOfRangeError);
    using Item = std::pair<int, char>;
    EXPECT_EQ(SortBy(std::vector<Item>{{2, 'a'}, {1, 'b'}, {2, 'c'}},
                     [](const Item& x, const Item& y) { return x.first < y.first; }),
              (std::vector<Item>{{1, 'b'}, {2, 'a'}, {2, 'c'}}));
}

TEST(RandomDraws, WeightsOfItemsDecide) {
    struct Item : IRandom {
        explicit Item(float chance) : chance(chance) {}
        float ReturnChance() const override { return chance; }
        float chance;
    };
    const Item never(0), always(5);
    const IRandom* const items[]{&never, &always, &never};
    int index = -1;
    for (int i = 0; i < 20; ++i) EXPECT_EQ(GetRandomItem(items, &index), &always);
    EXPECT_EQ(index, 1);
    const IRandom* const hopeless[]{&never, &never};
    EXPECT_EQ(GetRandomItem(hopeless, 7), &never);
    EXPECT_EQ(GetRandomItem(std::span<const IRandom* const>()), nullptr);
    std::vector<int> list{1, 2};
    EXPECT_EQ(*RandomValueAndRemove(list) + *RandomValueAndRemove(list), 3);
    EXPECT_FALSE(RandomValueAndRemove(list));
}

using SceneHelpers = WorldTest;

TEST_F(SceneHelpers, FindTheirWayThroughTheTree) {
    SceneObject& root = Create("A");
    SceneObject& leaf = root.AddChild("B").AddChild("C");
    EXPECT_EQ(FindDeep(root, "C"), &leaf);
    EXPECT_EQ(FindDeep(root, "D"), nullptr);
    EXPECT_EQ(GetPath(leaf), "/A/B/C");
    std::string above;
    EXPECT_EQ(GetParent("/A/B/C", above), leaf.Parent());
    EXPECT_EQ(above, "/A/B");
    EXPECT_TRUE(isDirectParent(root, leaf));
    EXPECT_FALSE(isDirectParent(leaf, root));
    std::string parents;
    RunActionToAllParents(leaf, [&](SceneObject& parent) { parents += parent.Name(); });
    EXPECT_EQ(parents, "BA");
}

class Conductor final : public DontUseThisSingleton<Conductor> {};

TEST_F(SceneHelpers, AManagerIsMadeWhenAskedForAndOnlyOnce) {
    Conductor& first = Conductor::Instance();
    EXPECT_EQ(&Conductor::Instance(), &first);
    const Ref<SceneObject> second = &Create("second");
    EXPECT_FALSE(Conductor::IsInstance(&second->AddComponent<Conductor>()));
    world.Tick();
    EXPECT_FALSE(second);
    EXPECT_TRUE(Conductor::IsInstance(&first));
}

struct Bullet : Component, IPoolable {
    void OnSpawn() override { ++spawned; }
    void OnDespawn() override { ++despawned; }
    int spawned = 0, despawned = 0;
};

TEST_F(SceneHelpers, PoolsWakeTheLastThatFellAsleep) {
    const Template bullet{
        "Bullet", [](SceneObject& object) {
            object.AddComponent<CacheMe>([](CacheMe& cache) { cache.pool = PoolKind::Projectiles; });
            object.AddComponent<Bullet>();
        }};
    const Template plain{"Plain", [](SceneObject&) {}};
    const Template off{"Off", [](SceneObject& object) {
                           object.AddComponent<CacheMe>([](CacheMe& cache) {
                               cache.pool = PoolKind::Projectiles;
                               cache.SetEnabled(false);
                           });
                           object.AddComponent<Bullet>();
                       }};
    Create("pools").AddComponent<SingletonPools>();
    SceneObject& first = SingletonPools::Create(bullet, {{1, 0, 0}});
    EXPECT_EQ(GetPath(first), "/[GENERATED]/Projectiles/Bullet");
    SingletonPools::Delete(first);
    SingletonPools::Delete(first);
    EXPECT_FALSE(first.ActiveSelf());
    EXPECT_EQ(&SingletonPools::Create(bullet, {{2, 0, 0}}), &first);
    EXPECT_EQ(first.Position(), Vec3(2, 0, 0));
    EXPECT_EQ(first.GetComponent<Bullet>()->spawned, 2);
    EXPECT_EQ(first.GetComponent<Bullet>()->despawned, 1);
    SingletonPools::parentTransfer = true;
    SingletonPools::Delete(first);
    EXPECT_EQ(GetPath(first), "/[GENERATED]/Pool_Projectiles/Bullet");
    EXPECT_EQ(GetPath(SingletonPools::Create(bullet, {})), "/[GENERATED]/Projectiles/Bullet");
    SingletonPools::parentTransfer = false;
    EXPECT_NE(&SingletonPools::Create(bullet, {}), &first);
    EXPECT_EQ(SingletonPools::Create(off, {}).GetComponent<Bullet>()->spawned, 0);
    const Ref<SceneObject> simple = &SingletonPools::Create(plain, {});
    SingletonPools::Delete(*simple);
    world.Tick();
    EXPECT_FALSE(simple);
}

TEST_F(SceneHelpers, AnApproximatorFollowsItsDriver) {
    FloatVariable driver("Driver");
    ApproximatorFloat between("Between");
    between.a = 10.0f;
    between.b = 20.0f;
    between.t = driver;
    between.Enabling();
    between.Enabling();
    int changes = 0;
    between.onChange.Add(nullptr, [&] { ++changes; });
    driver.SetValue(0.25f);
    EXPECT_FLOAT_EQ(between.Value(), 12.5f);
    driver.SetValue(3);
    EXPECT_FLOAT_EQ(between.Value(), 20);
    EXPECT_EQ(changes, 2);
    ApproximatorFloat own("Own");
    own.b = 4.0f;
    own.Enabling();
    own.t.SetValue(0.5f);
    EXPECT_FLOAT_EQ(own.Value(), 2);
}

TEST_F(SceneHelpers, ARingLiesOnWhatStandsBelow) {
    SceneObject& floor = Create("floor");
    floor.SetLayer(layers::kWalls[0]);
    floor.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize({10, 1, 10}); });
    world.Tick();
    const auto ring = GetSmartRingMesh({0, 2, 0}, 1, 2, 8);
    ASSERT_EQ(ring->TriangleCount(), 14);
    for (const Vec3 corner : ring->positions) EXPECT_NEAR(corner.y, -1.5f, 0.01f);
    EXPECT_FLOAT_EQ(GetProjectedVector({50, 2, 0}).y, -98);
}

TEST_F(SceneHelpers, ACameraStepsBackUntilTheObjectFits) {
    Camera& camera = Create("camera").AddComponent<Camera>();
    RenderingUtils::PlaceCameraToFitObject(camera, {Vec3(-0.5f), Vec3(0.5f)}, 2);
    EXPECT_NEAR(camera.Object().Position().z, -2.232f, 0.001f);
}

}  // namespace
}  // namespace game
