#pragma once
#include <filesystem>

#include "game/core/cloud/cloud_client.h"

namespace game {

// An account that is a folder, such as one that a sync program shares between the player's computers. Each
// computer writes a file of its own there, so that two computers never write the same file at once:
//
//     12.3f9c0d1a.json     written as the twelfth, by computer 3f9c0d1a
//
// The highest number is the newest copy. A computer that writes one removes the copies whose whole progress
// is in its own game; otherwise every computer that is no longer used would leave a copy for ever. What the
// player put there by hand stays. The game never leaves half a file under its final name, but the sync
// program may still have copied only half of it.
class CloudFolder final : public CloudClient {
public:
    // Stands in the file name instead of the computer, in copies that the player may put there by hand.
    static constexpr const char* kPutAside = "replaced";

    CloudFolder(std::filesystem::path folder, std::string computer);

    std::string Network() const override { return "folder"; }
    // Creates the folder, but not its parent, which may be on a disk that is not connected right now.
    std::string SignIn() override;
    std::optional<CloudSession> Authenticate(const std::string& platformUserId) override;
    std::vector<Objects> Read(const CloudSession& session) override;
    std::string BrokenCopy() const override { return broken_; }
    void Write(const CloudSession& session, const Objects& copy) override;

private:
    struct Copy {
        int number;
        std::string computer;
        std::filesystem::path file;
    };
    std::vector<Copy> Copies() const;  // the newest first
    std::vector<Objects> ReadAll(bool leaveOutBroken);

    std::filesystem::path folder_;
    std::string computer_;
    std::string broken_;
};

// The name of this computer in the file names; made once, and kept with the saved game.
std::string ThisComputer();

}  // namespace game
