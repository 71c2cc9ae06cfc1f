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
    int LevelIndex = -1;  // as the gems and the date: older versions don't say
    int HeroCount = 0;
    int Gems = -1;
    std::string Played;  // when somebody last went on: a date of LocalTimer
    std::set<std::string> DeviceIDs;
    std::string LastDeviceID;  // who took the last step
    std::string PellumVersion;
    // How far this game went on each time it was started, in steps. Which of two games grew out of the other
    // can be told by this alone: contracts and heroes don't say who has more gems, and a computer's name, by
    // which older versions counted, is the same in a saved game that was copied by hand.
    std::map<std::string, int> Steps;
    int Progress = 0;  // ProgressSum at the last step; older versions took one before whatever was played

    // Whether it holds all that was played in the other one. Of one without steps nobody can tell.
    bool GrewOutOf(const UserMetadata& other) const;
    void TakeStep(const std::string& start);
    void TakeStepsOf(const UserMetadata& other);

    // Who has not finished his first level has nothing to lose.
    bool HasPlayed() const { return ContractIndex > 0 || LevelIndex != 0; }

    // Takes what it tells of the game from the state in use.
    void Refresh();

    // The stored summary; a new one, stored at once, when there is none yet; nothing when it cannot be read.
    static std::optional<UserMetadata> LoadLocal();
    static UserMetadata CreateLocal();
    void SaveLocal() const;  // flushes the store

    FIELDS(DataFormatVersion, ContractIndex, LevelIndex, HeroCount, Gems, Played, DeviceIDs, LastDeviceID,
           PellumVersion, Steps, Progress)
};

}  // namespace game
