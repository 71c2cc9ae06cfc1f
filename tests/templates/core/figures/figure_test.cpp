#include "game/core/look/figure.h"
#include "game/core/types/hero_type.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "engine/render/body_renderer.h"
#include "support/world_test.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/gait.h"
#include "templates/core/figures/people.h"
#include "templates/player/heroes/hero_looks.h"

using namespace game;

namespace {

class FigureTest : public WorldTest {
protected:
    Animator& Build(std::shared_ptr<const AnimatorGraph> graph,
                    const FigureLook& look = *LookOf(kFirstHero)) {
        character = &Create("character");
        skeleton = &BuildFigure(*character, look, std::move(graph)).skeleton;
        world.Tick();
        return *character->GetComponent<Animator>();
    }
    float Sole(Bone foot) { return (*skeleton)[foot].ToWorld({0, -skeleton->Measures().foot, 0.04f}).y; }

    SceneObject* character = nullptr;
    Skeleton* skeleton = nullptr;
};

struct Counter : Tracked {
    void Count() { ++count; }
    int count = 0;
};

}  // namespace

TEST_F(FigureTest, AFigureIsDrawnAsOneAndCanBeDressedAnew) {
    Build(HeroGraph());
    auto* body = character->GetComponentInChildren<BodyRenderer>();
    ASSERT_NE(body, nullptr);
    EXPECT_EQ(std::ssize(body->Parts()), kBoneCount - std::ranges::count(LookOf(kFirstHero)->parts, nullptr));
    EXPECT_EQ(body->SharedMaterial(), LookOf(kFirstHero)->material);
    const auto head = body->Parts()[3].mesh;
    Dress(*body, *skeleton, *HostageLook(true));
    EXPECT_NE(body->Parts()[3].mesh, head);
    EXPECT_EQ(HostageLook(true), HostageLook(true)) << "one look, shared by all";
}

TEST_F(FigureTest, FeetStandOnTheGroundWhateverTheBody) {
    for (const auto& look :
         {LookOf(kFirstHero), LookOf(HeroType::outfit_trooper), LookOf(HeroType::outfit_yellowpip)}) {
        Animator& animator = Build(HeroGraph(), *look);
        for (const float speed : {0.0f, 0.4f, 1.0f}) {
            animator.SetFloat("Speed", speed);
            float lowest = 1, highest = 0;
            for (int i = 0; i < 120; ++i) {
                world.Tick();
                const float sole = std::min(Sole(Bone::LeftFoot), Sole(Bone::RightFoot));
                lowest = std::min(lowest, sole), highest = std::max(highest, sole);
            }
            EXPECT_GT(lowest, -0.03f) << look->name << " at " << speed;
            EXPECT_LT(lowest, 0.05f) << look->name << " at " << speed;
            EXPECT_LT(highest, speed < 1 ? 0.12f : 0.25f) << look->name << " at " << speed;
        }
    }
}

TEST_F(FigureTest, WhoSetsOffOrStopsAtOnceTakesHisLegsAlong) {
    Animator& hero = Build(HeroGraph());
    for (const char* gait : {"Run", "Crawl"}) {
        hero.Play(gait);
        Pass(0.5f);
        for (const float speed : {0.2f, 1.0f, 0.0f, 1.0f}) {
            hero.SetFloat("Speed", speed);
            for (int tick = 0; tick < 45; ++tick) {
                const BodyPose before = skeleton->CurrentPose();
                world.Tick();
                const BodyPose now = skeleton->CurrentPose();
                for (int bone = 0; bone < kBoneCount; ++bone)
                    EXPECT_LT(Angle(before.turns[bone] * -kUp, now.turns[bone] * -kUp), 20)
                        << gait << " at " << speed << ", " << kBoneNames[bone] << " in tick " << tick;
            }
        }
    }
}

TEST_F(FigureTest, HisArmsGoUpTheSameWayWhereverTheySwing) {
    Animator& hero = Build(HeroGraph());
    hero.SetFloat("Speed", 1);
    Pass(0.5f);
    for (int change = 0; change < 16; ++change) {
        hero.SetBool("IsCarrying", change % 2 == 0);
        for (int tick = 0; tick < 25; ++tick) {
            const Vec3 before = (*skeleton)[Bone::LeftHand].Position();
            world.Tick();
            EXPECT_LT(glm::distance((*skeleton)[Bone::LeftHand].Position(), before), 0.25f)
                << "change " << change << ", tick " << tick;
        }
    }
}

