#include "support/world_test.h"

using namespace engine;

namespace {
using Diary = std::vector<std::string>;
Diary diary;

class Writer : public Component {
public:
    std::string name = "w";
    std::function<void(Writer&)> whenCreated, whenFrame, whenDestroyed;
    void OnCreated() override {
        diary.push_back(name + " created");
        if (whenCreated) whenCreated(*this);
    }
    void OnEnabled() override { diary.push_back(name + " enabled"); }
    void OnStarted() override { diary.push_back(name + " started"); }
    void OnFrame() override {
        diary.push_back(name + " frame");
        if (whenFrame) whenFrame(*this);
    }
    void OnLateFrame() override { diary.push_back(name + " late"); }
    void OnPhysicsStep() override { diary.push_back(name + " step"); }
    void OnDisabled() override { diary.push_back(name + " disabled"); }
    void OnDestroyed() override {
        diary.push_back(name + " destroyed");
        if (whenDestroyed) whenDestroyed(*this);
    }
};
class EarlyWriter : public Writer {
public:
    static constexpr int kOrder = -10;
};

Diary TakeDiary() { return std::exchange(diary, {}); }
auto Named(std::string name) {
    return [name](Writer& writer) { writer.name = name; };
}

struct LowerSystem {
    static inline int made = 0;
    explicit LowerSystem(World&) { ++made; }
};
struct UpperSystem {
    World& world;
    explicit UpperSystem(World& itsWorld) : world(itsWorld) { world.System<LowerSystem>(); }
    ~UpperSystem() { world.System<LowerSystem>(); }
};

class LifeCycleTest : public WorldTest {
protected:
    LifeCycleTest() { diary.clear(); }
};
}  // namespace

TEST_F(LifeCycleTest, ComponentIsCreatedAndEnabledInsideTheCallAndStartedBeforeItsFirstStep) {
    Writer& writer = Create().AddComponent<Writer>();
    EXPECT_EQ(TakeDiary(), (Diary{"w created", "w enabled"}));
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"w started", "w frame", "w late"}));
    world.Tick();  // 2/90 s: the first physics step of 0.02 s
    EXPECT_EQ(TakeDiary(), (Diary{"w step", "w frame", "w late"}));

    writer.SetEnabled(false);
    world.Tick(2);
    EXPECT_EQ(TakeDiary(), (Diary{"w disabled"}));
    writer.SetEnabled(true);
    Destroy(writer.Object());
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"w enabled", "w frame", "w late", "w disabled", "w destroyed"}));
}

TEST_F(LifeCycleTest, WhoComesUpInATickHasStartedBeforeItsPicture) {
    Create().AddComponent<Writer>([this](Writer& maker) {
        maker.whenFrame = [this](Writer&) { Create().AddComponent<Writer>(Named("new")); };
    });
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"w created", "w enabled", "w started", "w frame", "new created",
                                  "new enabled", "new started", "w late", "new late"}));
}

TEST_F(LifeCycleTest, ObjectUnderAnInactiveParentWaitsForIt) {
    SceneObject& parent = Create();
    parent.SetActive(false);
    parent.AddChild("child").AddComponent<Writer>();
    world.Tick();
    EXPECT_TRUE(TakeDiary().empty());
    parent.SetActive(true);
    EXPECT_EQ(TakeDiary(), (Diary{"w created", "w enabled"}));
}

TEST_F(LifeCycleTest, ObjectDeactivatedWhenCreatedIsNotEnabled) {
    Create().AddComponent<Writer>(
        [](Writer& w) { w.whenCreated = [](Writer& self) { self.Object().SetActive(false); }; });
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"w created"}));
}

TEST_F(LifeCycleTest, TemplateWakesWholeAndInOrder) {
    const Template pair{"pair", [](SceneObject& object) {
                            object.AddComponent<Writer>(Named("late"));
                            object.AddChild("child").AddComponent<EarlyWriter>(Named("early"));
                            EXPECT_TRUE(diary.empty());
                        }};
    Instantiate(pair);
    EXPECT_EQ(TakeDiary(), (Diary{"early created", "early enabled", "late created", "late enabled"}));
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"early started", "late started", "early frame", "late frame", "early late",
                                  "late late"}));
}

