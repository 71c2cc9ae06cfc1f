#include <set>

#include "engine/store/key_value_store.h"
#include "game/base/cyclic_collection.h"
#include "game/base/device_random.h"
#include "game/base/game_update_service.h"
#include "game/base/input_provider.h"
#include "game/base/shared_values.h"
#include "support/world_test.h"

using namespace game;

namespace {
class SavedThingsTest : public WorldTest {
protected:
    SavedThingsTest() { store.DeleteAll(); }
    ~SavedThingsTest() override { store.DeleteAll(); }
    KeyValueStore& store = KeyValueStore::Shared();

    void LoadLevel() {
        world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}, ""}; });
        world.LoadScene("level");
        world.Tick();
    }
};

class Listener : public Component {
public:
    int calls = 0;
    void OnChanged() { ++calls; }
};
}  // namespace

TEST_F(SavedThingsTest, CyclicCollectionShowsAllInEveryLapAndNoneTwiceInARow) {
    store.Set("G_DeviceSeed", 12345);
    for (const int count : {3, 5, 8}) {
        std::vector<int> items(static_cast<size_t>(count));
        for (int i = 0; i < count; ++i) items[static_cast<size_t>(i)] = i;
        CyclicCollection<int> collection(items, "bosses");
        int last = -1;
        std::set<std::vector<int>> orders;
        for (int lap = 0; lap < 50; ++lap) {
            std::vector<int> order;
            for (int i = 0; i < count; ++i) {
                order.push_back(collection.GetNext());
                EXPECT_NE(order.back(), last) << count << " items, lap " << lap;
                last = order.back();
            }
            if (lap == 0) EXPECT_EQ(order, items);
            orders.insert(order);
            EXPECT_EQ(std::set(order.begin(), order.end()).size(), items.size());
        }
        EXPECT_GT(orders.size(), 3u);
        EXPECT_EQ(collection[77], CyclicCollection<int>(items, "bosses")[77]);
    }
    EXPECT_THROW(CyclicCollection<int>().GetPeek(), Error);
}

TEST_F(SavedThingsTest, DeviceSeedIsMadeOnce) {
    const int seed = DeviceRandom::Seed();
    EXPECT_TRUE(store.Has("G_DeviceSeed"));
    EXPECT_EQ(DeviceRandom::Seed(), seed);
    store.Set("G_DeviceSeed", 7);
    EXPECT_EQ(DeviceRandom::Seed(), 7);
}

TEST_F(SavedThingsTest, SharedValueTellsItsChangesAndIsFreshInEveryScene) {
    FloatVariable speed("Speed", 1);
    Listener& listener = Create().AddComponent<Listener>();
    speed.onChange.Add<&Listener::OnChanged>(&listener);
    const FloatReference shared(speed), constant(3);
    FloatReference writer(speed);
    writer.SetValue(2);
    EXPECT_EQ(shared.Value(), 2);
    EXPECT_EQ(constant.Value(), 3);
    EXPECT_EQ(listener.calls, 1);
    LoadLevel();
    EXPECT_EQ(shared.Value(), 1);
    speed.Save();
    EXPECT_EQ(store.Get("Speed_floatPrefs", 0.0f), 1) << "not what an earlier scene made of it";
    writer.SetValue(4);
    EXPECT_EQ(shared.Value(), 4);
}

TEST_F(SavedThingsTest, SharedValueCanLiveInTheStore) {
    FloatVariable speed("Speed", 1, true, true);
    speed.SetValue(3.5f);
    EXPECT_EQ(store.Get("Speed_floatPrefs", 0.0f), 3.5f);
    LoadLevel();
    EXPECT_EQ(speed.Value(), 3.5f);
    store.Delete("Speed_floatPrefs");
    EXPECT_EQ(speed.Value(), 1);
    speed.SetValue(5);
    speed.Reset();
    EXPECT_EQ(store.Get("Speed_floatPrefs", 0.0f), 1);
    FloatReference reference(speed);
    store.Set("Speed_floatPrefs", 6.0f);
    reference.Load();
    EXPECT_EQ(reference.Value(), 6);

    BooleanVariable door("Door", true, true, true);
    store.Set("Door_boolPrefs", 2);
    EXPECT_FALSE(door.Value());
    ColorVariable color("Sky", kWhite, true, true);
    color.SetValue({0.1f, 0.2f, 0.3f, 0.4f});
    EXPECT_EQ(store.Get("Sky_B_colorPrefs", 0.0f), 0.3f);
    EXPECT_EQ(color.Value(), (Color{0.1f, 0.2f, 0.3f, 0.4f}));
}

