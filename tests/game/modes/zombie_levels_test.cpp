#include "game/modes/zombie_levels.h"

#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "game/base/game_speed.h"
#include "game/base/math_ext.h"
#include "game/character/held_weapon.h"
#include "game/character/skin_host.h"
#include "game/core/publisher/pellum.h"
#include "game/core/sound/audio_emitter.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/zombie_targeting.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level/flow/elevators.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/survival/experience_bar.h"
#include "game/modes/survival/experience_controller.h"
#include "game/modes/survival/perk_pieces.h"
#include "game/modes/survival/wave_widget.h"
#include "game/modes/survival/zombie_survival_mode.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/ranged_element.h"
#include "support/level_check.h"
#include "templates/boot/things.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/ui/icons/game_icons.h"

namespace game {
namespace {
constexpr const char* kLevels[] = {"car_park", "old_yard", "clinic_ward", "night_ward"};

TEST(ZombieContent, ItsLevelsKeepTheRulesOfAllLevels) {
    AddAllThings(ThingCatalogue::Shared());
    RegisterGameIcons();
    for (const std::string level : kLevels) {
        const LevelLayout layout = LevelLayout::Load("zombies/" + level);
        World world;
        EXPECT_THAT(FaultsOf(layout), testing::IsEmpty());
        const auto count = [&](const std::string& thing) {
            return std::ranges::count(layout.things, thing, &PlacedThing::thing);
        };
        if (layout.settings.Text("mode", "") == "ZombieSurvival") {
            EXPECT_GE(count("zombie_hole"), 2) << level;
        } else {
            EXPECT_GE(count("hostage_group"), 1) << level;
            EXPECT_EQ(count("hostage_group"), count("cure")) << level << ": a cure for each group";
        }
    }
}

// The environment variable FAIR_SEEDS says how many players try each level. Without it, the first
// player who wins is enough.
TEST_F(ZombieLevels, CanBeWonByWhoPlaysFairly) {
    const char* text = std::getenv("FAIR_SEEDS");
    for (const char* level : kLevels) {
        int won = 0;
        for (int seed = 1; text ? seed <= std::atoi(text) : won == 0 && seed <= 8; ++seed) {
            const Outcome outcome = PlayFairly(level, static_cast<uint64_t>(seed));
            EXPECT_TRUE(outcome.won || outcome.died) << level << ", seed " << seed << ": no end in sight";
            won += outcome.won;
            std::printf("%-12s %2d: %s after %3.0f s, health %3.0f%%, %d kills\n", level, seed,
                        outcome.won ? "won " : "lost", outcome.seconds, 100 * outcome.health,
                        SharedValues::kills.Value());
            EXPECT_TRUE(TheGameGoesOn()) << level;
            End();
        }
        EXPECT_GT(won, 0) << level;
    }
}

TEST_F(ZombieLevels, AreLostByWhoStandsStill) {
    for (const char* level : {"car_park", "clinic_ward"}) {
        ASSERT_TRUE(Begin(level));
        LetGo();
        // The hero strikes zombies near him by himself, which would delay his death.
        if (AttackerModule::instance) AttackerModule::instance->holdsFire = [] { return true; };
        EXPECT_TRUE(PassUntil([] { return Stats().Dead(); }, 120)) << level;
        EXPECT_TRUE(TheGameGoesOn()) << level;
        End();
    }
}

TEST_F(ZombieLevels, CanBeLeftAtAnyMoment) {
    for (const char* level : kLevels)
        for (const float seconds : {0.1f, 3.0f, 9.0f, 24.0f}) {
            ASSERT_TRUE(Begin(level));
            FairPlayer player(1);
            for (int tick = 0; tick < seconds * 90 && !Stats().Dead(); ++tick) {
                Game().Tick();
                if (const std::optional<Vec3> way = player.Play(Goal())) Steer(*way);
            }
            LevelManager::instance->GameStart();
            const Ref<LevelFlowController> played = LevelFlowController::instance;
            ASSERT_TRUE(PassUntil([&] { return !played && InLevel(); })) << level;
            Pass(3);
            EXPECT_FALSE(SurvivalPerkLevels::current);
            End();
        }
}

// --- waves

class SurvivalLevel : public ZombieLevels {
protected:
    static const GameModeZombieSurvival& Mode() {
        return dynamic_cast<const GameModeZombieSurvival&>(*GameModeController::instance->Mode());
    }
    static ZombieSpawner& Spawner() { return *ZombieSpawner::instance; }
    static void KillEverybody() { EnemyCollection::instance->KillAll(); }
    void Gather(int experience) {
        Game().ActiveScene().FindAll<ExperienceController>().front()->StartRoutine(
            RewardManager::ShowRewardItemRoutine({RewardType::SurvivalExperience, experience}, kZero,
                                                 nullptr));
    }
    static bool CardsCanBeTaken() { return ShopIsOpen() && !Cards().empty(); }
    void TakeCard(size_t card) { Tap(CostButton(*Cards().at(card)).Object()); }
};

TEST_F(SurvivalLevel, WavesComeOneAfterTheOtherAndNeverMoreThanTwentyAtOnce) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    ProtectHero();
    AttackerModule::instance->holdsFire = [] { return true; };
    Find<ExperienceController>().front()->Stop();  // so that the hero gets no perks that kill zombies
    int completed = 0, ended = 0, most = 0;
    Spawner().WaveCompleted.Add(&Spawner(), [&] { EXPECT_EQ(Spawner().WaveIndex, ++completed); });
    Spawner().WavesEnded.Add(&Spawner(), [&] { ++ended; });
    const auto& plan = SurvivalConfigsCollection::GetCurrentSurvivalConfig().Waves;
    const int waves = static_cast<int>(plan.size());
    int largest = 0;
    for (int wave = 0; wave < waves; ++wave) {
        int zombies = 0;
        for (const auto& kind : plan[static_cast<size_t>(wave)].Zombies) zombies += kind.Count;
        largest = std::max(largest, zombies);
        EXPECT_FALSE(LevelEndNode::instance->IsOpen());
        EXPECT_EQ(Find<UIWaveWidget>().front()->text->text,
                  std::to_string(wave + 1) + "/" + std::to_string(waves));
        // Waits until no more zombies have come for 12 seconds.
        for (int still = 0, alive = 0; still < 90 * 12; ++still) {
            Game().Tick();
            most = std::max(most, Spawner().AliveInWave());
            if (alive != Spawner().AliveInWave()) still = 0;
            alive = Spawner().AliveInWave();
        }
        while (ended == 0 && completed == wave) {
            KillEverybody();
            Pass(2);
        }
    }
    EXPECT_EQ(most, std::min(largest, 20));
    EXPECT_EQ(completed, waves - 1);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(SurvivalLevel, TheLockedExitSpeaksOnlyWhileNothingIsAnnounced) {
    ASSERT_TRUE(Begin("car_park"));
    ProtectHero();
    AttackerModule::instance->holdsFire = [] { return true; };
    UIWaveWidget& waves = *Find<UIWaveWidget>().front();
    const SceneObject& words = UIConnector::GetGameMenu()->flyingParent->Object();
    int spoken = 0, both = 0;  // ticks
    for (int tick = 0; tick < 90 * 12; ++tick) {
        SteerTowards(Errands::Exit());
        Game().Tick();
        const bool speaks = !words.Children().empty();
        spoken += speaks;
        both += speaks && waves.popup->ActiveInHierarchy() && waves.popupCanvasGroup->alpha > 0.1f;
    }
    EXPECT_GT(spoken, 0);
    EXPECT_EQ(both, 0);

    waves.StartRoutine(waves.ShowWaveStartRoutine(2));
    Pass(1);
    EXPECT_TRUE(words.Children().empty());
    waves.Hide();
    const auto speaks = [&] {
        SteerTowards(Errands::Exit());
        return !words.Children().empty();
    };
    EXPECT_TRUE(PassUntil(speaks, 6)) << "cut off, an announcement leaves it silent";
}

TEST_F(SurvivalLevel, EachNewLevelStopsTheFightAndOffersThreePerks) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    Pass(9);
    const int shield = Stats().EventPreDamage.Add(&Stats(), [](HitType, Component*, float& damage) {
        if (Gameplay::going) damage = 0;
    });
    const SurvivalModeConfig& config = SurvivalConfigsCollection::GetCurrentSurvivalConfig();
    for (int shops = 0; shops + 1 < config.GetMaxLevel(); ++shops) {
        // The experience that the hero gains by himself may have been enough already.
        if (Gameplay::going) Gather(config.GetExperienceForLevel(Mode().Level()));
        ASSERT_TRUE(PassUntil([] { return !Gameplay::going; }, 12)) << shops;
        const float health = Stats().Health();
        const int alive = Spawner().AliveInWave();
        Stats().GetHit(HitType::Melee, nullptr, 3, kForward);
        ASSERT_TRUE(PassUntil([] { return CardsCanBeTaken(); }, 12)) << shops;
        EXPECT_EQ(Cards().size(), 3u) << shops;
        EXPECT_EQ(Stats().Health(), health);
        EXPECT_EQ(Spawner().AliveInWave(), alive);
        TakeCard(0);
        WatchAdvert();
        UIProposalScreen::SlotPressed(1);  // a second press while the card flies does nothing
        ASSERT_TRUE(PassUntil([] { return !ShopIsOpen(); }, 5)) << shops;
    }
    int picks = 0;
    for (const auto& [perk, weight] : ItemsCatalogue().survivalPerks)
        picks += SurvivalPerkLevels::current->GetPerkLevel(perk->id) + 1;
    EXPECT_EQ(picks, config.GetMaxLevel() - 1);
    EXPECT_EQ(Mode().Level(), picks);