TEST_F(FigureTest, TheHeroDoesWhatHisAnimatorIsTold) {
    Animator& hero = Build(HeroGraph());
    Counter steps, strikes;
    hero.On("Step").Add<&Counter::Count>(&steps);
    hero.On("Strike").Add<&Counter::Count>(&strikes);
    Pass(1);
    EXPECT_EQ(steps.count, 0) << "he stands";
    hero.SetFloat("Speed", 1);
    Pass(0.88f);  // two cycles of the running animation
    EXPECT_EQ(steps.count, 4);

    for (int style = 0; style < static_cast<int>(HitStyle::Count); ++style) {
        strikes.count = 0;
        hero.SetInt("Hit Style", style);
        hero.SetTrigger("Hit");
        world.Tick();
        EXPECT_TRUE(hero.IsInState("Hit", 2));
        EXPECT_TRUE(hero.IsInState("Run")) << "he strikes in running";
        Pass(1);
        EXPECT_EQ(strikes.count, 1) << style;
    }

    const struct {
        const char* trigger;
        const char* state;
        const char* afterwards;
    } moves[] = {{"Crawl", "Crawl", "Crawl"},      {"Run", "Run", "Run"},
                 {"Jumped", "Jump", "Fall"},       {"Landed", "Land", "Run"},
                 {"Upgrade 1", "Level Up", "Run"}, {"Upgrade 2", "Level Up Turning", "Run"},
                 {"Zombie spawn", "Spawn", "Run"}};
    for (const auto& [trigger, state, afterwards] : moves) {
        hero.SetTrigger(trigger);
        world.Tick();
        EXPECT_TRUE(hero.IsInState(state)) << trigger;
        Pass(2);
        EXPECT_TRUE(hero.IsInState(afterwards)) << trigger;
    }

    hero.SetBool("Two Handed", true);
    world.Tick();
    EXPECT_TRUE(hero.IsInState("Two Handed", 1));
    hero.SetBool("IsCarrying", true);
    world.Tick();
    EXPECT_TRUE(hero.IsInState("Carry", 1));
    hero.SetBool("IsCarrying", false);
    hero.SetBool("Two Handed", false);
    world.Tick();
    EXPECT_TRUE(hero.IsInState("Free", 1));
}

TEST_F(FigureTest, HisBladePassesBesideHisHead) {
    Animator& hero = Build(HeroGraph());
    hero.SetFloat("Speed", 1);
    const auto watch = [&](const char* deed) {
        int inHead = 0;
        for (int tick = 0; tick < 100; ++tick) {
            world.Tick();
            for (float along = 0.15f; along < 0.95f; along += 0.05f) {
                const Vec3 point = (*skeleton)[Socket::WeaponRight].ToWorld({0, along, 0});
                const Vec3 off = glm::abs((*skeleton)[Bone::Head].ToLocal(point) - Vec3(0, 0.27f, 0));
                inHead += std::max({off.x, off.y, off.z}) < 0.2f;
            }
        }
        EXPECT_EQ(inHead, 0) << deed;
    };
    watch("he runs");
    for (const HitStyle blow : {HitStyle::Slash, HitStyle::SlashBack, HitStyle::Smash}) {
        hero.SetInt("Hit Style", static_cast<int>(blow));
        hero.SetTrigger("Hit");
        watch("he strikes");
    }
    for (const char* deed : {"Crawl", "Upgrade 1", "Upgrade 2"}) {
        hero.SetTrigger(deed);
        watch(deed);
    }
}

TEST_F(FigureTest, AGuardFiresAndLowersHisWeaponWhenTold) {
    for (const GuardWeapon weapon :
         {GuardWeapon::None, GuardWeapon::Pistol, GuardWeapon::PistolAndShield, GuardWeapon::Rifle,
          GuardWeapon::Grenade, GuardWeapon::Mortar, GuardWeapon::Blade}) {
        Animator& guard = Build(GuardGraph(weapon));
        guard.SetTrigger("Fire");
        guard.SetTrigger("Aiming");
        world.Tick(5);
        EXPECT_TRUE(guard.IsInState("Fire", 1)) << "aiming must not cut the shot short";
        Pass(1);
        EXPECT_TRUE(guard.IsInState("Aim", 1));
        guard.SetTrigger("NoAiming");
        Pass(0.5f);
        EXPECT_TRUE(guard.IsInState("Hold", 1));
    }
}

TEST_F(FigureTest, AMortarFiresUpwards) {
    Animator& guard = Build(GuardGraph(GuardWeapon::Mortar));
    Counter shells;
    guard.On("Release").Add<&Counter::Count>(&shells);
    guard.SetTrigger("Fire");
    for (int tick = 0; tick < 90 && shells.count == 0; ++tick) world.Tick();
    EXPECT_EQ(shells.count, 1);
    EXPECT_GT((*skeleton)[Socket::WeaponRight].Forward().y, 0.3f);
}

TEST_F(FigureTest, AGuardTurnsAQuarterAndTellsWhenHeHas) {
    Animator& guard = Build(GuardGraph(GuardWeapon::Rifle));
    Counter turned;
    guard.On("Rotated").Add<&Counter::Count>(&turned);
    guard.turnsRoot = true;
    guard.speed = 2;
    guard.SetTrigger("Rotate R");
    Pass(0.9f);
    EXPECT_EQ(turned.count, 0);
    Pass(0.2f);
    EXPECT_EQ(turned.count, 1);
    EXPECT_GT(character->Forward().x, 0.999f);
    guard.SetTrigger("Rotate L");
    Pass(1.1f);
    EXPECT_GT(character->Forward().z, 0.999f);
    Pass(10);
    EXPECT_TRUE(guard.IsInState("Idle") || guard.IsInState("Look Around"));
}

