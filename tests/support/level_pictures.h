#pragma once
#include <map>
#include <string>

namespace game {

// Saves a picture of each level, from the moment when most is going on in it, to the folder that
// FAIR_PICTURES names. FAIR_FILM=n adds a picture every n tenths of a second.
class LevelPictures {
public:
    // To be called once a tick, with the seconds that the level has been played.
    void Take(const std::string& level, float seconds);

private:
    std::map<std::string, int> busiest_, filmed_;  // by level
};

}  // namespace game