    ASSERT_TRUE(PassUntil([] { return Gameplay::going; }, 1));
    Stats().EventPreDamage.Remove(shield);
    const float health = Stats().Health();
    Stats().GetHit(HitType::Indirect, nullptr, 1, kZero);
    EXPECT_LT(Stats().Health(), health) << "he was safe only while he chose";
}

// The level goes on only after the player has chosen a perk.
TEST_F(SurvivalLevel, WhoTapsOnChoosesAPerkAllTheSame) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    Gather(SurvivalConfigsCollection::GetCurrentSurvivalConfig().GetExperienceForLevel(Mode().Level()));
    bool opened = false;
    for (int taps = 0; taps < 40 && !(opened && !ShopIsOpen()); ++taps) {
        Tap(CostButton(*UIProposalScreen::instance->slots[1]).Object());
        Pass(0.25f);
        opened |= ShopIsOpen();
    }
    EXPECT_TRUE(opened);
    EXPECT_FALSE(ShopIsOpen());
}

TEST_F(SurvivalLevel, ZombiesClimbOutOfTheirShaftsBeforeTheyRun) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    Ref<ZombieFSM> zombie;
    Spawner().EventEnemyAdded.Add(&Spawner(), [&](ZombieFSM* added) {
        if (!zombie) zombie = added;
    });
    ASSERT_TRUE(PassUntil([&] { return bool(zombie); }));
    zombie->GetHit(HitType::Indirect, nullptr, 100, kForward);
    const auto groans = std::ranges::count_if(Game().FindAll<AudioEmitter>(), [](const AudioEmitter* voice) {
        return voice->BeginsNow() && voice->MyPlace() == AudioPlace::Zombie_Death;
    });
    EXPECT_EQ(groans, 1) << "also who falls on his way up";

    zombie = nullptr;
    ASSERT_TRUE(PassUntil([&] { return bool(zombie); }));
    const SceneObject& hips = zombie->GetSkinHost()->RootBone().Object();
    const Vec3 shaft = zombie->Position();
    EXPECT_LT(hips.Position().y, 0);
    Pass(0.2f);
    EXPECT_LT(glm::distance(zombie->Position(), shaft), 0.1f);
    Pass(1);
    EXPECT_GT(hips.Position().y, 0.3f);
    EXPECT_GT(glm::distance(zombie->Position(), shaft), 0.5f);
}