TEST_F(LifeCycleTest, FailedTemplateLeavesNothingBehind) {
    const Template broken{"broken", [](SceneObject& object) {
                              object.AddComponent<Writer>();
                              throw Error("no such part");
                          }};
    EXPECT_THROW(Instantiate(broken), Error);
    EXPECT_TRUE(world.ActiveScene().Roots().empty());
    EXPECT_TRUE(TakeDiary().empty());
}

TEST_F(LifeCycleTest, ErrorEndsOneCallbackAlone) {
    ExpectErrors();
    Create().AddComponent<Writer>([](Writer& w) {
        w.name = "bad";
        w.whenFrame = [](Writer&) { throw Error("no"); };
    });
    Create().AddComponent<Writer>(Named("good"));
    world.Tick();
    EXPECT_EQ(diary.back(), "good late");
}

TEST_F(LifeCycleTest, ReferencesReadAsNoneFromTheEndOfTheTick) {
    Writer& writer = Create().AddComponent<Writer>();
    const Ref<Writer> component(&writer);
    const Ref<SceneObject> object(&writer.Object());
    Destroy(*object);
    EXPECT_TRUE(component);
    world.Tick();
    EXPECT_FALSE(component);
    EXPECT_FALSE(object);
    EXPECT_THROW(component->Object(), Error);
    const Ref<SceneObject> next(&Create());  // may get the memory of the old one
    EXPECT_FALSE(object);
    EXPECT_TRUE(next);
}

TEST_F(LifeCycleTest, DestructionFromDestroyedCallbacksHappensInTheSameTick) {
    const Ref<SceneObject> other(&Create());
    Create().AddComponent<Writer>([&](Writer& w) { w.whenDestroyed = [&](Writer&) { Destroy(*other); }; });
    Destroy(*world.ActiveScene().Roots().back());
    world.Tick();
    EXPECT_TRUE(world.ActiveScene().Roots().empty());
}

TEST_F(LifeCycleTest, WhatIsDestroyedTogetherLeavesTheTreeWholeWhateverTheOrder) {
    SceneObject& parent = Create("parent");
    SceneObject& child = parent.AddChild("child");
    parent.AddChild("other");
    SceneObject& stays = Create("stays");
    SceneObject& inner = stays.AddChild("inner");
    bool found = true;
    parent.AddComponent<Writer>().whenDestroyed = [&](Writer&) {
        found = parent.Find("child") || stays.Find("inner");
    };
    for (SceneObject* object : {&child, &inner, &parent, &child}) Destroy(*object);
    world.Tick();
    EXPECT_FALSE(found);
    EXPECT_TRUE(stays.Children().empty());
    EXPECT_EQ(world.ActiveScene().Roots(), (std::vector{&stays}));
}

TEST_F(LifeCycleTest, SearchFindsWhatIsThereNowByEveryNameItHas) {
    struct IBell {
        virtual ~IBell() = default;
    };
    struct Bell : Component, IBell {};
    struct BigBell final : Bell {};
    const auto counts = [this] {
        return std::array{world.FindAll<Bell>().size(), world.FindAll<IBell>().size(),
                          world.FindAll<BigBell>().size()};
    };
    using Counts = std::array<size_t, 3>;
    EXPECT_EQ(counts(), (Counts{0, 0, 0}));
    SceneObject& tower = Create();
    Bell& bell = tower.AddComponent<Bell>();
    EXPECT_EQ(counts(), (Counts{1, 1, 0}));
    BigBell& big = tower.AddChild("top").AddComponent<BigBell>();
    EXPECT_EQ(counts(), (Counts{2, 2, 1}));
    EXPECT_EQ(world.FindAll<IBell>(), (std::vector<IBell*>{&bell, &big}));

    Destroy(bell);
    world.Tick();
    EXPECT_EQ(counts(), (Counts{1, 1, 1}));
    Destroy(tower);
    world.Tick();
    EXPECT_EQ(counts(), (Counts{0, 0, 0}));
    Create().AddComponent<Bell>();
    EXPECT_EQ(counts(), (Counts{1, 1, 0}));
}

