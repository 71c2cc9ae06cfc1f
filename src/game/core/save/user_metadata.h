#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/core/fields.h"

namespace game {

// A summary of the saved state: enough to tell which of two copies is ahead, and which format it has.
struct UserMetadata {
    static constexpr int kCurrentVersion = 2;

    int DataFormatVersion = kCurrentVersion;
    int ContractIndex = 1;
    int HeroCount = 0;
    std::set<std::string> DeviceIDs;
    std::string LastDeviceID;
    std::string PellumVersion;
    // How far each computer went on with this game, in steps of its own. Which of two games grew out of the
    // other can be told by this alone: contracts and heroes don't say who has more gems.
    std::map<std::string, int> Steps;

    // Whether it holds all that was played in the other one.
    bool GrewOutOf(const UserMetadata& other) const;
    void TakeStepsOf(const UserMetadata& other);

    // Takes contract and heroes from the state in use.
    void Refresh();

    // The stored summary; a new one, stored at once, when there is none yet; nothing when it cannot be read.
    static std::optional<UserMetadata> LoadLocal();
    static UserMetadata CreateLocal();
    void SaveLocal() const;  // flushes the store

    FIELDS(DataFormatVersion, ContractIndex, HeroCount, DeviceIDs, LastDeviceID, PellumVersion, Steps)
};

}  // namespace game