// So many zombies fall that the game would be in slow motion all the time.
TEST_F(SurvivalLevel, TimeIsNotSlowedWhenSeveralFallTogether) {
    ASSERT_TRUE(Begin("car_park"));
    WeaponRangedAttackElement::EventMultiKill();
    Pass(0.1f);
    EXPECT_EQ(Time::Scale(), GameSpeed::kPlay);
}

TEST_F(SurvivalLevel, WhatZombiesDropMakesHimStrongerNotRicher) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    ASSERT_TRUE(PassUntil([] { return Spawner().AliveInWave() >= 4; }));
    KillEverybody();
    EXPECT_TRUE(PassUntil([] { return ShopIsOpen(); }, 12));
    EXPECT_EQ(CurrencyManager::instance->GetCurrency(RewardType::SurvivalExperience), 0);
}

TEST_F(SurvivalLevel, ALevelReachedWhileHeChoosesComesRightAfter) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    AttackerModule::instance->holdsFire = [] { return true; };
    Pass(9);
    Gather(4);
    ASSERT_TRUE(PassUntil([] { return !Gameplay::going; }, 12));
    Pass(0.5f);
    Gather(7);  // experience that was already flying to the hero
    for (int level = 1; level <= 2; ++level) {
        ASSERT_TRUE(PassUntil([] { return CardsCanBeTaken(); }, 12));
        TakeCard(0);
        ASSERT_TRUE(PassUntil([] { return !ShopIsOpen(); }, 5));
    }
    // The hero may even have reached a third level, as the perks that he took kill zombies by themselves.
    EXPECT_GE(Mode().Level(), 2);
}

