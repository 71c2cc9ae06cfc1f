#include <set>
#include <sstream>

#include "support/saved_game.h"

namespace game {
namespace {

// Collects the keys of all saved values that the state names in its Fields.
class ListedKeys {
public:
    template <typename T>
    void operator()(const std::string& name, T& value) {
        const std::string outer = place_;
        place_ += name;
        if constexpr (std::is_base_of_v<PrefsWrapperBase, T>) {
            keys.insert(value.Key);
            places.insert(place_ + " " + value.Key);
            if constexpr (requires { value.DeepSaveKey(); })
                keys.insert({value.DeepSaveKey(), value.EventDeepSaveKey()});
        } else if constexpr (requires { value.Fields(*this); }) {
            if (!place_.empty()) place_ += ".";
            value.Fields(*this);
        } else if constexpr (requires { value.begin(); } && !std::is_same_v<T, std::string>) {
            int index = 0;
            for (auto& element : value) (*this)("." + std::to_string(NumberOf(element, index++)), element);
        }
        place_ = outer;
    }
    std::set<std::string> keys;
    std::set<std::string> places;  // in a copy of the state, each with its key

private:
    // Copies know heroes, currencies and modes by their numbers.
    template <typename T>
    static int NumberOf(const T& element, int index) {
        if constexpr (requires { static_cast<int>(element.Type); }) return static_cast<int>(element.Type);
        if constexpr (requires { element.HeroType; }) return static_cast<int>(element.HeroType);
        return index;
    }

