#include "game/events/missions/mission_loader.h"

#include "engine/store/key_value_store.h"
#include "game/base/log.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/road/progression/missions_pack.h"

namespace game {
namespace {

constexpr int kEmpty = -1;

MissionsManagerState& SavedMissions() { return *MissionsManagerState::instance; }
void Flush() { KeyValueStore::Shared().Flush(); }

std::optional<size_t> FindSlot(const MissionData& data) {
    for (size_t slot = 0; slot < MissionLoader::kSlots; ++slot)
        if (MissionLoader::LoadMission(slot) == data) return slot;
    DLog::Error("There is no mission saved for current mission");
    return std::nullopt;
}

}  // namespace

// --- what follows from hero and difficulty

int MissionLoader::MinHeroLevel(MissionDifficulty difficulty) {
    switch (difficulty) {
        case MissionDifficulty::Easy:
            return 0;
        case MissionDifficulty::Medium:
            return 5;
        case MissionDifficulty::Hard:
            return 10;
    }
    throw OutOfRangeError("difficulty");
}

bool MissionLoader::IsAvailableMission(HeroType hero, int minLevel) {
    const HeroManager* heroes = HeroManager::instance.Get();
    return heroes && heroes->IsUnlocked(hero) && heroes->GetLevel(hero) >= minLevel;
}

void MissionLoader::CompleteMissionData(MissionData& data) {
    data.MinHeroLevel = MinHeroLevel(data.Difficulty);
    data.IsAvailable = IsAvailableMission(data.TargetHero, data.MinHeroLevel);
    data.MissionType = MissionsPack::Shared().GetMissionTypeFromHeroType(data.TargetHero);
}

// --- slots

std::optional<MissionData> MissionLoader::LoadMission(size_t slot) {
    const int saved = SavedMissions().MissionDifficulty[slot].Value();
    MissionData data;
    data.Difficulty = static_cast<MissionDifficulty>(saved);
    const bool isKnown = data.Difficulty == MissionDifficulty::Easy ||
                         data.Difficulty == MissionDifficulty::Medium ||
                         data.Difficulty == MissionDifficulty::Hard;
    if (saved == kEmpty || !isKnown) return std::nullopt;
    if (const auto hero = HeroTypeExtensions::FromId(SavedMissions().MissionHeroes[slot].Value())) {
        data.TargetHero = *hero;
    } else {
        DLog::Error("Can't load mission - can't find hero");
    }
    data.BonusTokens = SavedMissions().MissionTokens[slot].Value();
    data.IsCompleted = SavedMissions().MissionCompleted[slot].Value();
    CompleteMissionData(data);
    return data;
}

MissionLoader::MissionSlots MissionLoader::LoadFromPrefs() {
    MissionSlots missions;
    for (size_t slot = 0; slot < kSlots; ++slot) missions[slot] = LoadMission(slot);
    return missions;
}

void MissionLoader::SaveMission(size_t slot, const MissionData& data) {
    SavedMissions().MissionHeroes[slot].SetValue(HeroTypeExtensions::GetId(data.TargetHero));
    SavedMissions().MissionDifficulty[slot].SetValue(static_cast<int>(data.Difficulty));
    SavedMissions().MissionTokens[slot].SetValue(data.BonusTokens);
    SavedMissions().MissionCompleted[slot].SetValue(data.IsCompleted);
}

void MissionLoader::SaveToPrefs(const MissionSlots& missions) {
    for (size_t slot = 0; slot < kSlots; ++slot)
        if (missions[slot]) SaveMission(slot, *missions[slot]);
    Flush();
}

void MissionLoader::SaveMissionWithoutTokens(const MissionData& data) {
    const std::optional<size_t> slot = FindSlot(data);
    if (!slot) return;
    SavedMissions().MissionTokens[*slot].SetValue(0);
}

void MissionLoader::ClearCompleted() {
    for (size_t slot = 0; slot < kSlots; ++slot)
        if (SavedMissions().MissionCompleted[slot].Value())
            SavedMissions().MissionDifficulty[slot].SetValue(kEmpty);
    Flush();
}

// --- the current mission

std::optional<MissionData> MissionLoader::GetCurrentMissionData() {
    const int slot = SavedMissions().CurrentMissionIndex.Value();
    if (slot < 0 || slot >= static_cast<int>(kSlots)) return std::nullopt;
    return LoadMission(static_cast<size_t>(slot));
}

void MissionLoader::SaveAsCurrentMission(const MissionData& data) {
    const std::optional<size_t> slot = FindSlot(data);
    if (!slot) return;
    SavedMissions().CurrentMissionIndex.SetValue(static_cast<int>(*slot));
    Flush();
}

void MissionLoader::SaveCurrentMissionAsCompleted() {
    const int slot = SavedMissions().CurrentMissionIndex.Value();
    if (slot < 0 || slot >= static_cast<int>(kSlots)) return;
    SavedMissions().MissionCompleted[static_cast<size_t>(slot)].SetValue(true);
    Flush();
}

}  // namespace game