// Also when the hero reaches the new level while the player chooses a perk, and a banner comes first.
TEST_F(SurvivalLevel, TheBarOfWhoGrowsStaysFull) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    AttackerModule::instance->holdsFire = [] { return true; };
    Pass(9);
    Gather(4);
    ASSERT_TRUE(PassUntil([] { return CardsCanBeTaken(); }, 12));
    Gather(7);
    Spawner().WaveCompleted();
    TakeCard(0);
    ASSERT_TRUE(PassUntil([] { return Gameplay::going; }, 5));
    EXPECT_EQ(Find<UIExperienceBar>().front()->fill->fillAmount, 1) << "while he reads";
    ASSERT_TRUE(PassUntil([] { return !Gameplay::going; }, 5));
    Gather(1);
    Pass(0.4f);
    EXPECT_EQ(Find<UIExperienceBar>().front()->fill->fillAmount, 1);
}

TEST_F(SurvivalLevel, WhoGrowsAsTheLastOneFallsChoosesNoPerk) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    Pass(9);
    Gather(4);
    ASSERT_TRUE(PassUntil([] { return !Gameplay::going; }, 12));
    Spawner().WavesEnded();
    EXPECT_TRUE(PassUntil([] { return Gameplay::going; }, 5));
    EXPECT_FALSE(ShopIsOpen());
}

