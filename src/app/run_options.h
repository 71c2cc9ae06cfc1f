#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/trusted_clock.h"
#include "game/base/game.h"

namespace game {

// What the player wrote behind ./play on the command line.
struct RunOptions {
    std::string level;              // start in this level; the player's own run stays as it was saved
    std::optional<int64_t> ticks;   // play so many ticks without a window, as fast as it goes
    std::filesystem::path input;    // the player's touches and keys, from a file
    std::filesystem::path picture;  // save a picture of the last tick here
    int width = 540, height = 960;  // of the window or the picture, in points
    bool hasSize = false;           // the player gave a size; if not, a window fits the screen
    std::filesystem::path data;     // where the player's files are kept
    std::filesystem::path cloud;    // keeps a copy of the saved game for the player's other computers
    std::string language;           // "de"; empty: that of the system, or English without a window
    std::optional<uint64_t> seed;   // of engine::Random
    // What the clock says when the game begins, in UTC; it then advances with the game.
    std::optional<engine::Moment> date;
    bool debug = false;  // the developers' menu can be opened
    bool help = false;

    // A run with a number of ticks, an input file or a picture to save has no window.
    bool WithoutWindow() const { return ticks || !input.empty() || !picture.empty(); }

    // Raises an error that says which option is wrong and what was expected.
    static RunOptions Parse(const std::vector<std::string>& arguments);
    static const char* Help();
};

}  // namespace game
