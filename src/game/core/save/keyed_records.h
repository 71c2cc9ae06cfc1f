#pragma once
#include <algorithm>
#include <array>
#include <deque>
#include <string>
#include <utility>

#include "engine/core/fields.h"
#include "game/core/save/saved_value.h"
#include "game/core/types/game_mode_type.h"
#include "game/core/types/hero_id.h"
#include "game/core/types/reward_type.h"

namespace game {

// A list that never moves its records in memory, since PrefsWrapperBase keeps references to all saved values.
template <typename Record>
using RecordList = std::deque<Record>;

// A saved number for one hero, currency or game mode.
template <typename Id>
struct CountData {
    CountData() = default;
    CountData(Id type, std::string key) : Type(type), Count(std::move(key), 0) {}

    Id Type{};
    PrefsWrapperInt Count;

    FIELDS(Type, Count)
};
using WeaponStoredData = CountData<HeroType>;
using HeroLevelData = CountData<HeroType>;
using MissionProgressData = CountData<GameModeType>;
using CurrencyData = CountData<RewardType>;

struct ShardsData {
    ShardsData() = default;
    ShardsData(game::HeroType hero, std::string key) : HeroType(hero), Count(std::move(key), 0) {}

    game::HeroType HeroType{};
    PrefsWrapperInt Count;

    FIELDS(HeroType, Count)
};

struct UnlockedHeroData {
    UnlockedHeroData() = default;
    UnlockedHeroData(HeroType type, std::string key) : Type(type), IsUnlocked(std::move(key), false) {}

    HeroType Type{};
    PrefsWrapperBool IsUnlocked;

    FIELDS(Type, IsUnlocked)
};

// The first record of an identifier; null when there is none.
template <auto Id, typename List, typename Type>
auto* FindRecord(List& records, Type id) {
    const auto found = std::ranges::find(records, id, Id);
    return found == records.end() ? nullptr : &*found;
}

// Makes the list hold a record for each identifier, under the key that `keyOf` gives. Records that are there
// keep their values: a list read from a copy of the state comes without keys.
template <auto Id, auto Value, typename Record, typename Domain, typename KeyOf>
void CompleteRecords(RecordList<Record>& records, Domain&& domain, KeyOf keyOf) {
    for (const auto id : domain) {
        if (Record* record = FindRecord<Id>(records, id)) {
            (record->*Value).Key = keyOf(id);
        } else {
            records.emplace_back(id, keyOf(id));
        }
    }
}

// Saved values under the keys prefix + 0, prefix + 1...
template <typename Wrapper, size_t Count, typename T>
std::array<Wrapper, Count> Numbered(const std::string& prefix, const T& defaultValue) {
    return [&]<size_t... Index>(std::index_sequence<Index...>) {
        return std::array<Wrapper, Count>{Wrapper(prefix + std::to_string(Index), defaultValue)...};
    }(std::make_index_sequence<Count>());
}

}  // namespace game