// The hero's perks lack only their last level, which costs an advert. One card must be free all the same.
TEST_F(SurvivalLevel, NobodyIsKeptInTheShopForAnAdvert) {
    for (const bool thereAreAdverts : {true, false}) {
        ASSERT_TRUE(Begin("car_park"));
        LetGo();
        for (const auto& [perk, weight] : ItemsCatalogue().survivalPerks)
            for (int level = 0; level < 2; ++level)
                SurvivalPerkLevels::current->UpgradePerk(perk->id, "Free");
        if (!thereAreAdverts) Pellum::EventAdvertShown.Clear();
        Pass(9);
        Gather(4);
        ASSERT_TRUE(PassUntil([] { return CardsCanBeTaken(); }, 12));
        EXPECT_EQ(Cards().size(), 3u);
        EXPECT_EQ(std::ranges::count_if(Cards(), [](const auto* card) { return IsForAdvert(*card); }),
                  thereAreAdverts ? 2 : 0);
        Tap(CostButton(*Cards().front()).Object());
        EXPECT_TRUE(PassUntil([] { return !ShopIsOpen(); }, 5));
        End();
    }
}

TEST_F(SurvivalLevel, TheLastStepOfAPerkIsHisOnceTheAdvertIsOver) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    const auto& perks = ItemsCatalogue().survivalPerks;
    for (const auto& [perk, weight] : perks)
        for (int level = 0; level < 2; ++level) SurvivalPerkLevels::current->UpgradePerk(perk->id, "Free");
    const auto finished = [&] {
        int count = 0;
        for (const auto& [perk, weight] : perks)
            count += SurvivalPerkLevels::current->GetPerkLevel(perk->id) == SurvivalPerkLevels::kHighest;
        return count;
    };
    Pass(9);
    Gather(4);
    ASSERT_TRUE(PassUntil([] { return CardsCanBeTaken(); }, 12));
    TakeCard(Cards().size() - 1);
    Pass(1);
    EXPECT_EQ(finished(), 0);
    ASSERT_TRUE(WatchAdvert());
    EXPECT_TRUE(PassUntil([] { return !ShopIsOpen(); }, 5));
    EXPECT_EQ(finished(), 1);
}

TEST_F(SurvivalLevel, HisPerksFallWithHimAndComeBackWithHim) {
    ASSERT_TRUE(Begin("car_park"));
    LetGo();
    PlayerInventory::instance->AddPerk("perk_zombie");
    SurvivalPerkLevels::current->UpgradePerk("saw", "Free");
    Pass(1);
    const auto saws = [&] { return Game().ActiveScene().FindAll<survival::SawProjectile>(true).size(); };
    EXPECT_EQ(saws(), 2u);
    PlayerInventory::instance->SaveCheatDeathMark(true);
    Stats().GetHit(HitType::Indirect, nullptr, 1000, kForward);
    ASSERT_TRUE(PassUntil([] { return Stats().Dead(); }, 1));
    Pass(0.2f);
    EXPECT_EQ(saws(), 0u);
    ASSERT_TRUE(PassUntil([] { return !Stats().Dead(); }, 12)) << "no perk brought him back";
    Pass(0.5f);
    EXPECT_EQ(saws(), 2u);
    EXPECT_TRUE(Playing());
    Spawner().WavesEnded();
    Pass(0.1f);
    EXPECT_EQ(saws(), 0u) << "there is nobody left for them";
}

// --- cures

class InfectionLevel : public ZombieLevels {
protected:
    void PutHero(Vec3 place) { Character::instance->Body().Teleport(SetY(place, HeroPlace().y)); }
    bool TakeCure(size_t number) {
        PutHero(Game().ActiveScene().FindAll<CurePickup>().at(number)->Object().Position());
        return PassUntil([] { return CureOnCharacter::instance->HasCure(); }, 3);
    }
    static int Count(const std::string& name) {
        return static_cast<int>(std::ranges::count_if(EnemyCollection::AllEnemies(), [&](const auto& enemy) {
            return enemy && !enemy->Died() && enemy->Object().Name().starts_with(name);
        }));
    }
    void BeginInPeace(const std::string& level) {
        ASSERT_TRUE(Begin(level));
        LetGo();
        EnemyCollection::instance->KillAll();
    }
};

