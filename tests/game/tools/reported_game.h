#pragma once
#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/data/files.h"
#include "support/played_game.h"

namespace game {

// A played game whose reports can be read.
template <typename Game = PlayedGame>
class Reported : public Game {
protected:
    struct Event {
        std::string name;  // such as "tokens_income"; or the publisher's own call, such as "trackSoftIncome"
        nlohmann::json values;  // numbers first
        bool isNamed;           // whether the name is the game's own, and not a call of the publisher's
    };

    Reported() { SetPlayerFolder(reports_.Path()); }
    ~Reported() override { SetPlayerFolder({}); }

    // All reports since the last call, in their order.
    std::vector<Event> TakeReports() {
        std::ifstream log(reports_.Path() / "analytics.log");
        log.seekg(read_);
        std::vector<Event> events;
        for (std::string line; std::getline(log, line);
             read_ += static_cast<std::streamoff>(line.size()) + 1) {
            const nlohmann::json json = nlohmann::json::parse(line);
            const bool named = json["what"] == "trackEvent";
            if (named) {
                events.push_back({json["values"][0], json["values"][1], true});
            } else {
                events.push_back({json["what"], json["values"], false});
            }
        }
        return events;
    }
    // Takes all reports, and returns the values of those with this name.
    std::vector<nlohmann::json> Take(const std::string& name) {
        std::vector<nlohmann::json> found;
        for (const Event& event : TakeReports())
            if (event.name == name) found.push_back(event.values);
        return found;
    }

private:
    TemporaryFolder reports_;
    std::streamoff read_ = 0;
};

}  // namespace game