TEST_F(LifeCycleTest, SceneLoadIsOneStep) {
    world.SetSceneSource([](const std::string& path) -> SceneRecipe {
        if (path == "level")
            return {[](Scene& scene) {
                        scene.Create("a").AddComponent<Writer>(Named("level"));
                        scene.Create("b").AddComponent<EarlyWriter>([](Writer& w) {
                            w.name = "manager";
                            w.whenCreated = [](Writer&) {
                                EXPECT_EQ(World::Current().FindAll<Writer>().size(), 4u)
                                    << "all objects of both scenes are there before anybody wakes";
                            };
                        });
                    },
                    "screen"};
        if (path == "screen")
            return {[](Scene& scene) { scene.Create("c").AddComponent<Writer>(Named("screen")); }, ""};
        throw Error("there is no scene of this name");
    });
    world.EventSceneCleared.Add(nullptr, [] { diary.push_back("cleared"); });
    Create().AddComponent<Writer>(Named("old"));
    SceneObject& kept = Create();
    kept.AddComponent<Writer>(Named("kept"));
    world.KeepAcrossScenes(kept);
    world.Tick();
    TakeDiary();

    world.LoadScene("nowhere");
    world.LoadScene("level");  // the last request of a tick counts
    Time::SetScale(0);
    world.Tick();
    EXPECT_EQ(TakeDiary(), (Diary{"old frame", "kept frame", "old late", "kept late", "old disabled",
                                  "old destroyed", "cleared", "manager created", "manager enabled",
                                  "level created", "level enabled", "screen created", "screen enabled",
                                  "manager started", "level started", "screen started"}));
    EXPECT_EQ(world.ActiveScene().Path(), "level");
    EXPECT_EQ(Time::Scale(), 1);

    ExpectErrors();
    world.LoadScene("nowhere");
    world.Tick();
    EXPECT_EQ(world.ActiveScene().Path(), "level")
        << "a scene that cannot be read leaves the game where it is";
}

TEST_F(LifeCycleTest, NobodyWakesInASceneThatIsNotWhole) {
    ExpectErrors();
    world.SetSceneSource([](const std::string& path) -> SceneRecipe {
        return {[path](Scene& scene) {
                    scene.Create("a").AddComponent<Writer>(Named(path));
                    if (path == "broken") throw Error("a wrong value");
                },
                ""};
    });
    world.LoadScene("broken");
    world.Tick(2);
    EXPECT_EQ(world.UnreadableScene(), "broken");
    world.LoadScene("whole");
    world.Tick();
    EXPECT_EQ(world.UnreadableScene(), "");
    EXPECT_EQ(TakeDiary(), (Diary{"whole created", "whole enabled", "whole started"}));
}

TEST_F(LifeCycleTest, PlacesFollowTheParentAndSurviveReparenting) {
    SceneObject& parent = Create();
    parent.SetPosition({1, 2, 3});
    parent.SetRotation(Yaw(90));
    SceneObject& child = parent.AddChild("child");
    child.SetLocalPosition({0, 0, 2});
    EXPECT_NEAR(child.Position().x, 3, 1e-5);  // a turn of 90° takes forward to the right
    EXPECT_NEAR(child.Position().z, 3, 1e-5);
    child.SetParent(nullptr);
    EXPECT_NEAR(child.LocalPosition().x, 3, 1e-5);
    child.SetParent(&parent, false);
    EXPECT_NEAR(child.Position().y, 4, 1e-5);
    EXPECT_THROW(parent.SetParent(&child), Error);

    ExpectErrors();
    child.SetPosition({NAN, 0, 0});
    EXPECT_TRUE(IsFinite(child.Position()));
}

TEST(WorldsEnd, ASystemStillFindsTheOneThatItStandsOn) {
    {
        World world;
        world.System<UpperSystem>();
    }
    EXPECT_EQ(LowerSystem::made, 1);
}