// Whoever walks, and however fast, the foot that carries him must not slide over the ground.
TEST_F(FigureTest, StepsKeepPaceWithTheGround) {
    const auto hero = HeroGraph(), guard = GuardGraph(GuardWeapon::None), hostage = HostageGraph(),
               zombie = ZombieGraph();
    const struct {
        const char* who;
        std::shared_ptr<const AnimatorGraph> graph;
        const char* state;
        float legs, pace, animatorSpeed = 1;
    } cases[] = {{"hero strolls", hero, "Run", 0.2f, 1},
                 {"hero walks", hero, "Run", 0.4f, 1.9f},
                 {"hero runs", hero, "Run", 1, 7},
                 {"hero hurries", hero, "Run", 1, 10},
                 {"hero sneaks", hero, "Crawl", 1, 3.85f},
                 {"guard walks", guard, "Walk", 0, 1.5f},
                 {"slowed guard walks", guard, "Walk", 0, 1.2f, 0.5f},
                 {"guard hastens", guard, "Walk", 0, 3.5f},
                 {"guard runs", guard, "Walk", 0, 6.7f},
                 {"hostage runs", hostage, "Run", 0, 7},
                 {"hostage follows one who sneaks", hostage, "Run", 0, 3, 0.7f},
                 {"zombie shuffles", zombie, "Walk", 0, 1.1f},
                 {"zombie runs", zombie, "Walk", 1, 3.5f}};
    for (const auto& [who, graph, state, legs, pace, animatorSpeed] : cases) {
        Animator& animator = Build(graph);
        character->AddComponent<Gait>();
        animator.speed = animatorSpeed;
        if (legs > 0) animator.SetFloat("Speed", legs);
        if (graph != hero) animator.SetBool(graph == hostage ? "Running" : "Walking", true);
        animator.Play(state);
        std::array<Vec3, 4> soles{};
        float slid = 0;
        int ticks = 0;
        for (int i = 0; i < 360; ++i) {
            character->SetPosition(character->Position() + Vec3(0, 0, pace * Time::kTick));
            world.Tick();
            const std::array<Vec3, 4> before = soles;
            float least = pace;
            for (int point = 0; point < 4; ++point) {
                const Bone foot = point < 2 ? Bone::LeftFoot : Bone::RightFoot;
                soles[point] =
                    (*skeleton)[foot].ToWorld({0, -skeleton->Measures().foot, point % 2 ? 0.14f : -0.06f});
                if (std::max(before[point].y, soles[point].y) < 0.045f)
                    least = std::min(least, glm::distance(before[point], soles[point]) / Time::kTick);
            }
            if (i < 90 || least == pace) continue;
            slid += least;
            ++ticks;
        }
        EXPECT_GT(ticks, 50) << who;
        EXPECT_LT(slid / static_cast<float>(ticks), pace * 0.27f) << who;
    }
}

TEST_F(FigureTest, AGuardWhoIsShovedDoesNotGlideOnStillLegs) {
    Animator& guard = Build(GuardGraph(GuardWeapon::None));
    character->AddComponent<Gait>();
    for (int i = 0; i < 20; ++i) {
        character->SetPosition(character->Position() + Vec3(0, 0, 2 * Time::kTick));
        world.Tick();
    }
    EXPECT_TRUE(guard.IsInState("Walk"));
    Pass(0.1f);
    EXPECT_TRUE(guard.IsInState("Idle"));
}

TEST_F(FigureTest, AHostageIsFreedAndRuns) {
    Animator& hostage = Build(HostageGraph(), *HostageLook(true));
    hostage.SetTrigger("Terrified");
    world.Tick();
    EXPECT_TRUE(hostage.IsInState("Terrified"));
    hostage.Play("NormalState");
    hostage.SetTrigger("Release");
    world.Tick();
    EXPECT_TRUE(hostage.IsInState("Freed"));
    hostage.SetBool("Running", true);
    world.Tick();
    EXPECT_TRUE(hostage.IsInState("Run"));
    hostage.SetBool("Running", false);
    world.Tick();
    EXPECT_TRUE(hostage.IsInState("Stand"));
}

TEST_F(FigureTest, ZombiesDoNotWalkInStep) {
    Animator& first = Build(ZombieGraph(), *HostageLook(true));
    Animator& second = Build(ZombieGraph(), *HostageLook(true));
    second.SetFloat("Offset", 0.5f);
    first.SetBool("Walking", true);
    second.SetBool("Walking", true);
    world.Tick();
    EXPECT_NEAR(second.NormalizedTime() - first.NormalizedTime(), 0.5f, 0.001f);
}
