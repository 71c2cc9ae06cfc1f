#pragma once
#include <functional>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "game/core/publisher/pellum.h"

namespace game {

// Where a tracked item came from.
enum class ZubSourceType { Free = 1, Ads = 2, SoftCurrency = 3, HardCurrency = 4 };

// The functions through which the game uses its publisher's services; Pellum does the work.
class ZubWrapper {
public:
    using CustomData = std::map<std::string, std::string>;

    // --- adverts
    static void ShowBanner() { Pellum::track("showBanner"); }
    // `onCloseCallback` runs when the advert is closed; at once when there is none.
    static void ShowInterstitial(const std::string& place, std::function<void()> onCloseCallback);
    static bool IsInterstitialAvailable(const std::string& place) {
        return Pellum::isInterstitialAvailable(place);
    }
    // The callback is told whether the reward is earned.
    static void ShowRewarded(const std::string& place, std::function<void(bool)> onCloseCallback) {
        Pellum::showRewarded(place, std::move(onCloseCallback));
    }
    static bool IsRewardedAvailable(const std::string& place) { return Pellum::isRewardedAvailable(place); }
    static void TrackRewardOffer(const std::string& place) { Pellum::track("trackRewardedOffer", place, ""); }

    // --- ratings and consent; this build has no app store to rate it in
    static bool ShowRateApp() { return Ask("showRateAppPopup"); }
    static bool ShowCustomRateApp() { return Ask("showCustomRateAppPopup"); }
    static bool IsGdprApplicable() {
        return Pellum::gameConfig.data_protection_applies == 1 && !Pellum::gameConfig.privacy_policy.empty();
    }
    static void RevokeGdprConsent() { Pellum::track("revokeGdprConsent"); }

    // --- events: up to two numbers and two texts, in any order; they are reported numbers first
    template <typename... Values>
    static void TrackEvent(const std::string& eventName, const Values&... values) {
        nlohmann::json numbers = nlohmann::json::array(), texts = nlohmann::json::array();
        ((std::is_arithmetic_v<Values> ? numbers : texts).push_back(values), ...);
        numbers.insert(numbers.end(), texts.begin(), texts.end());
        Pellum::track("trackEvent", eventName, numbers);
    }
    static void TrackEvent(const std::string& eventName, const CustomData& parameters) {
    }  // Pellum takes no such events
    static void TrackTagEvent(const std::string& eventName, const std::string& tag, int param1, int param2,
                              const std::string& param3, const std::string& param4) {
        Pellum::track("trackTagEvent", eventName, tag, param1, param2, param3, param4);
    }
    static void TrackTutorialStep(const std::string& tutorialName, const std::string& stepName) {
        Pellum::track("trackTutorialStep", tutorialName, stepName);
    }

    // --- levels
    static void TrackLevelStageStarted(int stage) { Pellum::track("trackLevelStageStarted", stage); }
    static void TrackLevelStageCompleted(int stage, int score) {
        Pellum::track("trackLevelStageCompleted", stage, score);
    }
    static void TrackLevelStarted(int level) { Pellum::track("trackLevelStarted", level); }
    static void TrackLevelCompleted(int level, int score, const std::string& tag = "") {
        TrackLevelEnd("trackLevelCompleted", level, score, tag);
    }
    static void TrackLevelFailed(int level, int score, const std::string& tag = "") {
        TrackLevelEnd("trackLevelFailed", level, score, tag);
    }
    static void TrackChunk(const std::string& name, const std::string& json) { TrackEvent(name, json); }
    static void TrackChunkStarted(const std::string& name, int sequenceNumber, const CustomData& data = {}) {
        Pellum::track("trackChunkStarted", name, sequenceNumber, data);
    }
    static void TrackChunkCompleted(const CustomData& data = {}) {
        Pellum::track("trackChunkCompleted", data);
    }
    static void TrackChunkFailed(const CustomData& data = {}) { Pellum::track("trackChunkFailed", data); }

    // --- the economy: soft is money, hard is gems; `total` is the amount before the change
    static void TrackSoftIncome(int amount, int total, const std::string& place,
                                const std::string& extra = "") {
        TrackMoney("trackSoftIncome", amount, total, place, extra);
    }
    static void TrackSoftOutcome(int amount, int total, const std::string& place,
                                 const std::string& extra = "") {
        TrackMoney("trackSoftOutcome", amount, total, place, extra);
    }
    static void TrackHardIncome(int amount, int total, const std::string& place,
                                const std::string& extra = "") {
        TrackMoney("trackHardIncome", amount, total, place, extra);
    }
    static void TrackHardOutcome(int amount, int total, const std::string& place,
                                 const std::string& extra = "") {
        TrackMoney("trackHardOutcome", amount, total, place, extra);
    }
    static void TrackItem(const std::string& id) { Pellum::track("trackItem", id); }
    static void TrackItem(const std::string& id, int ownedItems, ZubSourceType sourceId,
                          const CustomData& data) {
        Pellum::track("trackItem", id, ownedItems, static_cast<int>(sourceId), data);
    }
    static void TrackLoss(const std::string& id, int ownedItems, ZubSourceType sourceId,
                          const CustomData& data) {
        Pellum::track("trackItemLoss", id, ownedItems, static_cast<int>(sourceId), data);
    }

    // --- texts
    static std::string GetLocalizedString(const std::string& key) { return Pellum::getLocalizedString(key); }
    static bool HasLocalizedString(const std::string& key) { return Pellum::hasLocalizedMessage(key); }
    static std::vector<std::string> LocalizeKeys() { return Pellum::MessageCodes(); }

private:
    static void TrackLevelEnd(const char* operation, int level, int score, const std::string& tag) {
        if (tag.empty()) return Pellum::track(operation, level, score);
        Pellum::track(operation, tag, level, score);
    }
    static void TrackMoney(const char* operation, int amount, int total, const std::string& place,
                           const std::string& extra) {
        if (extra.empty()) return Pellum::track(operation, amount, total, place);
        Pellum::track(operation, amount, total, place, extra);
    }
    static bool Ask(const char* popup) {
        Pellum::track(popup);
        return false;
    }
};

// Reports a level's number only if it is higher than all that were reported since ResetTrackLevel().
class LevelEventWrapper {
public:
    static void TrackLevelStarted(int level);
    static void TrackLevelCompleted(int level, int score);
    static void TrackLevelCompleted(int level, int score, const std::string& extra);
    static void ResetTrackLevel();
};

}  // namespace game
