#include "game/core/save/user_metadata.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/data/record.h"
#include "game/base/game_update_service.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {
namespace {
// So many starts of the program are remembered. If another computer's game was last played before them, the
// player is asked which game he wants, even if this one has all its progress.
constexpr size_t kRememberedStarts = 300;
}  // namespace

// A game that has the last step of another has all steps before that one, too, even those that were forgotten
// since.
bool UserMetadata::GrewOutOf(const UserMetadata& other) const {
    const auto knows = [&](const auto& step) {
        const auto mine = Steps.find(step.first);
        return mine != Steps.end() && mine->second >= step.second;
    };
    const auto last = other.Steps.find(other.LastDeviceID);
    if (last != other.Steps.end()) return knows(*last);
    return !other.Steps.empty() && std::ranges::all_of(other.Steps, knows);
}

void UserMetadata::TakeStep(const std::string& start) {
    LastDeviceID = start;
    ++Steps[start];
    // Starts are named by their time, so the first in the map is the oldest.
    while (Steps.size() > kRememberedStarts) {
        const auto oldest = Steps.begin();
        Steps.erase(oldest->first == LastDeviceID ? std::next(oldest) : oldest);
    }
}

void UserMetadata::TakeStepsOf(const UserMetadata& other) {
    for (const auto& [start, steps] : other.Steps) Steps[start] = std::max(Steps[start], steps);
}

void UserMetadata::Refresh() {
    ContractIndex = CoreLoopFlowState::instance->CurrentPackIndex.Value();
    LevelIndex = CoreLoopFlowState::instance->CurrentLevelIndex.Value();
    Gems =
        FindRecord<&CurrencyData::Type>(CurrencyState::instance->Currencies, RewardType::Gems)->Count.Value();
    HeroCount = 1 + static_cast<int>(std::ranges::count_if(
                        HeroManagerState::instance->UnlockedHeroes,
                        [](const UnlockedHeroData& hero) { return hero.IsUnlocked.Value(); }));
}

UserMetadata UserMetadata::CreateLocal() {
    UserMetadata metadata;
    metadata.Refresh();
    metadata.PellumVersion = GameUpdateService::applicationVersion;
    metadata.SaveLocal();
    return metadata;
}

std::optional<UserMetadata> UserMetadata::LoadLocal() {
    const std::string text = KeyValueStore::Shared().Get(kKey, std::string());
    if (text.empty()) return CreateLocal();
    UserMetadata metadata;
    if (!Guarded([&] { ReadRecord(text, kKey, metadata); },
                 [] { return "The summary of the saved state cannot be read"; }))
        return std::nullopt;
    metadata.Refresh();
    return metadata;
}

void UserMetadata::SaveLocal() const {
    KeyValueStore::Shared().Set(kKey, WriteRecord(*this));
    KeyValueStore::Shared().Flush();
}

}  // namespace game