TEST_F(InfectionLevel, WhoIsCuredInTimeIsFreeAndTheOthersComeForTheHero) {
    BeginInPeace("clinic_ward");
    const std::vector<HostageGroup*> groups = Find<HostageGroup>();
    ASSERT_EQ(groups.size(), 3u);
    const std::vector<Ref<HostageAI>> saved = groups[0]->Hostages();
    ASSERT_TRUE(TakeCure(0));
    ASSERT_TRUE(PassUntil([&] { return groups[0]->IsInfected(); }, 10));
    int removed = 0;
    groups[0]->EventGroupRemoved.Add(groups[0], [&](HostageGroup&) { ++removed; });
    PutHero(groups[0]->Position() + kRight * 1.3f);
    Pass(0.2f);
    EXPECT_EQ(removed, 1);
    EXPECT_FALSE(CureOnCharacter::instance->HasCure());
    // The freed hostages run back to the lift in which the hero came.
    Pass(6);
    for (const Ref<HostageAI>& hostage : saved)
        EXPECT_LT(glm::distance(hostage->Position(), ElevatorStart::instance->Object().Position()), 3);

    AttackerModule::instance->holdsFire = [] { return true; };
    ProtectHero();
    ASSERT_TRUE(PassUntil([] { return Count("Turned") == 6; }, 40));
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
    EnemyCollection& turned = *EnemyCollection::instance;
    // One of them changes sides.
    turned.DestroyEnemyFsm(*turned.GetEnemies(HeroPlace(), 1000, false, true).front());
    turned.KillAll();
    Pass(1);
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    EXPECT_TRUE(Find<CurePickup>().empty()) << "nobody needs a cure any more";
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(InfectionLevel, WhoStandsByThemWithoutACureSeesThemTurn) {
    BeginInPeace("clinic_ward");
    ProtectHero();
    const HostageGroup& group = *Find<HostageGroup>().front();
    const HostageAI& hostage = *group.Hostages().front();
    for (int tick = 0; tick < 90 * 30 && group.Enabled(); ++tick) {
        PutHero(group.Position() + kRight * 1.2f);
        Game().Tick();
        ASSERT_FALSE(hostage.Freed()) << "after " << tick << " ticks";
    }
    EXPECT_FALSE(group.Enabled());
}

TEST_F(InfectionLevel, TheInfectedGoForTheIllUntilTheyHaveTurned) {
    ASSERT_TRUE(Begin("clinic_ward"));
    LetGo();
    AttackerModule::instance->holdsFire = [] { return true; };
    ProtectHero();
    const ZombieInfectionTargeting& eyes = *Find<ZombieInfectionTargeting>().front();
    Pass(5);
    ASSERT_TRUE(dynamic_cast<HostageAI*>(eyes.GetTarget()));
    EXPECT_NEAR(glm::distance(eyes.GetTarget()->Position(), eyes.Object().Position()), 1, 0.3f);
    ASSERT_TRUE(PassUntil([] { return Count("Turned") == 9; }, 40));
    Pass(0.1f);
    EXPECT_EQ(eyes.GetTarget(), PlayerTargetUnit::instance.Get());
}

TEST_F(InfectionLevel, WhoStrikesDropsTheCureAndWhoCarriesOneTakesNoSecond) {
    BeginInPeace("clinic_ward");
    const CurePickup& other = *Find<CurePickup>().back();
    ASSERT_TRUE(TakeCure(0));
    int messages = 0;
    CurePickup::EventCantPickupCure.Add(Character::instance.Get(), [&] { ++messages; });
    PutHero(other.Object().Position());
    Pass(1);
    EXPECT_EQ(messages, 1);

    SceneObject& zombie =
        Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {SetY(HeroPlace(), 0) + kRight * 2.0f});
    EnemyFSM* const added[] = {zombie.GetComponent<EnemyFSM>()};
    EnemyCollection::AddEnemies(added);
    EXPECT_TRUE(PassUntil([] { return !CureOnCharacter::instance->HasCure(); }, 3));
    EXPECT_TRUE(PassUntil([&] { return added[0]->Died(); }, 3));
    // Two cures lie where the hero stands, and he takes one of them.
    EXPECT_TRUE(PassUntil([] { return CureOnCharacter::instance->HasCure(); }, 6));
}

