#pragma once
#include <utility>

#include "engine/core/time.h"
#include "game/base/game.h"

namespace game {

// A value that is kept from level to level while the game runs, but is not saved. When the same process runs
// another game, as tests do, that one begins with the default.
template <typename T>
class RunValue {
public:
    RunValue(T defaultValue = T()) : defaultValue_(defaultValue), value_(std::move(defaultValue)) {}
    RunValue(const RunValue&) = delete;

    RunValue& operator=(T value) {
        **this = std::move(value);
        return *this;
    }
    operator const T&() { return **this; }
    T& operator*() {
        if (std::exchange(run_, Time::Worlds()) != Time::Worlds()) value_ = defaultValue_;
        return value_;
    }
    T* operator->() { return &**this; }

private:
    const T defaultValue_;
    T value_;
    int run_ = 0;
};

}  // namespace game
