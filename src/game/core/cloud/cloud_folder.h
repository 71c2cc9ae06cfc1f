#pragma once
#include <filesystem>

#include "game/core/cloud/cloud_client.h"

namespace game {

// An account that is a folder, such as one that a program keeps the same on all computers of the player. Each
// computer has a file of its own there, so that two that write at once never touch the same one:
//
//     12.3f9c0d1a.json     written as the twelfth, by computer 3f9c0d1a
//
// The highest number is the newest copy. Whoever writes one removes those that his game grew out of, or every
// computer that is no longer used would leave one for ever; what the player put there himself stays. A file
// appears whole under its name or not at all, as far as the computers themselves go: the program between them
// may still have copied half of one.
class CloudFolder final : public CloudClient {
public:
    // Stands for the computer in copies that the player may put there by hand.
    static constexpr const char* kPutAside = "replaced";

    CloudFolder(std::filesystem::path folder, std::string computer);

    std::string Network() const override { return "folder"; }
    // Makes the folder, but not the one around it: that one may be a disk which is not there today.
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

// The name of this computer in such folders: made once, and kept with the saved game.
std::string ThisComputer();

}  // namespace game
