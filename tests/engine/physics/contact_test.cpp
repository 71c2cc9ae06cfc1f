#include "physics_test.h"

using namespace engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {

// Writes down which callbacks it gets from triggers and collisions.
class Witness final : public Component {
public:
    void OnTriggerEnter(Collider& other) override { Note("in", other); }
    void OnTriggerStay(Collider& other) override { ++stays; }
    void OnTriggerExit(Collider& other) override { Note("out", other); }
    void OnCollisionEnter(const Collision& collision) override {
        Note("hit", collision.collider);
        point = collision.point, normal = collision.normal;
        impulse = collision.impulse, velocity = collision.velocity;
    }
    void OnCollisionStay(const Collision&) override { ++stays; }
    void OnCollisionExit(const Collision& collision) override { Note("left", collision.collider); }

    std::vector<std::string> Take() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
    std::function<void()> onNote;
    int stays = 0;
    Vec3 point{0}, normal{0}, impulse{0}, velocity{0};

private:
    void Note(const std::string& what, Collider& other) {
        notes.push_back(what + " " + other.Object().Name());
        if (onNote) onNote();
    }
};

}  // namespace

class ContactTest : public PhysicsTest {
protected:
    static Witness& Watch(Collider& collider) { return collider.Object().AddComponent<Witness>(); }
    // A trigger round the origin.
    BoxCollider& Zone() {
        BoxCollider& zone = Box(kZero, Vec3(4));
        zone.SetTrigger(true);
        zone.Object().SetName("zone");
        return zone;
    }
    Collider& Visitor(Vec3 position) {
        Collider& visitor = Ball(position);
        visitor.Object().SetName("visitor");
        MakeKinematic(visitor);
        return visitor;
    }
};

TEST_F(ContactTest, TriggersTellBothSidesWhoComesAndGoes) {
    Witness& zone = Watch(Zone());
    Collider& visitor = Visitor({10, 0, 0});
    Witness& guest = Watch(visitor);
    zone.SetEnabled(false);  // contacts reach disabled components
    Step();
    EXPECT_THAT(zone.Take(), IsEmpty());
    visitor.Object().SetPosition(kZero);
    Step();
    EXPECT_THAT(zone.Take(), ElementsAre("in visitor"));
    EXPECT_THAT(guest.Take(), ElementsAre("in zone"));
    Pass(1);
    EXPECT_NEAR(zone.stays, 50, 1) << "one each step";
    visitor.Object().SetPosition({10, 0, 0});
    Step();
    EXPECT_THAT(zone.Take(), ElementsAre("out visitor"));
    EXPECT_THAT(guest.Take(), ElementsAre("out zone"));
}

TEST_F(ContactTest, WhoeverVanishesInsideATriggerLeavesIt) {
    struct Case {
        const char* name;
        std::function<void(Collider&)> vanish;
    };
    const Case cases[] = {
        {"collider disabled", [](Collider& c) { c.SetEnabled(false); }},
        {"object deactivated", [](Collider& c) { c.Object().SetActive(false); }},
        {"collider destroyed", [](Collider& c) { Destroy(c); }},
        {"object destroyed", [](Collider& c) { Destroy(c.Object()); }},
        {"no longer detected", [](Collider& c) { c.Body()->SetDetectsCollisions(false); }},
        {"on a layer that the zone ignores", [](Collider& c) { c.Object().SetLayer(17); }},
    };
    physics.SetCollides(0, 17, false);
    Witness& zone = Watch(Zone());
    for (const Case& c : cases) {
        Collider& visitor = Visitor({0.5f, 0, 0});
        Step();
        EXPECT_THAT(zone.Take(), ElementsAre("in visitor")) << c.name;
        c.vanish(visitor);
        Step();
        EXPECT_THAT(zone.Take(), ElementsAre("out visitor")) << c.name;
        Step();
        EXPECT_THAT(zone.Take(), IsEmpty()) << c.name;
    }
}

TEST_F(ContactTest, TriggersIgnoreWhatCannotConcernThem) {
    Witness& zone = Watch(Zone());
    Box({0, 0, 0});                        // the level's own walls
    Collider& other = Visitor({0, 1, 0});  // another trigger, though it moves
    other.SetTrigger(true);
    Step();
    EXPECT_THAT(zone.Take(), IsEmpty());
    other.SetTrigger(false);
    Step();
    EXPECT_THAT(zone.Take(), ElementsAre("in visitor"));
}

