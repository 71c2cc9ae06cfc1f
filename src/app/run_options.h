#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/trusted_clock.h"
#include "game/base/game.h"

namespace game {

// What stands behind ./play.
struct RunOptions {
    std::string level;              // start in this level; the player's place on the road stays
    std::optional<int64_t> ticks;   // play so many ticks without a window, as fast as it goes
    std::filesystem::path input;    // the player's touches and keys, from a file
    std::filesystem::path picture;  // save a picture of the last tick here
    int width = 540, height = 960;  // of the window or the picture, in points
    bool hasSize = false;           // the player told it; else a window is as large as his screen holds
    std::filesystem::path data;     // where the player's files are kept
    std::filesystem::path cloud;    // a folder that keeps a copy of the saved game for his other computers
    std::string language;           // "de"; empty: that of the system
    std::optional<uint64_t> seed;   // of everything random
    // What the clock says when the game begins, in UTC; it then advances with the game.
    std::optional<engine::Moment> date;
    bool debug = false;  // the menu for whoever builds the game can be opened
    bool help = false;

    // A run that is measured in ticks, written down or looked at afterwards has no window.
    bool WithoutWindow() const { return ticks || !input.empty() || !picture.empty(); }

    // Raises an error that says which option is wrong and what was expected.
    static RunOptions Parse(const std::vector<std::string>& arguments);
    static const char* Help();
};

}  // namespace game