// The hero drops the cure at each shot. Between two arrows he must have time to take it again and to carry it
// some steps.
TEST_F(InfectionLevel, WithABowHeKeepsTheCureFromShotToShot) {
    KeyValueStore::Shared().Set("G_SelectedOutfit", std::string("outfit_trooper"));
    KeyValueStore::Shared().Set("G_Outfit_outfit_trooper", 1);
    BeginInPeace("clinic_ward");
    ASSERT_EQ(HeldWeapon::id, "weapon_bow");
    ProtectHero();
    const auto hasCure = [] { return CureOnCharacter::instance->HasCure(); };
    const SceneObject& cure = Find<CurePickup>().front()->Object();
    PutHero(cure.Position());
    ASSERT_TRUE(PassUntil(hasCure, 1));

    SceneObject& zombie =
        Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {SetY(HeroPlace(), 0) - kRight * 2.0f});
    EnemyFSM* const added[] = {zombie.GetComponent<EnemyFSM>()};
    added[0]->GetDamageable().SetHealth(1000);
    EnemyCollection::AddEnemies(added);
    for (int shot = 0; shot < 3; ++shot) {
        ASSERT_TRUE(PassUntil([&] { return !hasCure(); }, 3)) << shot;
        Pass(1.1f);  // until the cure has landed
        PutHero(cure.Position());
        ASSERT_TRUE(PassUntil(hasCure, 3)) << shot;
        Pass(0.5f);
        EXPECT_TRUE(hasCure()) << shot;
    }
}

TEST_F(InfectionLevel, WhileHeIsDeadNobodyTurns) {
    BeginInPeace("clinic_ward");
    PlayerInventory::instance->AddPerk("perk_zombie");
    const HostageGroup& group = *Find<HostageGroup>().front();
    ASSERT_TRUE(PassUntil([&] { return group.IsInfected(); }, 10));
    PlayerInventory::instance->SaveCheatDeathMark(true);
    Stats().GetHit(HitType::Indirect, nullptr, 1000, kForward);
    ASSERT_TRUE(PassUntil([] { return Stats().Dead(); }, 1));
    const Renderer& body = group.Hostages().front()->GetComponent<CharacterSkinHost>()->BodyRenderer();
    const auto sickness = [&] { return body.SharedMaterial()->GetColor(HostageGroup::AddColor).a; };
    const float before = sickness();
    ASSERT_TRUE(PassUntil([] { return !Stats().Dead(); }, 12)) << "no perk brought him back";
    EXPECT_TRUE(group.Enabled());
    EXPECT_NEAR(sickness(), before, 0.02f);
    // Now the hostages' time runs again.
    EXPECT_TRUE(PassUntil([&] { return !group.Enabled(); }, 20));
}

TEST_F(InfectionLevel, WhoComesBackHasTwoSecondsBeforeThoseAroundHimGoOn) {
    BeginInPeace("clinic_ward");
    EnemyFSM& zombie = *Instantiate(FindEnemyKind("enemy_zombie")->prefab, nullptr, {HeroPlace() + kForward})
                            .GetComponent<EnemyFSM>();
    EnemyFSM* const added[] = {&zombie};
    EnemyCollection::AddEnemies(added);
    Game().Tick(2);
    Stats().GetHit(HitType::Indirect, nullptr, 1000, kForward);
    Stats().Revive();
    const Vec3 pushed = zombie.Position();
    EXPECT_GT(glm::distance(pushed, HeroPlace()), 2);
    Pass(1.8f);
    EXPECT_LT(glm::distance(zombie.Position(), pushed), 0.1f);
    EXPECT_TRUE(PassUntil([&] { return glm::distance(zombie.Position(), HeroPlace()) < 1.5f; }, 5));
}

}  // namespace
}  // namespace game
