#pragma once
#include <functional>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/publisher/pellum_game_config.h"

namespace game {

struct PellumConfig {
    std::string appKey;
    std::string language = "en";  // "en", "de"...: a column of texts.csv
    bool interstitials = false;   // whether there are adverts besides the rewarded ones
    Event<> remoteConfigUpdated;  // Pellum::gameConfig holds new values
};

// An advert that is on the screen.
struct Advert {
    std::string place;
    bool rewarded;  // the player gets a reward for watching it to the end
};

// The publisher's services: remote configuration, texts in the player's language, analytics and adverts. This
// build has no connection to them; their data comes from files in the game's folder and in the player's:
//
//     config/game_config.json, config/<document>.json    the remote values
//     texts.csv                                          a row for each text, a column for each language
//
// The player's files override the game's; his texts are in texts/<language>.json: {"loc_hp": "HP", ...}. What
// the game reports goes to analytics.log in the player's folder, a line each.
class Pellum {
public:
    // Reads the configuration and delivers it. A file that cannot be read is reported by name and skipped.
    static void init();
    static inline PellumConfig config;  // to be set before init
    static inline PellumGameConfig gameConfig;
    static inline bool isInitialized = false;

    // --- texts
    static void SetLanguage(const std::string& language);
    static std::vector<std::string> MessageCodes();
    static bool hasLocalizedMessage(const std::string& code);
    static std::string getLocalizedString(const std::string& code);  // the code itself when it has no text

    // --- analytics: track("trackLevelStarted", 3)
    template <typename... Values>
    static void track(const char* operation, const Values&... values) {
        Report(operation, nlohmann::json::array({values...}));
    }

    // --- adverts
    // The listener that shows adverts lets the player watch or close each, and calls CloseAdvert. Without a
    // listener there are no adverts.
    static inline Event<const Advert&> EventAdvertShown;
    static void CloseAdvert(bool watched);

    static bool isRewardedAvailable(const std::string& place);
    // `onClosed` is called once, with whether the advert was watched; at once, with false, when there is no
    // advert.
    static void showRewarded(const std::string& place, std::function<void(bool)> onClosed);
    static bool isInterstitialAvailable(const std::string& place);
    // False, and no call of `onClosed`, when none is shown.
    static bool showInterstitial(const std::string& place, std::function<void()> onClosed);

private:
    static void Report(const char* operation, const nlohmann::json& values);
};

}  // namespace game
