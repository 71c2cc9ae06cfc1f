#include "engine/core/random.h"
#include "game/base/math_ext.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "support/each_weapon_test.h"

namespace game {
namespace {

using engine::Random;

// The hero runs about in a room full of obstacles, among guards who do the same.
class StrayShotsTest : public EachWeaponTest {
protected:
    static constexpr float kRoom = 6;           // metres from its middle to its walls
    static constexpr float kLongestFlight = 9;  // seconds; boomerangs also fly back
    static constexpr Vec3 kBesideTheRoom{0, 0, 20};

    StrayShotsTest() {
        for (const float side : {-kRoom, kRoom}) {
            AddBox({side, 1, 0}, {0.4f, 2, 2 * kRoom});
            AddBox({0, 1, side}, {2 * kRoom, 2, 0.4f});
        }
        for (int i = 0; i < 9; ++i) {
            const Vec3 size(Random::Range(0.1f, 1.5f), Random::Range(0.8f, 2.0f), Random::Range(0.1f, 1.5f));
            AddBox(SetY(Somewhere(), size.y / 2), size, i % 2 ? 8 : layers::kDefault)
                .SetRotation(Yaw(Random::Range(0.0f, 360.0f)));
        }
    }

    static Vec3 Somewhere() {
        return {Random::Range(1 - kRoom, kRoom - 1), 0, Random::Range(1 - kRoom, kRoom - 1)};
    }

    void RunAbout(float seconds) {
        struct Runner {
            Ref<SceneObject> object;
            Ref<EnemyFSM> guard;  // null once the guard has changed sides
            Vec3 goal;
        };
        std::vector<Runner> runners;
        Touch();
        for (int tick = 0; tick < seconds * Time::kTicksPerSecond; ++tick) {
            for (Runner& runner : runners) {
                if (runner.guard && !runner.guard->Died()) {
                    const Vec3 way = runner.goal - runner.guard->Position();
                    if (glm::length(way) < 0.1f) runner.goal = Somewhere();
                    runner.object->SetPosition(runner.guard->Position() + Normalized(way) * 0.04f);
                } else if (runner.object) {
                    Destroy(*runner.object);
                }
            }
            std::erase_if(runners, [](const Runner& runner) { return !runner.object; });
            if (runners.size() < 4 && Random::Chance(0.02f)) {
                EnemyFSM& guard = AddGuard(Somewhere());
                runners.push_back({&guard.Object(), &guard, Somewhere()});
            }
            if (tick % 60 == 0) {
                const float angle = Random::Range(0.0f, 2 * kPi);
                Drag(Vec2(std::sin(angle), std::cos(angle)) * (Random::Chance(0.3f) ? 0 : 0.2f));
            }
            world.Tick();
            LookForStrays();
        }
        LetGo();
        for (const Runner& runner : runners)
            if (runner.object) Destroy(*runner.object);
    }

    void LookForStrays() {
        std::map<PlayerProjectile*, int> flying;
        for (PlayerProjectile* shot : world.FindAll<PlayerProjectile>()) {
            if (!shot->Launched || !shot->Enabled()) continue;
            const int ticks = flying[shot] = flying_[shot] + 1;
            EXPECT_NE(ticks, static_cast<int>(kLongestFlight * Time::kTicksPerSecond))
                << shot->Object().Name() << " still flies, " << shot->Object().Position().x << ", "
                << shot->Object().Position().z;
        }
        flying_ = std::move(flying);
    }

    void ExpectToStrikeAgain() {
        hero.GetComponent<Rigidbody>()->Teleport(kBesideTheRoom);
        world.Tick(2);
        EnemyFSM& guard = AddGuard(kBesideTheRoom + kForward * 1.2f);
        EXPECT_LT(TimeUntil([] { return AttackerModule::instance->Attacking(); }, 10), 10) << "he is unarmed";
        Destroy(guard.Object());
        Pass(3);
        hero.GetComponent<Rigidbody>()->Teleport(kZero);
    }

    std::map<PlayerProjectile*, int> flying_;  // for how many ticks each shot has flown
};

TEST_P(StrayShotsTest, NothingFliesForEverAndTheHeroStrikesAgain) {
    WeaponGameplayController& weapon = Take(GetParam());
    Pass(1);
    for (const bool upgraded : {false, true}) {
        SCOPED_TRACE(upgraded ? "upgraded" : "as it is");
        if (upgraded) weapon.UpgradeWith(AllUpgrades());
        RunAbout(15);
        Pass(kLongestFlight);
        ExpectToStrikeAgain();
    }
}

INSTANTIATE_TEST_SUITE_P(All, StrayShotsTest, testing::ValuesIn(AllWeapons()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace game
