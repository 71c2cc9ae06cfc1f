#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/trusted_clock.h"
#include "game/base/game.h"

namespace game {

struct CloudSession {
    std::string userId;
    std::string userName;  // as the player knows it
    bool isNewUser = false;
    Moment expires;
};

// An account that keeps copies of its player's game. Every call may take long, and is made beside the game:
// it touches nothing of the game's. What cannot be done raises an error.
class CloudClient {
public:
    using Objects = std::map<std::string, std::string>;  // the texts of one copy, by key

    virtual ~CloudClient() = default;
    virtual std::string Network() const = 0;  // what the account belongs to
    virtual std::string SignIn() = 0;         // the player's id there; empty when he refused
    virtual std::optional<CloudSession> Authenticate(const std::string& platformUserId) = 0;
    // All copies that lie there, the newest first.
    virtual std::vector<Objects> Read(const CloudSession& session) = 0;
    // A copy that the latest Read had to leave out, as it could not be read; empty when there was none.
    virtual std::string BrokenCopy() const { return ""; }
    // Whole or not at all. It may take the place of those that hold nothing more.
    virtual void Write(const CloudSession& session, const Objects& copy) = 0;
};

}  // namespace game
