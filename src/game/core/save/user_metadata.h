#pragma once
#include <optional>
#include <set>
#include <string>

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

    // Takes contract and heroes from the state in use.
    void Refresh();

    // The stored summary; a new one, stored at once, when there is none yet; nothing when it cannot be read.
    static std::optional<UserMetadata> LoadLocal();
    static UserMetadata CreateLocal();
    void SaveLocal() const;  // flushes the store

    template <typename Visit>
    void Fields(Visit&& field) {
        field("DataFormatVersion", DataFormatVersion);
        field("ContractIndex", ContractIndex);
        field("HeroCount", HeroCount);
        field("DeviceIDs", DeviceIDs);
        field("LastDeviceID", LastDeviceID);
        field("PellumVersion", PellumVersion);
    }
};

}  // namespace game
