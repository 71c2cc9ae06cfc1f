#pragma once
#include "engine/core/fields.h"
#include "game/base/singletons.h"
#include "game/core/save/keyed_records.h"

namespace game {

// The wallet.
struct CurrencyState : Singleton<CurrencyState> {
    RecordList<CurrencyData> Currencies;  // every reward type but Shards
    RecordList<ShardsData> Shards;        // of every hero

    void Init() {
        InitCurrencies(Currencies);
        InitShards(Shards);
    }
    static void InitCurrencies(RecordList<CurrencyData>& currencies);
    static void InitShards(RecordList<ShardsData>& shards);

    FIELDS(Currencies, Shards)
};

// What the game remembers of drawing prizes.
struct RewardGeneratorState : Singleton<RewardGeneratorState> {
    PrefsWrapperBool HeroRewardTaken{"G_LastProbabilityID_Missions", false};
    PrefsWrapperBool RouletteHeroRewardTaken{"G_LastProbabilityID_Roulette", false};
    PrefsWrapperInt PackWithHeroReward{"G_GotSkinLevel", 0};
    PrefsWrapperInt LastProbabilityIndex{"G_LastProbabilityID", 0};
    PrefsWrapperInt AdChestRewardIndex{"G_AdChestID", 0};
    // How far the game has come in the two orders in which heroes are given and shown. HeroCyclicCollection
    // writes these keys.
    PrefsWrapperInt HeroesGiven{"G_HeroShowedGive", 0};
    PrefsWrapperInt HeroesShown{"G_HeroShowedShow", 0};
    // The rewards of the missions on offer; empty until they are drawn.
    PrefsWrapperString MissionRewards{"G_MissionsReward", ""};
    std::array<PrefsWrapperString, 3> MissionRewardHeroes =
        Numbered<PrefsWrapperString, 3>("G_MissionsReward_HeroType_", "outfit_none");

    FIELDS(HeroRewardTaken, RouletteHeroRewardTaken, PackWithHeroReward, LastProbabilityIndex,
           AdChestRewardIndex, HeroesGiven, HeroesShown, MissionRewards, MissionRewardHeroes)
};

// The shop inside the levels.
struct ProposalManagerState : Singleton<ProposalManagerState> {
    PrefsWrapperBool OnboardingShop{"G_Onboarding_shop", true};  // shared with TutorialState
    PrefsWrapperBool ShopSeen{"G_Shop_seen", false};             // a level's shop was closed before
    PrefsWrapperDeepSaveInt Level{"G_ProposalLvl", -1};
    PrefsWrapperDeepSaveInt Number{"G_ProposalN", 0};

    FIELDS(OnboardingShop, ShopSeen, Level, Number)
};

// The game's timed offers. Start dates are texts of LocalTimer; empty ones have not started.
struct SpecialOfferState : Singleton<SpecialOfferState> {
    PrefsWrapperString LimitedHeroOfferStartDate{"G_Limited_hero_start_date", ""};
    PrefsWrapperString LimitedHeroOfferCooldownStartDate{"G_Limited_hero_cooldown_start_date", ""};
    PrefsWrapperBool LimitedHeroOfferGiven{"G_Limited_hero_offer_given", false};
    PrefsWrapperBool LimitedHeroOfferBought{"G_Limited_hero_offer_bought", false};
    PrefsWrapperString EventStartedPackStartDate{"e_event_started_pack_start_date", ""};
    PrefsWrapperBool EventStartedPackGiven{"e_started_pack_given", false};
    PrefsWrapperBool EventStartedPackBought{"e_started_pack_bought", false};
    PrefsWrapperString EventBoosterPackStartDate{"e_booster_pack_start_date", ""};
    PrefsWrapperString EventBoosterPackCooldownStartDate{"e_booster_pack_cooldown_start_date", ""};
    PrefsWrapperBool EventBoosterPackGiven{"e_booster_pack_given", false};
    PrefsWrapperBool EventBoosterPackBought{"e_booster_pack_bought", false};
    PrefsWrapperBool EventShowUpgradePack{"e_show_upgrade_pack", false};
    // When the waits for the shop's free gems, and for its chests of the tower event, began.
    PrefsWrapperString FreeGemsStartDate{"G_FreeGems_timer", ""};
    PrefsWrapperString SmallEventChestStartDate{"G_SmallEventChest_timer", ""};
    PrefsWrapperString BigEventChestStartDate{"G_BigEventChest_timer", ""};

    void ResetState();  // resets the tower event's offers for its next cycle

    FIELDS(LimitedHeroOfferStartDate, LimitedHeroOfferCooldownStartDate, LimitedHeroOfferGiven,
           LimitedHeroOfferBought, EventStartedPackStartDate, EventStartedPackGiven, EventStartedPackBought,
           EventBoosterPackStartDate, EventBoosterPackCooldownStartDate, EventBoosterPackGiven,
           EventBoosterPackBought, EventShowUpgradePack, FreeGemsStartDate, SmallEventChestStartDate,
           BigEventChestStartDate)
};

// One slot of the daily quests.
struct QuestData {
    explicit QuestData(int slot)
        : Type("G_Active_quest_type_" + std::to_string(slot), ""),
          Progress("G_Active_quest_progress_" + std::to_string(slot), 0),
          StartLevelProgress("G_Active_quest_start_level_progress_" + std::to_string(slot), 0),
          IsCompleted("G_Active_quest_is_completed_" + std::to_string(slot), false) {}

    PrefsWrapperString Type;  // empty: no quest
    PrefsWrapperInt Progress;
    PrefsWrapperInt StartLevelProgress;  // what Progress was when the running level began
    PrefsWrapperBool IsCompleted;

    FIELDS(Type, Progress, StartLevelProgress, IsCompleted)
};

struct QuestsState : Singleton<QuestsState> {
    PrefsWrapperString Date{"G_quest_timer_start_date", ""};
    std::array<QuestData, 3> CurrentQuests{QuestData(0), QuestData(1), QuestData(2)};  // easy, medium, hard

    FIELDS(Date, CurrentQuests)
};

}  // namespace game
