#include "game/core/publisher/pellum.h"

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/data/files.h"
#include "engine/data/record.h"
#include "engine/time/trusted_clock.h"
#include "game/base/run_value.h"
#include "game/core/publisher/delivered_numbers.h"
#include "game/core/publisher/text_table.h"

namespace game {
namespace {
namespace fs = std::filesystem;

// Bytes; a longer log is renamed, and replaces the one renamed before.
constexpr uintmax_t kLongestLog = 4 << 20;

std::map<std::string, std::string> messages;
std::ofstream analytics;

struct RunningAdvert {
    Advert advert;
    std::function<void(bool)> onClosed;
};
RunValue<std::optional<RunningAdvert>> runningAdvert;

// Calls `use` with the text of the file. Errors go to the log; returns false after one, or without a file.
template <typename Use>
bool UseFile(const fs::path& file, Use use) {
    std::error_code closed;  // a folder that cannot be entered
    const bool there = fs::exists(file, closed);
    if (closed) Log::Error("Cannot read " + file.string() + ": " + closed.message());
    if (!there) return false;
    return Guarded([&] { use(ReadFile(file)); }, [&] { return "reading " + file.string(); });
}

// Takes over one value. If it is wrong, the value before stays, and the file's other values still count.
void ReadValue(const nlohmann::json& value, const std::string& file) {
    const auto read = [&] {
        PellumGameConfig values = Pellum::gameConfig;
        ExpectNoneBelowZero({value, file});
        ReadJson(JsonNode{value, file}, values);
        Pellum::gameConfig = values;
    };
    Guarded(read, [] { return "The value before stays"; });
}

// Takes over the values of one folder; true when there were any.
bool ReadConfig(const fs::path& folder) {
    bool changed = UseFile(folder / "game_config.json", [&](const std::string& text) {
        const std::string name = (folder / "game_config.json").string();
        const nlohmann::json json = ParseJson(text, name);
        if (!json.is_object()) JsonNode{json, name}.Expected("an object");
        for (const auto& [member, value] : json.items())
            ReadValue(nlohmann::json::object({{member, value}}), name);
    });
    Pellum::gameConfig.Documents([&](const std::string& name, std::string& document) {
        const fs::path file = folder / (name + ".json");
        changed |= UseFile(file, [&](const std::string& text) {
            ParseJson(text, file.string());
            document = text;
        });
    });
    return changed;
}

// The player's own words for some texts.
void ReadMessages(const fs::path& file) {
    UseFile(file, [&](const std::string& text) {
        for (auto& [code, message] : ReadRecord<std::map<std::string, std::string>>(text, file.string()))
            messages[code] = message;
    });
}

void OpenAnalytics() {
    analytics.close();
    if (PlayerFolder().empty()) return;
    const fs::path file = PlayerFolder() / "analytics.log";
    std::error_code none;
    fs::create_directories(PlayerFolder(), none);
    if (fs::file_size(file, none) > kLongestLog && !none) fs::rename(file, file.string() + ".old", none);
    analytics.open(file, std::ios::app);
}

void ShowAdvert(Advert advert, std::function<void(bool)> onClosed) {
    *runningAdvert = RunningAdvert{advert, std::move(onClosed)};
    Pellum::EventAdvertShown(advert);
}
}  // namespace

void Pellum::init() {
    gameConfig = {};
    OpenAnalytics();
    SetLanguage(config.language);
    ReadConfig(ContentFile("config"));
    isInitialized = true;
    config.remoteConfigUpdated();
    // The player's values are a delivery of their own, so that the game's value stays where the player's
    // cannot be used.
    if (!PlayerFolder().empty() && ReadConfig(PlayerFolder() / "config")) config.remoteConfigUpdated();
}

void Pellum::SetLanguage(const std::string& language) {
    config.language = language;
    messages.clear();
    const fs::path table = ContentFile("texts.csv");
    UseFile(table,
            [&](const std::string& text) { messages = ReadTextTable(text, table.string(), language); });
    if (!PlayerFolder().empty()) ReadMessages(PlayerFolder() / "texts" / (language + ".json"));
}

std::vector<std::string> Pellum::MessageCodes() {
    std::vector<std::string> codes;
    for (const auto& [code, message] : messages) codes.push_back(code);
    return codes;
}
bool Pellum::hasLocalizedMessage(const std::string& code) { return messages.contains(code); }
std::string Pellum::getLocalizedString(const std::string& code) {
    const auto found = messages.find(code);
    return found == messages.end() ? code : found->second;
}

void Pellum::Report(const char* operation, const nlohmann::json& values) {
    if (!analytics.is_open()) return;
    const nlohmann::ordered_json line = {
        {"time", TrustedClock::Now().time_since_epoch().count()}, {"what", operation}, {"values", values}};
    analytics << line.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) << std::endl;
}

void Pellum::CloseAdvert(bool watched) {
    if (!*runningAdvert) return;
    const RunningAdvert closed = std::move(**runningAdvert);
    runningAdvert->reset();
    if (closed.onClosed) closed.onClosed(watched);
}

bool Pellum::isRewardedAvailable(const std::string&) { return !*runningAdvert && !EventAdvertShown.Empty(); }

void Pellum::showRewarded(const std::string& place, std::function<void(bool)> onClosed) {
    if (isRewardedAvailable(place)) {
        ShowAdvert({place, true}, std::move(onClosed));
    } else if (onClosed) {
        onClosed(false);
    }
}

bool Pellum::isInterstitialAvailable(const std::string& place) {
    return config.interstitials && isRewardedAvailable(place);
}

bool Pellum::showInterstitial(const std::string& place, std::function<void()> onClosed) {
    if (!isInterstitialAvailable(place)) return false;
    ShowAdvert({place, false}, [onClosed = std::move(onClosed)](bool) {
        if (onClosed) onClosed();
    });
    return true;
}

}  // namespace game
