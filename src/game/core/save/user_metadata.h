#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/core/fields.h"

namespace game {

// A summary of the saved state: enough to tell which of two copies is ahead, and which format it has.
struct UserMetadata {
    static constexpr const char* kKey = "user_metadata";  // in the store and in copies
    static constexpr int kCurrentVersion = 2;

    int DataFormatVersion = kCurrentVersion;
    int ContractIndex = 1;
    int LevelIndex = -1;  // -1, like Gems, when an older version wrote the summary
    int HeroCount = 0;
    int Gems = -1;
    std::string Played;  // when the player last made progress; a date of LocalTimer
    std::set<std::string> DeviceIDs;
    std::string LastDeviceID;  // the key in Steps of the last step
    std::string PellumVersion;
    // How often new progress was recorded after each start of the program, by the start's name; each time is
    // one step. Only this tells whether one game contains all progress of another: contracts and heroes don't
    // say who has more gems, and a computer's name, by which older versions counted, is the same in a saved
    // game that was copied by hand.
    std::map<std::string, int> Steps;
    int Progress = 0;  // ProgressSum at the last step; 0 when an older version wrote the summary

    // Whether this game contains all progress of the other one. False when the other has no steps.
    bool GrewOutOf(const UserMetadata& other) const;
    void TakeStep(const std::string& start);
    void TakeStepsOf(const UserMetadata& other);

    // A player who has not finished the first level has no progress to lose.
    bool HasPlayed() const { return ContractIndex > 0 || LevelIndex != 0; }

    // Brings the summary up to date with the current state.
    void Refresh();

    // The stored summary; a new one, stored at once, when there is none yet; nothing when it cannot be read.
    static std::optional<UserMetadata> LoadLocal();
    static UserMetadata CreateLocal();
    void SaveLocal() const;  // flushes the store

    FIELDS(DataFormatVersion, ContractIndex, LevelIndex, HeroCount, Gems, Played, DeviceIDs, LastDeviceID,
           PellumVersion, Steps, Progress)
};

}  // namespace game
