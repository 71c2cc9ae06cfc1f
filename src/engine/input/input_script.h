#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/math.h"

namespace engine {

// Plays the input of a file, as if there were a player. Each line says a tick and an act, which may have
// a place or a key.
//
//     120 press 0.5 0.8
//     150 move 0.6 0.7
//     400 release
//     410 key Escape
//
// Places are fractions of the window's width and height, from its upper left corner. Lines stand in the order
// of their ticks; the first tick is 1; "#" begins a comment.
class InputScript {
public:
    InputScript() = default;
    // Raises a DataError that names the file, the line and what was expected.
    static InputScript Read(const std::string& file);
    static InputScript Parse(std::string_view text, const std::string& file);

    // Passes the acts of a tick on to Input. Call it before the tick, with its number.
    void Feed(int64_t tick);
    bool Finished() const { return next_ == acts_.size(); }
    int64_t LastTick() const { return acts_.empty() ? 0 : acts_.back().tick; }

private:
    enum class Kind { Press, Move, Release, Key };
    struct Act {
        int64_t tick;
        Kind kind;
        Vec2 place;
        std::string key;
    };
    std::vector<Act> acts_;
    size_t next_ = 0;
    std::vector<std::string> heldKeys_;  // released in the next tick
};

}  // namespace engine
