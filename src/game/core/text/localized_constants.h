#pragma once
#include "game/core/text/localized_string.h"

namespace game {

// The fixed texts of menus, HUD and messages. They may hold tags, such as <size=80%>, and {0} where a number
// or a name goes.
struct LocalizedConstants {
    static inline const LocalizedString Contract{"loc_contract", "CONTRACT"};
    static inline const LocalizedString DoubleKill{"loc_doublekill", "DOUBLE KILL!"};
    static inline const LocalizedString TripleKill{"loc_triplekill", "TRIPLE KILL!"};
    static inline const LocalizedString Rampage{"loc_rampage", "RAMPAGE!!!"};
    static inline const LocalizedString HeadShoot{"loc_headshoot", "HEADSHOOT!"};
    static inline const LocalizedString ComingSoon{"loc_comingsoon", "COMING SOON!"};
    static inline const LocalizedString NoInternet{"loc_nointernet", "NO INTERNET"};
    static inline const LocalizedString Of{"loc_of", "OF"};
    static inline const LocalizedString Lvl{"loc_lvl", "LVL"};
    static inline const LocalizedString Hp{"loc_hp", "HP"};
    static inline const LocalizedString GemRushText{"loc_gemrush_intro", "FIND THEM ALL!"};
    static inline const LocalizedString NotEnoughMoney{"loc_shop_nomoney", "NOT ENOUGH MONEY"};
    static inline const LocalizedString Full{"loc_event_cards_full", "FULL"};
    static inline const LocalizedString SpecialMissions{"loc_specialmissions", "SPECIAL\nMISSIONS"};
    static inline const LocalizedString MissionNotAvailable{"loc_missionnotavailable",
                                                            "MISSION NOT AVAILABLE"};
    static inline const LocalizedString MissionsOpensAtContract{"loc_missions_opens_at_contract",
                                                                "OPENS AT CONTRACT"};
    static inline const LocalizedString NoPowerError{"loc_no_power", "NO POWER"};
    static inline const LocalizedString HostagesError{"loc_find_the_hostages", "FIND THE HOSTAGES!"};
    static inline const LocalizedString HostagesRescued{"loc_hostages_rescued", "HOSTAGES RESCUED!"};
    static inline const LocalizedString SniperError{"loc_snipe_the_targets", "SNIPE THE TARGETS!"};
    static inline const LocalizedString SafeError{"loc_break_the_safe", "BREAK THE SAFE!"};
    static inline const LocalizedString MiniBossMessage{"loc_kill_mini_boss", "KILL MINI BOSS!"};
    static inline const LocalizedString LinkAccountTitle{"loc_link_account_title", "CHOOSE A SAVED GAME"};
    static inline const LocalizedString LinkAccountLocalHeading{"loc_link_account_local_heading", "LOCAL"};
    static inline const LocalizedString LinkAccountCloudHeading{"loc_link_account_cloud_heading", "CLOUD"};
    static inline const LocalizedString LinkAccountPlayed{"loc_link_account_played", "{0} AGO"};
    static inline const LocalizedString LinkAccountContracts{"loc_link_account_contracts", "CONTRACTS"};
    static inline const LocalizedString LinkAccountMissions{"loc_link_account_missions", "MISSIONS"};
    static inline const LocalizedString LinkAccountHeroes{"loc_link_account_heroes", "HEROES"};
    static inline const LocalizedString LinkAccountChoose{"loc_link_account_choose", "CHOOSE"};
    static inline const LocalizedString QuestUnlockHeroDescription{"loc_quest_unlock_hero_description",
                                                                   "COLLECT\n{0} STARS\nTO UNLOCK"};
    static inline const LocalizedString DailyQuests{"loc_daily_quests_button", "DAILY\nQUESTS"};
    static inline const LocalizedString Settings{"loc_settings", "SETTINGS"};
    static inline const LocalizedString PrivacyPolicy{"loc_privacypolicy", "PRIVACY POLICY"};
    static inline const LocalizedString GemRushMultiplyButtonX2{"loc_claimx2", "CLAIM x2"};
    static inline const LocalizedString GemRushMultiplyButtonX3{"loc_claimx3", "CLAIM x3"};
    static inline const LocalizedString Days{"loc_days", "{0}D"};
    static inline const LocalizedString ZombieMessage{"loc_kill_all_zombies", "KILL ALL ZOMBIES!"};
    static inline const LocalizedString ZombieInfectionMessage{"loc_save_people", "\nSAVE PEOPLE"};
    static inline const LocalizedString EventUnlockHeroDescription{"loc_event_unlock_hero_description",
                                                                   "COLLECT\n{0} PUZZLES\nTO UNLOCK"};
    static inline const LocalizedString ToEvent{"loc_to_event_button", "TO EVENT"};
    static inline const LocalizedString EventIsLocked{"loc_event_locked", "EVENT IS LOCKED"};
    static inline const LocalizedString Shop{"loc_mainmenu_shop", "SHOP"};
    static inline const LocalizedString Play{"loc_shop_play", "PLAY"};
    static inline const LocalizedString Exit{"loc_missionexit", "EXIT"};
    static inline const LocalizedString Event{"loc_event", "EVENT"};
    static inline const LocalizedString EventDisabled{"loc_event_disabled", "COMPLETE {0} CONTRACTS "};
    static inline const LocalizedString SpendGemsConfirmHeader{"loc_spend_gems", "SPEND GEMS?"};
    static inline const LocalizedString SpendGemsConfirmMessage{"loc_spend_gems_desc", "ARE YOU SURE?"};
    static inline const LocalizedString NotEnoughGems{"loc_shop_no_gems", "NOT ENOUGH GEMS"};
    static inline const LocalizedString OpensIn{"loc_opens_in", "OPENS IN {0}"};
    static inline const LocalizedString SurvivalWaves{"loc_waves", "WAVES\n{0}/{1}"};
    static inline const LocalizedString TowerPrefix{"loc_tower_prefix", "TOWER"};
    static inline const LocalizedString SurvivalWaveCompleted{"loc_wave_completed", "WAVE\nCOMPLETE!"};
    static inline const LocalizedString SurvivalNextWaveIn{
        "loc_next_wave_in", "WAVE <size=120%>{0}</size> <voffset=0.1em><size=70%>IN</voffset></size>"};
    static inline const LocalizedString SurvivalWaveComing{"loc_wave_coming", "THEY ARE COMING!"};
    static inline const LocalizedString ToBattlePass{"loc_to_battle_pass", "TO BATTLE PASS"};
    static inline const LocalizedString InfectionInventoryFull{"loc_inventory_full", "INVENTORY IS FULL"};
    static inline const LocalizedString InfectionGroupNotInfected{"loc_group_not_infected",
                                                                  "GROUP IS NOT INFECTED"};
    static inline const LocalizedString CompleteFrozenLevel{"loc_complete_frozen_level", "OPEN ALL LOCKS"};
    static inline const LocalizedString TimerDays{"loc_timer_days", "d"};
    static inline const LocalizedString TimerHours{"loc_timer_hours", "h"};
    static inline const LocalizedString TimerMinutes{"loc_timer_minutes", "m"};
    static inline const LocalizedString TimerSeconds{"loc_timer_seconds", "s"};
    static inline const LocalizedString LastChestFirstLine{"loc_lastchest_firstline",
                                                           "You've complete hero pass."};
    static inline const LocalizedString LastChestSecondLine{"loc_lastchest_secondline",
                                                            "You will get 1 CHEST"};
    static inline const LocalizedString LastChestThirdLine{"loc_lastchest_thirdline", "for every {0} Tags!"};
    static inline const LocalizedString HeroLockedInBattlePass{"loc_locked_bp_heroinfo",
                                                               "FINISH {0}\nBATTLE PASS\nTO UNLOCK"};
    static inline const LocalizedString FindMoreShards{"loc_find_more_shards",
                                                       "FIND MORE SHARDS IN THE EVENT!"};
    static inline const LocalizedString CollectMoreShards{"loc_collect_more_shards",
                                                          "COLLECT SHARDS IN {0} EVENT"};
    static inline const LocalizedString SignInWithGoogle{"loc_sign_in_with_google", "SIGN IN WITH GOOGLE"};
    static inline const LocalizedString SignOutOfGoogle{"loc_sign_out_of_google", "SIGN OUT OF GOOGLE"};
    static inline const LocalizedString SignInWithGameCenter{"loc_sign_in_with_game_center",
                                                             "SIGN IN WITH GAME CENTER"};
    static inline const LocalizedString SignOutOfGameCenter{"loc_sign_out_of_game_center",
                                                            "SIGN OUT OF GAME CENTER"};
    static inline const LocalizedString YourId{"loc_your_id", "your id: {0}"};
    static inline const LocalizedString CloudInfo{"loc_cloud_info",
                                                  "don't lose your progress,\ncreate a cloud-save!"};
    static inline const LocalizedString LastChestLineComplete{
        "loc_lastchest_completed",
        "YOU'VE COMPLETED THE BATTLE PASS!\nGET A <color=#FFC61A><size=64>CHEST</color></size> EVERY {0} "
        "TICKETS"};
    static inline const LocalizedString LastChestLineIncomplete{
        "loc_lastchest_incomplete",
        "ONCE YOU'VE COMPLETED THE BATTLE PASS\nYOU'LL GET A <color=#FFC61A><size=64>CHEST</color></size> "
        "EVERY {0} TICKETS"};
    static inline const LocalizedString MechCaptured{"loc_icebase_mech_captured", "MECH CAPTURED"};
    static inline const LocalizedString IceBaseLevelHeader{
        "loc_icebase_level_header", "<size=80%><voffset=0.06em>MISSION</voffset></size> {0}/{1}"};
    static inline const LocalizedString ExitOpened{"loc_exit_opened", "THE EXIT IS OPEN!"};
    static inline const LocalizedString DestroyGenerator{"loc_destroy_generator", "DESTROY THE GENERATOR!"};
    static inline const LocalizedString MechHijackIntro{"loc_icebase_mech_hijack_intro", "CAPTURE HIM!"};
};

}  // namespace game
