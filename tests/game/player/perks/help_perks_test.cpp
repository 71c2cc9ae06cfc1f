#include "engine/animation/skeleton.h"
#include "engine/core/random.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/trail_renderer.h"
#include "game/character/key_on_character.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/types/hero_type.h"
#include "game/player/perks/armor_scale_perk.h"
#include "game/player/perks/enrage_perk.h"
#include "game/player/perks/healing_perks.h"
#include "game/player/perks/perks_test.h"
#include "game/player/perks/rule_perks.h"
#include "game/player/perks/simple_perks.h"
#include "game/widgets/world/health_bar_ui.h"

namespace game {
namespace {

// Stars rise from the hero when a perk heals him.
bool SeesStars() {
    return std::ranges::any_of(World::Current().FindAll<ParticleSystem>(), [](const ParticleSystem* stars) {
        return stars->Object().Name() == "Heal effect";
    });
}

TEST_F(PerksTest, SneakersMakeHimFaster) {
    const float before = Mover().GetRunSpeed();
    const float faster = before * Take<SpeedUpPerk>("perk_speedup").speedupK;
    EXPECT_NEAR(Mover().GetRunSpeed(), faster, 0.01f);
    // A perk that the hero has already does not work twice.
    Take<SpeedUpPerk>("perk_speedup");
    EXPECT_NEAR(Mover().GetRunSpeed(), faster, 0.01f);
}

TEST_F(PerksTest, HealthAndArmorComeAsTheCardsSay) {
    HurtHero(5);
    const auto& heal = Take<ExtraHealPerLevelPerk>("perk_healperlevel");
    EXPECT_NEAR(Stats().Health(), 5 + heal.healthAmount, 0.01f) << "at the start of the level";
    const auto& armor = Take<FullArmorPerk>("perk_fullarmor");
    Pass(0.2f);
    EXPECT_FLOAT_EQ(Stats().Armor(), std::min(armor.armorAmount, Stats().ArmorMax()));
}

TEST_F(PerksTest, EveryKillIsAPieceOfArmor) {
    const auto& perk = Take<EngageArmorPerk>("perk_engagearmor");
    Kill(AddGuard({3, 0, 3}));
    Pass(0.5f);
    EXPECT_FLOAT_EQ(Stats().Armor(), perk.armorPerEnemy);
}

TEST_F(PerksTest, WhatHeGainsIsSeenAboveHim) {
    EnemyFSM& guard = AddGuard({3, 0, 3});
    const auto kill = [&] { EnemyCollection::instance->RaiseKillEvent(guard); };
    const auto bar = [&] { return Stats().healthBar->barBack->color.a; };
    struct Situation {
        const char* perk;
        float health;
        std::function<void()> gain;
        bool stars;
    };
    for (const Situation& now : {Situation{"perk_engagearmor", 9, kill, false},
                                 {"perk_vampirism", 9, kill, true},
                                 {"perk_regen", 3.5f, [&] { PassUntil(SeesStars, 4); }, true}}) {
        SCOPED_TRACE(now.perk);
        PlayerInventory::instance->ClearItems();
        PlayerInventory::instance->RemoveLostPerks();
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(now.perk), true, false);
        if (auto* perk = PlayerInventory::instance->TryGetPerkInstance<VampirismPerk>())
            perk->healthRegenChance = 1;
        if (auto* perk = PlayerInventory::instance->TryGetPerkInstance<HealthRegenPerk>())
            perk->regenAtHPPercentage = 0.4f;
        Stats().AddHealthArmor(9 - Stats().Health(), 0);
        Stats().healthBar->FadeHealth();
        Pass(2.5f);
        EXPECT_EQ(bar(), 0);
        Stats().AddHealthArmor(now.health - Stats().Health(), 0);
        now.gain();
        EXPECT_EQ(bar() == 1, std::string(now.perk) != "perk_vampirism") << "it came with the blow";
        EXPECT_EQ(SeesStars(), now.stars);
    }
}

TEST_F(PerksTest, PartOfAWoundHealsWhenNobodyHitsHimForAWhile) {
    auto& perk = Take<DelayedHealPerk>("perk_delayedheal");
    perk.healDelay = 3;
    perk.healFromDamageProportion = 0.5f;
    HurtHero(2);
    Pass(2);
    HurtHero(1);
    Pass(2.5f);
    EXPECT_NEAR(Stats().Health(), 7, 0.01f);
    Pass(1);
    EXPECT_NEAR(Stats().Health(), 8.5f, 0.01f);
}

TEST_F(PerksTest, OnlyWhatWentThroughHisArmorHeals) {
    Take<DelayedHealPerk>("perk_delayedheal").healDelay = 3;
    struct Situation {
        const char* what;
        float armor;
        HitType type;
        bool heals;
    };
    for (const Situation& now : {Situation{"a blow", 0, HitType::Melee, true},
                                 {"an explosion", 0, HitType::Indirect, false},
                                 {"one that armour held", 2, HitType::Melee, false},
                                 {"one that broke it", 0.5f, HitType::Melee, true}}) {
        SCOPED_TRACE(now.what);
        Stats().AddHealthArmor(6 - Stats().Health(), now.armor - Stats().Armor());
        HurtHero(1, now.type);
        const float hurt = Stats().Health();
        Pass(3.5f);
        EXPECT_EQ(Stats().Health() > hurt, now.heals);
        EXPECT_EQ(SeesStars(), now.heals);
        Pass(2);
    }
}

TEST_F(PerksTest, WhileWeakHeRegainsHealthUpToAPoint) {
    HealthRegenPerk& perk = Take<HealthRegenPerk>("perk_regen");
    perk.tickTime = 1;
    perk.regenHPPercentagePerTick = 0.05f;
    perk.regenAtHPPercentage = 0.4f;
    Stats().AddHealthArmor(-9, 0);
    Pass(1.5f);
    EXPECT_NEAR(Stats().Health(), 1.5f, 0.01f);
    Stats().AddHealthArmor(10, 0);
    Stats().AddHealthArmor(-7, 0);
    Pass(3.2f);
    EXPECT_GT(Stats().Health(), 4);
    Pass(5);
    EXPECT_NEAR(Stats().Health(), 4.1f, 0.01f);
}

TEST_F(PerksTest, AVampireLivesOnKills) {
    auto& perk = Take<VampirismPerk>("perk_vampirism");
    perk.healthRegenChance = 1;
    HurtHero(4);
    Kill(AddGuard({3, 0, 3}));
    Pass(0.5f);
    EXPECT_NEAR(Stats().Health(), 6 + perk.healthRegenPerKill, 0.01f);
}

TEST_F(PerksTest, AVampireIsLuckyNowAndThen) {
    Random::Seed(1);
    VampirismPerk& perk = Take<VampirismPerk>("perk_vampirism");
    EnemyFSM& guard = AddGuard({3, 0, 3});
    const auto healsHim = [&] {
        Stats().AddHealthArmor(5 - Stats().Health(), 0);
        EnemyCollection::instance->RaiseKillEvent(guard);
        return Stats().Health() > 5;
    };
    constexpr int kKills = 200;
    int lucky = 0;
    for (int i = 0; i < kKills; ++i) {
        EnemyCollection::instance->RaisePrehitEvent(guard);
        lucky += healsHim();
    }
    EXPECT_NEAR(static_cast<float>(lucky) / kKills, perk.healthRegenChance, 0.1f);

    perk.healthRegenChance = 1;
    EnemyCollection::instance->RaisePrehitEvent(guard);
    EXPECT_TRUE(healsHim());
    perk.healthRegenChance = 0;
    EXPECT_FALSE(healsHim()) << "his luck does not last for a trap's kill";
}

TEST_F(PerksTest, RageMakesHimFasterTheMoreHeIsHurt) {
    Take<EnragePerk>("perk_enrage");
    Pass(0.1f);
    EXPECT_NEAR(Mover().ForwardSpeedMultiplier, 1, 0.01f);
    Stats().AddHealthArmor(-8, 0);
    Pass(0.1f);
    EXPECT_GT(Mover().ForwardSpeedMultiplier, 1.35f);
    EXPECT_FLOAT_EQ(Find<TrailRenderer>().front()->time, 0.25f);

    const float angry = Mover().ForwardSpeedMultiplier;
    const SpeedUpPerk& sneakers = Take<SpeedUpPerk>("perk_speedup");
    Pass(0.1f);
    EXPECT_NEAR(Mover().ForwardSpeedMultiplier, angry * sneakers.speedupK, 0.01f);
}

TEST_F(PerksTest, SocksAreNotHeard) {
    NoiseSilencer::silentKilling = NoiseSilencer::silentWalking = false;
    Take<SilencePerk>("perk_silence");
    EXPECT_TRUE(NoiseSilencer::silentKilling && NoiseSilencer::silentWalking);
}

TEST_F(PerksTest, TheGooHasMoreArmorAndGrowsWithIt) {
    HeroManager::instance->Select(HeroType::outfit_blackgoo);
    auto& perk = dynamic_cast<EngageArmorAndScalePerk&>(*ItemsCatalogue().GetItemById("perk_armorscale"));
    const float armorMax = Stats().ArmorMax();
    perk.OnTake();
    perk.OnTake();  // changes nothing more
    EXPECT_FLOAT_EQ(Stats().ArmorMax(), armorMax * perk.armorCoefficient);

    SceneObject& hand = Mover().SkinHost().Skeleton()[Bone::RightHand];
    Pass(0.5f);
    EXPECT_FLOAT_EQ(hand.LocalScale().x, 1);
    Stats().AddHealthArmor(0, 100);
    Pass(1);
    EXPECT_FLOAT_EQ(hand.LocalScale().x, 1.5f);

    perk.OnRemove();
    EXPECT_FLOAT_EQ(Stats().ArmorMax(), armorMax);
    EXPECT_FLOAT_EQ(Stats().Armor(), armorMax);
    EXPECT_FLOAT_EQ(hand.LocalScale().x, 1);
}

// The goo enters the contract with more armour than other heroes can hold.
TEST_F(PerksTest, TheGooKeepsItsArmorWhenTheContractBegins) {
    FindRecord<&HeroLevelData::Type>(HeroManagerState::instance->HeroLevels, HeroType::outfit_blackgoo)
        ->Count.SetValue(1);
    HeroManager::instance->Select(HeroType::outfit_blackgoo);
    Pass(0.1f);
    Stats().AddHealthArmor(0, 100);
    const float armor = Stats().Armor();
    EXPECT_GT(armor, 3);
    Gameplay::EventContractStarted();
    Pass(0.1f);
    EXPECT_FLOAT_EQ(Stats().Armor(), armor);
    HeroManager::instance->Select(kFirstHero);
    Pass(0.1f);
    EXPECT_FLOAT_EQ(Stats().Armor(), 3);
}

TEST_F(PerksTest, AHagglerPaysLess) {
    PlayerItem& perk = *ItemsCatalogue().GetItemById("perk_cheapershop");
    PlayerItem& sold = *ItemsCatalogue().GetItemById("perk_engagearmor");
    const int price = sold.GetShopCost();
    perk.OnTake();
    EXPECT_LT(sold.GetShopCost(), price);
    perk.OnRemove();
    EXPECT_EQ(sold.GetShopCost(), price);
}

class TestDevice final : public Component, public IJammerable {
public:
    JammerableType type = JammerableType::Camera;
    bool works = true;
    void JamOn() override { works = true; }
    void JamOff() override { works = false; }
    JammerableType GetJammerableType() const override { return type; }
};

TEST_F(PerksTest, DevicesAreSilentWhileHeIsNear) {
    TestDevice& near = Create("near").AddComponent<TestDevice>();
    near.Object().SetPosition({3, 0, 0});
    TestDevice& far = Create("far").AddComponent<TestDevice>();
    far.Object().SetPosition({20, 0, 0});
    Take<JammerPerk>("perk_jammer");
    for (int tick = 0; tick < 2; ++tick) {
        world.Tick();
        EXPECT_FALSE(near.works);
        EXPECT_TRUE(far.works);
    }
    PutHero({20, 0, 0});
    Pass(0.1f);
    EXPECT_TRUE(near.works);
    EXPECT_FALSE(far.works);
    PutHero(kZero);
    Pass(0.1f);
    EXPECT_FALSE(near.works) << "again";
}

TEST_F(PerksTest, APicklockIsTheKeyOfTheLevel) {
    hero.GetOrAddComponent<KeyOnCharacter>();
    world.Tick(2);
    EXPECT_FALSE(KeyOnCharacter::instance->HasKey());
    Take<KeyHackPerk>("perk_keyhack");
    EXPECT_TRUE(KeyOnCharacter::instance->HasKey());
}

}  // namespace
}  // namespace game
