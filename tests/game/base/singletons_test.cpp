#include "game/base/singletons.h"

#include "support/world_test.h"

using namespace game;

namespace {
class Manager : public SingletonMono<Manager> {};
class Reader : public Component {
public:
    Ref<Manager> found;
    void OnCreated() override { found = Manager::instance; }
};
struct Wallet : Singleton<Wallet> {};

class SingletonsTest : public WorldTest {};
}  // namespace

TEST_F(SingletonsTest, LastEnabledManagerIsTheInstanceUntilItIsDestroyed) {
    EXPECT_FALSE(Manager::instance);
    Create().AddComponent<Manager>();
    Manager& second = Create().AddComponent<Manager>();
    EXPECT_EQ(Manager::instance, &second);
    second.SetEnabled(false);
    EXPECT_EQ(Manager::instance, &second);
    Destroy(second.Object());
    world.Tick();
    EXPECT_FALSE(Manager::instance);
}

TEST_F(SingletonsTest, ManagersOfALoadWakeBeforeWhoReadsThem) {
    const Template level{"level", [](SceneObject& object) {
                             object.AddComponent<Reader>();
                             object.AddChild("later").AddComponent<Manager>();
                         }};
    EXPECT_TRUE(Instantiate(level).GetComponent<Reader>()->found);
}

TEST_F(SingletonsTest, LastMadePlainSingletonCounts) {
    {
        const Wallet first;
        const Wallet second;
        EXPECT_EQ(Wallet::instance, &second);
    }
    EXPECT_FALSE(Wallet::instance);
}

TEST_F(SingletonsTest, PersistentObjectOutlivesReloadsAndItsCopiesNeverWake) {
    world.SetSceneSource([](const std::string&) -> SceneRecipe {
        return {[](Scene& scene) {
                    SceneObject& root = scene.Create("persistent");
                    root.AddComponent<Manager>();
                    root.AddComponent<DontDestroyOnLoad>();
                },
                ""};
    });
    world.LoadScene("loader");
    world.Tick();
    const Ref<Manager> first = Manager::instance;
    ASSERT_TRUE(first);
    world.LoadScene("loader");
    world.Tick(2);
    EXPECT_TRUE(first);
    EXPECT_EQ(Manager::instance, first);
    EXPECT_TRUE(world.ActiveScene().Roots().empty());
}