TEST_F(ContactTest, ACallbackMayRemoveWhoItIsAbout) {
    Witness& zone = Watch(Zone());
    Collider& first = Visitor({0, 1, 0});
    Collider& second = Visitor({0, -1, 0});
    second.Object().SetName("second");
    zone.onNote = [&] {
        first.Object().SetActive(false);
        second.Object().SetActive(false);
    };
    Step();
    EXPECT_THAT(zone.Take(), ElementsAre("in visitor", "out visitor"))
        << "who was not announced does not leave";
}

TEST_F(ContactTest, SolidContactsTellHowTheyMet) {
    Collider& floor = Floor();
    Witness& ground = Watch(floor);
    Collider& ball = Ball({0, 1, 0});
    Rigidbody& body = MakeBody(ball);
    body.SetMass(2);
    body.SetVelocity({0, -5, 0});
    Witness& witness = Watch(ball);
    Pass(0.2f);
    ASSERT_THAT(witness.Take(), ElementsAre("hit box"));
    ASSERT_THAT(ground.Take(), ElementsAre("hit ball"));
    EXPECT_NEAR(witness.point.y, 0, 0.05f);
    EXPECT_GT(witness.normal.y, 0.99f) << "out of the floor";
    EXPECT_LT(ground.normal.y, -0.99f);
    EXPECT_NEAR(witness.velocity.y, 6, 0.6f) << "the floor came up to the ball";
    EXPECT_GT(ground.impulse.y, 3) << "what the floor gave to the ball";
    EXPECT_LT(witness.impulse.y, 0);
    EXPECT_GT(witness.stays, 0);
    body.SetVelocity({0, 5, 0});
    Pass(0.1f);
    EXPECT_THAT(witness.Take(), ElementsAre("left box"));
}

TEST_F(ContactTest, ContactsReachTheObjectOfTheBody) {
    Witness& zone = Watch(Zone());
    SceneObject& figure = Create("figure");
    Witness& witness = figure.AddComponent<Witness>();
    figure.AddComponent<Rigidbody>().SetKinematic(true);
    SceneObject& arm = figure.AddChild("arm");
    arm.AddComponent<SphereCollider>();
    Witness& hand = arm.AddComponent<Witness>();
    Step();
    EXPECT_THAT(witness.Take(), ElementsAre("in zone"));
    EXPECT_THAT(hand.Take(), ElementsAre("in zone"));
    EXPECT_THAT(zone.Take(), ElementsAre("in arm"));
}

TEST_F(ContactTest, LayersDecideWhoTouches) {
    Floor();
    physics.SetCollides(0, 17, false);
    Collider& through = Ball({0, 1, 0}, 0.5f, 17);
    Collider& on = Ball({3, 1, 0});
    MakeBody(through);
    MakeBody(on);
    Pass(1);
    EXPECT_LT(through.Object().Position().y, -1);
    EXPECT_NEAR(on.Object().Position().y, 0.5f, 0.02f);
    on.Object().SetLayer(17);  // loose parts sink through the floor
    Pass(1);
    EXPECT_LT(on.Object().Position().y, -1);
}

TEST_F(ContactTest, NobodyHearsOfASceneThatGoes) {
    int told = 0;
    world.SetSceneSource([&](const std::string&) {
        return SceneRecipe{[&](Scene& scene) {
                               SceneObject& zone = scene.Create("zone");
                               zone.AddComponent<BoxCollider>().SetTrigger(true);
                               zone.AddComponent<Witness>().onNote = [&] { ++told; };
                               SceneObject& ball = scene.Create("ball");
                               ball.AddComponent<SphereCollider>();
                               ball.AddComponent<Rigidbody>().SetKinematic(true);
                           },
                           ""};
    });
    world.LoadScene("first");
    Pass(0.1f);
    EXPECT_EQ(told, 1);
    world.LoadScene("second");
    world.Tick();
    EXPECT_EQ(told, 1);
    Pass(0.1f);
    EXPECT_EQ(told, 2);
}