    std::string place_;
};

// Where the saved games of players have their values: the place in a copy of the state, and the key in the
// store. In most lists, one element stands for all.
constexpr const char* kPlacesOfEarlierGames = R"(
ShownInterstitialCount G_Purchases_shown_interstitial_count
AdaptiveDifficultyState:  AvgDeltaHealth kAvgDeltaHealth  Difficulty Difficulty_intPrefs
    LevelCycle kLevelCycle
BattlePassState:  FreeCollected.0 e_battlepass_free_reward_collected_0
    HeroUnlockedInThisEvent e_event_hero_unlocked_here  LastCellCollected e_battlepass_last_cell_collected
    LevelShown e_battlepass_level_shown  PremiumCollected.0 e_battlepass_paid_reward_collected_0
CharacterState:  Ammo G_Ammo  Armor G_Armor  Cheated G_Cheated  Health G_Health
    ImposterReviveUsed G_Imposter_Revived  ReviveUsed G_Revived  Runner kRunner
    ZombieReviveUsed G_Zombie_Revived
CoreLoopFlowState:  CurrentLevelIndex G_Current_Level  CurrentPackIndex G_Current_Pack
    Defeats G_Current_Pack_Defeats
CurrencyState:  Currencies.0.Count kCoins  Currencies.1.Count kTokens  Currencies.2.Count Hero
    Currencies.3.Count Stars  Currencies.5.Count Tags  Currencies.6.Count Gems  Currencies.7.Count Keys
    Currencies.8.Count Roulette  Currencies.9.Count SurvivalExperience
    Shards.1.Count kShards_outfit_agirl
EventFlowState:  CardTime e_card_timer  CompletePopupShown e_complete_popup_shown
    CurrentLevelIndex e_current_level_index  CurrentPackIndex e_current_pack_index
    CurrentRewardLevelIndex e_current_reward_level_index
    CurrentUnlockedLevelIndex e_current_unlocked_level_index  FirstLaunch e_first_launch
    NeedGiveReward e_need_give_reward  PlayerDeathCount e_player_death_count
    TowerIntroShown e_tower_intro_shown
EventsCalendarState:  CurrentEventIndex e_current_event_index
    CurrentEventTypeIndex e_current_event_type_index  FinishOnboardingShown e_finish_onboarding_shown
    ShowFinishOnboarding e_show_finish_onboarding  StartOnboardingShown e_start_onboarding_shown
    TimerStartDate e_calendar_timer_start_date
HeroManagerState:  HeroLevels.1.Count outfit_agirl_stars  SelectedHero G_SelectedOutfit
    UnlockedHeroes.-1.IsUnlocked G_Outfit_outfit_none  UnlockedHeroes.0.IsUnlocked G_Outfit_outfit_default
    UnlockedHeroes.1.IsUnlocked G_Outfit_outfit_agirl  UnlockedHeroes.2.IsUnlocked G_Outfit_outfit_shadow
    UnlockedHeroes.3.IsUnlocked G_Outfit_outfit_sleekhand
    UnlockedHeroes.4.IsUnlocked G_Outfit_outfit_trigoggle
    UnlockedHeroes.5.IsUnlocked G_Outfit_outfit_duskcape
    UnlockedHeroes.6.IsUnlocked G_Outfit_outfit_trooper
    UnlockedHeroes.7.IsUnlocked G_Outfit_outfit_imposter
    UnlockedHeroes.8.IsUnlocked G_Outfit_outfit_blaze  UnlockedHeroes.9.IsUnlocked G_Outfit_outfit_snowy
    UnlockedHeroes.10.IsUnlocked G_Outfit_outfit_crispy
    UnlockedHeroes.11.IsUnlocked G_Outfit_outfit_hacker
    UnlockedHeroes.12.IsUnlocked G_Outfit_outfit_blackgoo
    UnlockedHeroes.13.IsUnlocked G_Outfit_outfit_zombie
    UnlockedHeroes.14.IsUnlocked G_Outfit_outfit_yellowpip
    WeaponStored.1.Count G_WeaponUnlocked_outfit_agirl
HostagesState:  Amount G_Mode_HostagesAmount  Sexes G_HOSTAGE_SEXES
IceBaseEventState:  IsEventRunning icebase_running
    IsFinishOnboardingShown icebase_finish_onboarding_shown
    IsStartOnboardingShown icebase_start_onboarding_shown
    ShouldShowFinishOnboarding icebase_show_finish_onboarding
    StartedEventCount icebase_current_event_index  TimerStartDateString icebase_calendar_timer_start_date
IceBaseFlowState:  CardTimerStartDateTime icebase_card_timer_start_datetime
    ClaimedRewardCount icebase_claimed_reward_count
    LevelAutocompleteCount icebase_level_autocomplete_count  PassedLevelCount icebase_passed_level_count
    SameLevelStartCount icebase_same_level_start_count
LevelEventWrapperState:  LvlCompletedPath kCompletedLevel  LvlStartedPath kStartedLevel
LevelManagerState:  CurrentLevelFlowIndex G_level_flow_type
MissionFlowState:  CurrentLevelIndex m_current_level  CurrentMissionIndex m_current_mission
    CurrentPackIndex m_current_pack  FormerHero m_former_hero  IsAtMissions m_is_at_mission
    MissionProgress.0.Count m_packs_completed_Default  MissionProgress.1.Count m_packs_completed_Shop
    MissionProgress.2.Count m_packs_completed_Boss  MissionProgress.3.Count m_packs_completed_GemRush
    MissionProgress.4.Count m_packs_completed_Hostages  MissionProgress.5.Count m_packs_completed_Stealth
    MissionProgress.6.Count m_packs_completed_ShopStealth
    MissionProgress.7.Count m_packs_completed_Sniper  MissionProgress.8.Count m_packs_completed_MiniBoss
    MissionProgress.9.Count m_packs_completed_ZombieInfection
    MissionProgress.10.Count m_packs_completed_ZombieSurvival
    MissionProgress.11.Count m_packs_completed_EventTower
    MissionProgress.12.Count m_packs_completed_EventBoss
    MissionProgress.13.Count m_packs_completed_EventShop
    MissionProgress.14.Count m_packs_completed_MechHijack
    MissionProgress.15.Count m_packs_completed_Frozen
MissionsManagerState:  CurrentMissionIndex G_CurrentMissionIndex  IsMissionViewed G_IsMisssionsViewed
    MissionCompleted.0 G_MissionCompleted0  MissionDifficulty.0 G_MissionDificulty0
    MissionHeroes.0 G_MissionHeroType0  MissionTokens.0 G_MissionTokens0
    RefreshMissionsTime G_MissionsRefreshTime
PlayerInventoryItemsState:  CurrentWeapon G_Inv_SecondaryWeapon  Perks.0 G_Inv_Perk_0
    Upgrades.0 G_Inv_WeaponUpgrades_0
ProposalManagerState:  Level G_ProposalLvl  Number G_ProposalN  OnboardingShop G_Onboarding_shop
    ShopSeen G_Shop_seen
QuestsState:  CurrentQuests.0.IsCompleted G_Active_quest_is_completed_0
    CurrentQuests.0.Progress G_Active_quest_progress_0
    CurrentQuests.0.StartLevelProgress G_Active_quest_start_level_progress_0
    CurrentQuests.0.Type G_Active_quest_type_0  Date G_quest_timer_start_date
RewardGeneratorState:  AdChestRewardIndex G_AdChestID  HeroRewardTaken G_LastProbabilityID_Missions
    LastProbabilityIndex G_LastProbabilityID  PackWithHeroReward G_GotSkinLevel
    RouletteHeroRewardTaken G_LastProbabilityID_Roulette
SpecialOfferState:  EventBoosterPackBought e_booster_pack_bought
    EventBoosterPackCooldownStartDate e_booster_pack_cooldown_start_date
    EventBoosterPackGiven e_booster_pack_given  EventBoosterPackStartDate e_booster_pack_start_date
    EventShowUpgradePack e_show_upgrade_pack  EventStartedPackBought e_started_pack_bought
    EventStartedPackGiven e_started_pack_given  EventStartedPackStartDate e_event_started_pack_start_date
    LimitedHeroOfferBought G_Limited_hero_offer_bought
    LimitedHeroOfferCooldownStartDate G_Limited_hero_cooldown_start_date
    LimitedHeroOfferGiven G_Limited_hero_offer_given  LimitedHeroOfferStartDate G_Limited_hero_start_date
TutorialState:  AnimationFirstTime T_AnimationFirstTime  FirstLoad kFirstLoad
    IsViewedMissionsMenu T_IsViewedMissionsMenu  LastUnlockedSkinId T_LastUnlockedSkin
    OnboardingShop G_Onboarding_shop
)";

using ListedValues = SavedGameTest;

// A saved value that is declared, but missing in Fields, would silently be lost with a copy of the state.
TEST_F(ListedValues, EverySavedValueIsInTheListOfItsState) {
    GameState state;
    state.Init();
    ListedKeys listed;
    listed("", state);
    ASSERT_GT(listed.keys.size(), 200u);
    KeyValueStore& store = KeyValueStore::Shared();
    ASSERT_EQ(store.Count(), 0u);
    PrefsWrapperBase::OverrideAllPrefs();  // gives each of them a place in the store
    for (const std::string& key : listed.keys) EXPECT_TRUE(store.Has(key)) << key;
    EXPECT_EQ(store.Count(), listed.keys.size()) << "a value is declared, but missing in Fields";
}

// Whoever renames a member that Fields lists, a hero or a key, takes it from everybody's saved games.
TEST_F(ListedValues, EarlierGamesHaveThemInTheSamePlaces) {
    ListedKeys listed;
    listed("", State());
    std::istringstream earlier(kPlacesOfEarlierGames);
    std::string state;
    for (std::string word, key; earlier >> word;) {
        if (word.ends_with(':')) {
            state = word.substr(0, word.size() - 1) + ".";
            continue;
        }
        earlier >> key;
        EXPECT_TRUE(listed.places.contains(state + word + " " + key)) << state << word << " " << key;
    }
}

}  // namespace
}  // namespace game
