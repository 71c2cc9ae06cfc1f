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

// An account that keeps copies of its player's game. All calls but Network() may take long, so they are made
// in a thread of their own, and must not touch the game's objects. A call that fails raises an error.
class CloudClient {
public:
    using Objects = std::map<std::string, std::string>;  // the texts of one copy, by key

    virtual ~CloudClient() = default;
    virtual std::string Network() const = 0;  // the service that the account belongs to
    virtual std::string SignIn() = 0;         // the player's id there; empty when he refused
    virtual std::optional<CloudSession> Authenticate(const std::string& platformUserId) = 0;
    // All copies in the account, the newest first.
    virtual std::vector<Objects> Read(const CloudSession& session) = 0;
    // The name of a copy that the latest Read had to leave out, as it is broken; empty when there was none.
    virtual std::string BrokenCopy() const { return ""; }
    // Writes the copy whole or not at all. It may replace older copies that hold nothing more.
    virtual void Write(const CloudSession& session, const Objects& copy) = 0;
};

}  // namespace game
