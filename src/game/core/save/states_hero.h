#pragma once
#include "engine/core/fields.h"
#include "game/base/singletons.h"
#include "game/core/save/keyed_records.h"

namespace game {

struct HeroManagerState : Singleton<HeroManagerState> {
    PrefsWrapperString SelectedHero{"G_SelectedOutfit", "outfit_default"};
    RecordList<UnlockedHeroData> UnlockedHeroes;
    RecordList<WeaponStoredData> WeaponStored;
    RecordList<HeroLevelData> HeroLevels;  // stars

    void Init();  // completes the lists
    // True for a hero without a record.
    bool IsUnlocked(HeroType hero) const;
    // The heroes that the game gives by itself, once the player has won enough missions.
    static inline std::vector<HeroType> GivenForMissions;

    FIELDS(SelectedHero, UnlockedHeroes, WeaponStored, HeroLevels)
};

// What the hero carries from level to level of a run.
struct CharacterState : Singleton<CharacterState> {
    PrefsWrapperCharacterStat Armor{"G_Armor", 0};
    PrefsWrapperCharacterStat Health{"G_Health", 0};
    // The hero's full health when Health was saved, as heroes differ in it; 0: not known.
    PrefsWrapperCharacterStat HealthMax{"G_Health_Max", 0};
    PrefsWrapperDeepSaveBool Cheated{"G_Cheated", false};  // the run's first deadly hit was reduced
    PrefsWrapperDeepSaveInt Ammo{"G_Ammo", 0};
    PrefsWrapperDeepSaveBool ReviveUsed{"G_Revived", false};
    PrefsWrapperDeepSaveBool ImposterReviveUsed{"G_Imposter_Revived", false};
    PrefsWrapperDeepSaveBool ZombieReviveUsed{"G_Zombie_Revived", false};
    // The player is at the death screen, or left the game there. Always false in a live event.
    PrefsWrapperBool Runner{"kRunner", false};

    void SetHealth(float health, float max) {
        Health.SetValue(health);
        HealthMax.SetValue(max);
    }

    FIELDS(Armor, Health, HealthMax, Cheated, Ammo, ReviveUsed, ImposterReviveUsed, ZombieReviveUsed, Runner)
};

// The items of the run, by id; an empty text is an empty slot.
struct PlayerInventoryItemsState : Singleton<PlayerInventoryItemsState> {
    static constexpr int kPerks = 10;
    static constexpr int kWeaponUpgrades = 2;

    PrefsWrapperDeepSaveString CurrentWeapon{"G_Inv_SecondaryWeapon", ""};
    std::array<PrefsWrapperDeepSaveString, kPerks> Perks =
        Numbered<PrefsWrapperDeepSaveString, kPerks>("G_Inv_Perk_", "");
    std::array<PrefsWrapperDeepSaveString, kWeaponUpgrades> Upgrades =
        Numbered<PrefsWrapperDeepSaveString, kWeaponUpgrades>("G_Inv_WeaponUpgrades_", "");

    FIELDS(CurrentWeapon, Perks, Upgrades)
};

// Hostages on their way to the next level.
struct HostagesState : Singleton<HostagesState> {
    PrefsWrapperDeepSaveInt Amount{"G_Mode_HostagesAmount", 0};
    PrefsWrapperDeepSaveString Sexes{"G_HOSTAGE_SEXES", ""};

    FIELDS(Amount, Sexes)
};

struct AdaptiveDifficultyState : Singleton<AdaptiveDifficultyState> {
    PrefsWrapperInt Difficulty{"Difficulty_intPrefs", 0};
    PrefsWrapperFloat AvgDeltaHealth{"kAvgDeltaHealth", 0};
    PrefsWrapperInt LevelCycle{"kLevelCycle", 0};

    FIELDS(Difficulty, AvgDeltaHealth, LevelCycle)
};

}  // namespace game
