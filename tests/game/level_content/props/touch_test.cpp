#include "game/level_content/props/touch.h"

#include "engine/physics/rigidbody.h"
#include "game/core/play/noise_silencer.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/level/layout/glass_panes.h"
#include "game/level_content/props/glass.h"
#include "support/furnished_floor.h"

// What breaks when somebody runs or falls against it, and whether that is heard.
namespace game {
namespace {

class TouchTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kThing{10, 0, 10};

    Breakable& PutThing(const std::string& name) {
        if (name != "window") return Put<Breakable>(name, kThing);
        SceneObject& level = Create("level");
        AddGlassPanes(level, LevelLayout::Parse(R"({"plan": ["%"]})", "window"));
        level.SetPosition(kThing - Vec3{0.5f, 0, 0.5f});
        return *level.GetComponentInChildren<GlassScript>();
    }
};

TEST_F(TouchTest, ThingsBreakByWhoeverRunsOrFallsAgainstThem) {
    enum class Who { Hero, Guard, Corpse };
    struct Situation {
        const char* thing;
        Who who;
        bool breaks, isHeard;
        bool sneaks = false;
    };
    const Situation situations[] = {
        {"plant", Who::Hero, true, true},        {"plant", Who::Hero, true, false, true},
        {"plant", Who::Guard, false, false},     {"plant", Who::Corpse, true, true},
        {"desk", Who::Hero, false, false},       {"desk", Who::Corpse, true, true},
        {"balloon", Who::Hero, true, true},      {"balloon", Who::Guard, true, false},
        {"explosive", Who::Corpse, true, false}, {"window", Who::Corpse, true, false},
    };
    int noises = 0;
    NoiseTransmitter::instance->eventNoise.Add(&hero, [&](Vec3, IHittable*) { ++noises; });
    for (const Situation& situation : situations) {
        const TableRow row(std::string(situation.thing) + ", " +
                           (situation.who == Who::Hero    ? "the hero"
                            : situation.who == Who::Guard ? "a guard"
                                                          : "a corpse"));
        PutHero(kAway);
        Breakable& thing = PutThing(situation.thing);
        const Vec3 start = kThing - kForward * 1.5f;
        EnemyFSM* guard = situation.who == Who::Hero ? nullptr : &AddGuard(start);
        Pass(0.2f);
        NoiseSilencer::silentWalking = situation.sneaks;
        noises = 0;
        if (situation.who == Who::Hero) {
            PutHero(start);
            Steer({0, 0.2f}, 0.7f);
            LetGo();
        } else if (situation.who == Who::Corpse) {
            Kill(*guard, kForward * 12.0f);
            Pass(0.7f);
        } else {
            PassUntil(
                [&] {
                    guard->GetComponent<Rigidbody>()->SetVelocity(kForward * 5.0f);
                    return thing.Broken();
                },
                0.7f);
        }
        EXPECT_EQ(thing.Broken(), situation.breaks);
        EXPECT_EQ(noises > 0, situation.isHeard);
    }
    NoiseSilencer::silentWalking = true;
}

}  // namespace
}  // namespace game
