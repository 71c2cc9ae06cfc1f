#include "game/base/math_ext.h"
#include "game/enemies/body/damageable.h"
#include "game/modes/survival/perk_pieces.h"
#include "game/modes/survival/perks_config.h"
#include "game/modes/survival/perks_controller.h"
#include "game/modes/zombie_levels.h"
#include "game/weapons/attack/attacker_module.h"
#include "templates/enemies/enemy_kinds.h"

namespace game {
namespace {
using survival::PerkPauseState;

// A hero who does nothing himself, and zombies who survive everything.
class SurvivalPerks : public ZombieLevels {
protected:
    static constexpr float kHealth = 1000;

    void BeginWithZombies() {
        ASSERT_TRUE(Begin("car_park") && WalkTo({8, 11}));
        AttackerModule::instance->holdsFire = [] { return true; };
        ProtectHero();
        ZombieSpawner::instance->SetPaused(true);
        for (int i = 0; i < 6; ++i) {
            EnemyFSM& zombie = *Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {HeroPlace()})
                                    .GetComponent<EnemyFSM>();
            zombie.GetDamageable().SetHealth(kHealth);
            EnemyFSM* const added[] = {&zombie};
            EnemyCollection::AddEnemies(added);
            zombies_.emplace_back(&zombie);
        }
        Surround();
    }
    void Surround() {
        for (size_t i = 0; i < zombies_.size(); ++i)
            zombies_[i]->Object().SetPosition(SetY(HeroPlace(), 0) +
                                              Yaw(static_cast<float>(i) * 60) * kForward * 2.8f);
    }
    // The health that all zombies together lose in this time.
    float DamageIn(float seconds) {
        const auto health = [&] {
            float sum = 0;
            for (const Ref<EnemyFSM>& zombie : zombies_) sum += zombie->GetDamageable().Health();
            return sum;
        };
        const float before = health();
        Pass(seconds);
        return before - health();
    }
    static SurvivalPerksController& Perks() { return *SurvivalPerksController::instance; }

    std::vector<Ref<EnemyFSM>> zombies_;
};

TEST_F(SurvivalPerks, EachHurtsZombiesMoreWithEveryLevelAndNobodyWhileItIsPaused) {
    for (const std::string perk : {"rpg", "grenade", "swirlfin", "saw", "shuriken", "mine"}) {
        BeginWithZombies();
        float last = 0;
        for (int level = 0; level <= SurvivalPerkLevels::kHighest; ++level) {
            Perks().UpgradePerk(perk, "Free");
            Surround();
            const float damage = DamageIn(20);
            // Zombies who got past the saws are safe from them, so a higher level may hurt less.
            EXPECT_GT(damage, perk == "saw" ? 0 : last) << perk << " at level " << level;
            last = damage;
        }
        EXPECT_TRUE(Perks().IsPerkMaximized(perk));
        Perks().RetainPerksPause(PerkPauseState::PausedCompletely);
        Pass(4);  // shots in the air and mines on the floor may still hurt somebody
        EXPECT_EQ(DamageIn(6), 0) << perk;
        Perks().ReleasePerksPause(PerkPauseState::PausedCompletely);
        Surround();
        EXPECT_GT(DamageIn(12), 0) << perk;
        zombies_.clear();
        End();
    }
}

TEST_F(SurvivalPerks, WhatFliesAtTheNearestHitsALoneOneOnEveryLevel) {
    for (const std::string perk : {"rpg", "grenade", "swirlfin"}) {
        BeginWithZombies();
        for (; zombies_.size() > 1; zombies_.pop_back()) Destroy(zombies_.back()->Object());
        for (int level = 0; level <= SurvivalPerkLevels::kHighest; ++level) {
            Perks().UpgradePerk(perk, "Free");
            const float before = zombies_.front()->GetDamageable().Health();
            for (int tick = 0; tick < 5 * Time::kTicksPerSecond; ++tick) {
                zombies_.front()->Object().SetPosition(SetY(HeroPlace(), 0) + kForward * 6.0f);
                Game().Tick();
            }
            EXPECT_LT(zombies_.front()->GetDamageable().Health(), before) << perk << " at level " << level;
        }
        zombies_.clear();
        End();
    }
}

TEST_F(SurvivalPerks, SpeedAndHealthAreTheHerosOwn) {
    BeginWithZombies();
    const float speed = Character::instance->ForwardSpeedMultiplier;
    const auto& config = SurvivalConfigsCollection::GetCurrentSurvivalConfig().GetPerksConfig();
    for (int level = 0; level < 2; ++level) Perks().UpgradePerk("speed", "Free");
    EXPECT_NEAR(Character::instance->ForwardSpeedMultiplier, speed * config.GetSpeedConfig(1).SpeedK, 0.001f);
    Stats().AddHealthArmor(-5, 0);
    Perks().UpgradePerk("healthRegen", "Free");
    Pass(config.GetHealthRegenConfig(0).CoolDownInSeconds + 0.5f);
    EXPECT_NEAR(Stats().Health(),
                Stats().HealthMax() * (1 + config.GetHealthRegenConfig(0).HealPercentage / 100) - 5, 0.01f);
    Perks().DestroyPerks();
    EXPECT_NEAR(Character::instance->ForwardSpeedMultiplier, speed, 0.001f);
}

TEST_F(SurvivalPerks, PausesHoldAsLongAsSomebodyWantsThem) {
    BeginWithZombies();
    Perks().UpgradePerk("saw", "Free");
    const auto turning = [&] { return !Game().ActiveScene().FindAll<survival::SawProjectile>().empty(); };
    const auto between = PerkPauseState::PausedBetweenWaves, all = PerkPauseState::PausedCompletely;
    Perks().RetainPerksPause(between);
    Perks().RetainPerksPause(between);
    Perks().ReleasePerksPause(between);
    EXPECT_FALSE(turning());
    Perks().RetainPerksPause(all);
    Perks().ReleasePerksPause(between);
    EXPECT_FALSE(turning());
    Perks().ReleasePerksPause(all);
    EXPECT_TRUE(turning());
    EXPECT_THROW(Perks().ReleasePerksPause(all), Error);
    EXPECT_THROW(Perks().RetainPerksPause(PerkPauseState::Disabled), OutOfRangeError);
    EXPECT_THROW(Perks().UpgradePerk("sword", "Free"), OutOfRangeError);
    EXPECT_THROW(Perks().CreatePerks(), Error) << "it works already";
}

TEST_F(SurvivalPerks, AConfigCountsFromItsTowerOn) {
    const SurvivalModeConfig first, third, sixth;
    const SurvivalLevelConfig level{{"a"}, {{6, &sixth}, {1, &first}, {3, &third}}};
    const SurvivalModeConfig* const expected[] = {&first, &first, &third, &third, &third, &sixth, &sixth};
    for (int pack = 0; pack < 7; ++pack) EXPECT_EQ(level.GetConfig(pack), expected[pack]) << pack;
    EXPECT_EQ((SurvivalLevelConfig{{"a"}, {{4, &first}}}.GetConfig(0)), &first);
    EXPECT_EQ((SurvivalLevelConfig{{"a"}, {{4, &first}, {5, &third}}}.GetConfig(0)), nullptr);
    EXPECT_EQ((SurvivalConfigsCollection{{level}}.GetConfig("b", 0)), nullptr);
}

}  // namespace
}  // namespace game
