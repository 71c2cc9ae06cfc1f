#include "game/base/game_update_service.h"

#include <cstdio>
#include <utility>

#include "engine/core/log.h"
#include "engine/store/key_value_store.h"

namespace game {
namespace {
const std::string kGameVersion = "G_GameVersion";
const std::string kGameServicePrefix = "G_GameService_";
const std::string kNoVersion = "DataNotUpdated";

std::string Stored(const std::string& key) { return engine::KeyValueStore::Shared().Get(key, kNoVersion); }

std::string KeyOf(GameUpdateService::GameService service) {
    return kGameServicePrefix + std::to_string(static_cast<int>(service));
}

// The first two numbers; empty when there are fewer.
std::string MajorMinor(const std::string& version) {
    const size_t first = version.find('.');
    return first == std::string::npos ? "" : version.substr(0, version.find('.', first + 1));
}

// Whether no update lies between the two versions.
bool SameGame(const std::string& stored, const std::string& version) {
    if (stored == kNoVersion) return false;
    const std::string was = MajorMinor(stored), is = MajorMinor(version);
    if (!was.empty() && !is.empty()) return was == is;
    engine::Log::Error("Bad conducted game versions!");
    return stored == version;
}
}  // namespace

bool GameUpdateService::GameUpdated() {
    const auto isUpdated = [](int service) {
        return SameGame(Stored(KeyOf(static_cast<GameService>(service))), applicationVersion);
    };
    if (SameGame(Stored(kGameVersion), applicationVersion)) return true;
    for (int service = 0; service < static_cast<int>(GameService::LastGameService); ++service)
        if (!isUpdated(service)) return false;
    engine::KeyValueStore::Shared().Set(kGameVersion, applicationVersion);
    return true;
}

bool GameUpdateService::IsServiceNeedUpdate(GameService service) {
    return !GameUpdated() && !SameGame(Stored(KeyOf(service)), applicationVersion);
}

// A saved game that a newer version of the application wrote counts as up to date.
void GameUpdateService::TakeVersion(const std::string& version) {
    const auto number = [](const std::string& of) {
        std::pair<int, int> majorMinor;
        std::sscanf(of.c_str(), "%d.%d", &majorMinor.first, &majorMinor.second);
        return majorMinor;
    };
    const std::string& taken = number(version) < number(applicationVersion) ? version : applicationVersion;
    engine::KeyValueStore::Shared().Set(kGameVersion, taken);
    for (int service = 0; service < static_cast<int>(GameService::LastGameService); ++service)
        engine::KeyValueStore::Shared().Set(KeyOf(static_cast<GameService>(service)), taken);
}

void GameUpdateService::CommitUpdate(GameService service) {
    if (GameUpdated()) return;
    engine::KeyValueStore::Shared().Set(KeyOf(service), applicationVersion);
    GameUpdated();
}

}  // namespace game