TEST_F(SavedThingsTest, AReferenceWithoutASharedValueTellsItsOwnChanges) {
    Vector2Reference place(Vec2(1, 2));
    int changes = 0;
    place.onChange.Add(nullptr, [&] { ++changes; });
    place.SetX(5);
    EXPECT_EQ(place.Value(), Vec2(5, 2));
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(place.GetFromPrefs(), Vec2(0));
    Vector3Reference way(Vec3(0, 3, 4));
    way.Normalize();
    EXPECT_NEAR(glm::distance(way.Value(), Vec3(0, 0.6f, 0.8f)), 0, 1e-6f);

    Vector2Variable finger("Finger");
    FloatVariable speed("Speed", 1);
    place.SetRef(&finger);
    EXPECT_EQ(finger.Value(), Vec2(5, 2)) << "a point is brought along";
    place.SetRef(&speed);
    EXPECT_EQ(place.GetRef(), nullptr);
}

TEST_F(SavedThingsTest, EachServiceStartsAfreshOncePerUpdate) {
    using Service = GameUpdateService::GameService;
    const std::string before = GameUpdateService::applicationVersion;
    const auto updateAll = [] {
        int updated = 0;
        for (const Service service :
             {Service::LevelManager, Service::PlayerInventory, Service::AdaptiveDifficultyCalculator}) {
            if (!GameUpdateService::IsServiceNeedUpdate(service)) continue;
            ++updated;
            GameUpdateService::CommitUpdate(service);
            EXPECT_FALSE(GameUpdateService::IsServiceNeedUpdate(service));
        }
        return updated;
    };
    const std::pair<const char*, int> versions[] = {{"1.4.0", 3}, {"1.4.0", 0}, {"1.4.7", 0}, {"1.5.0", 3}};
    for (const auto& [version, updates] : versions) {
        GameUpdateService::applicationVersion = version;
        EXPECT_EQ(updateAll(), updates) << version;
        EXPECT_TRUE(GameUpdateService::GameUpdated());
    }
    // A patch changes nothing, even while a service has not been asked yet.
    GameUpdateService::applicationVersion = "2.0.0";
    GameUpdateService::CommitUpdate(Service::LevelManager);
    GameUpdateService::applicationVersion = "2.0.1";
    EXPECT_FALSE(GameUpdateService::IsServiceNeedUpdate(Service::LevelManager));
    EXPECT_TRUE(GameUpdateService::IsServiceNeedUpdate(Service::PlayerInventory));

    GameUpdateService::CommitUpdate(Service::PlayerInventory);
    GameUpdateService::CommitUpdate(Service::AdaptiveDifficultyCalculator);
    store.Set("G_GameVersion", std::string("torn"));
    ExpectErrors();
    EXPECT_TRUE(GameUpdateService::GameUpdated()) << "all of them are";
    EXPECT_EQ(store.Get("G_GameVersion", std::string()), "2.0.1") << "and nobody complains again";
    GameUpdateService::applicationVersion = "7";
    EXPECT_FALSE(GameUpdateService::GameUpdated());
    GameUpdateService::applicationVersion = before;
}

TEST_F(SavedThingsTest, SteeringBeginsAndEndsOnce) {
    GameInputProvider& provider = Create().AddComponent<GameInputProvider>();
    std::string diary;
    provider.EventInputMoveBegin.Add(nullptr, [&] { diary += "begin "; });
    provider.EventInputMoveEnd.Add(nullptr, [&] { diary += "end "; });
    for (const float x : {0.0f, 0.01f, 0.5f, 1.0f, 0.02f, 0.01f, 0.0f}) {
        SharedValues::stickDirection.SetValue({x, 0});
        world.Tick(2);
    }
    EXPECT_EQ(diary, "begin end ");
}
