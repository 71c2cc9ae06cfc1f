#include "engine/core/random.h"
#include "game/base/math_ext.h"
#include "game/weapons/attack/armed_hero_test.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {
namespace {

using engine::Random;

// Each weapon in a crooked room, where a hero runs about among enemies who do the same.
class StrayShotsTest : public ArmedHeroTest, public testing::WithParamInterface<std::string> {
protected:
    static constexpr float kRoom = 6;        // units from its middle to its walls
    static constexpr float kLongFlight = 9;  // seconds, for there and back again

    StrayShotsTest() {
        Stats().EventPreDamage.Add(&Stats(), [](HitType, Component*, float& damage) { damage = 0; });
        for (const float side : {-1.0f, 1.0f}) {
            AddBox({side * kRoom, 1, 0}, {0.4f, 2, 2 * kRoom});
            AddBox({0, 1, side * kRoom}, {2 * kRoom, 2, 0.4f});
        }
        for (int i = 0; i < 9; ++i) {
            const Vec3 size(Random::Range(0.1f, 1.5f), Random::Range(0.8f, 2.0f), Random::Range(0.1f, 1.5f));
            SceneObject& prop = AddBox(SetY(Somewhere(), size.y / 2), size, Random::Chance(0.5f) ? 8 : 0);
            prop.SetRotation(Yaw(Random::Range(0.0f, 360.0f)));
        }
    }

    static Vec3 Somewhere() {
        return {Random::Range(1 - kRoom, kRoom - 1), 0, Random::Range(1 - kRoom, kRoom - 1)};
    }

    void RunAbout(float seconds) {
        struct Runner {
            Ref<Dummy> enemy;
            Vec3 goal;
        };
        std::vector<Runner> runners;
        Touch();
        for (int tick = 0; tick < seconds * Time::kTicksPerSecond; ++tick) {
            std::erase_if(runners, [](const Runner& runner) {
                if (runner.enemy && runner.enemy->Died()) Destroy(runner.enemy->Object());
                return !runner.enemy || runner.enemy->Died();
            });
            if (runners.size() < 4 && Random::Chance(0.02f))
                runners.push_back({&AddEnemy(Somewhere(), static_cast<float>(Random::Range(1, 4))), Somewhere()});
            for (Runner& runner : runners) {
                const Vec3 way = runner.goal - runner.enemy->Position();
                if (glm::length(way) < 0.1f) runner.goal = Somewhere();
                else runner.enemy->Object().SetPosition(runner.enemy->Position() + Normalized(way) * 0.04f);
            }
            if (tick % 60 == 0) {
                const float angle = Random::Range(0.0f, 6.28f), length = Random::Chance(0.3f) ? 0 : 0.2f;
                Drag(Vec2(std::sin(angle), std::cos(angle)) * length);
            }
            world.Tick();
            LookForStrays();
        }
        LetGo();
        for (Runner& runner : runners)
            if (runner.enemy) Destroy(runner.enemy->Object());
    }

    void LookForStrays() {
        std::map<PlayerProjectile*, float> flying;
        for (PlayerProjectile* shot : world.FindAll<PlayerProjectile>()) {
            if (!shot->Launched || !shot->Enabled()) continue;
            const float age = flying[shot] = flying_[shot] + Time::kTick;
            if (age > kLongFlight && age < kLongFlight + 1.5f * Time::kTick) {
                const Vec3 place = shot->Object().Position();
                ADD_FAILURE() << "a " << shot->Object().Name() << " still flies at " << place.x << ", " << place.y << ", " << place.z
                   << " dir " << glm::length(shot->GetFlightDirection()) << " target " << bool(shot->TargetHittable) << " hero " << hero.Position().x << "," << hero.Position().z;
            }
        }
        flying_ = flying;
    }

    std::map<PlayerProjectile*, float> flying_;  // for how long
};

TEST_P(StrayShotsTest, NothingFliesForEverAndTheHeroStrikesAgain) {
    WeaponGameplayController& weapon = Take(GetParam());
    Pass(1);
    for (int round = 0; round < 6; ++round) {
        if (round == 3) {
            std::vector<IWeaponModification*> upgrades;
            for (const WeaponUpgradeKind& upgrade : WeaponKindOf(GetParam()).upgrades)
                for (const auto& modification : upgrade.modifications) upgrades.push_back(modification.get());
            weapon.UpgradeWith(upgrades);
        }
        RunAbout(30);
        Pass(8);
        hero.GetComponent<Rigidbody>()->Teleport(Vec3(0, 0, 20 + round * 5));
        world.Tick(2);
        int attacks = 0;
        weapon.attacker.AttackOrdered.Add(&weapon, [&](IHittable*) { ++attacks; });
        Dummy& enemy = AddEnemy(hero.Position() + Vec3(0, 0, 1.2f));
        EXPECT_LT(TimeUntil([&] { return attacks > 0; }, 10), 10) << "he stands unarmed";
        Destroy(enemy.Object());
        Pass(3);
        weapon.attacker.AttackOrdered.RemoveAll(&weapon);
        hero.GetComponent<Rigidbody>()->Teleport(Vec3(0, 0, 0));
    }
}

std::vector<std::string> AllWeapons() {
    std::vector<std::string> ids;
    for (const WeaponKind& kind : WeaponKinds()) ids.push_back(kind.id);
    return ids;
}
INSTANTIATE_TEST_SUITE_P(All, StrayShotsTest, testing::ValuesIn(AllWeapons()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace game
