#pragma once
#include <map>
#include <string>

namespace game {

// FAIR_PICTURES names a folder: it gets a picture of each level from when most is going on at once, and with
// FAIR_FILM one every so many tenths of a second.
class LevelPictures {
public:
    // Once a tick, with the seconds that the level has been played.
    void Take(const std::string& level, float seconds);

private:
    std::map<std::string, int> busiest_, filmed_;  // by level
};

}  // namespace game
