#include "game/core/save/user_metadata.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/data/record.h"
#include "game/base/game_update_service.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {
namespace {
constexpr const char* kKey = "user_metadata";
}

bool UserMetadata::GrewOutOf(const UserMetadata& other) const {
    return std::ranges::all_of(other.Steps, [&](const auto& step) {
        const auto mine = Steps.find(step.first);
        return mine != Steps.end() && mine->second >= step.second;
    });
}

void UserMetadata::TakeStepsOf(const UserMetadata& other) {
    for (const auto& [computer, steps] : other.Steps) Steps[computer] = std::max(Steps[computer], steps);
}

void UserMetadata::Refresh() {
    ContractIndex = CoreLoopFlowState::instance->CurrentPackIndex.Value();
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
