#pragma once
#include <vector>

#include "engine/tweens/tween.h"

namespace engine {

class World;

// Moves all tweens of the world once a tick, in the order in which they were made.
class TweenRunner {
public:
    explicit TweenRunner(World& world);

    void Add(std::shared_ptr<TweenState> state) { tweens_.push_back(std::move(state)); }
    void Kill(const Tracked& thing, bool complete);
    bool IsRunning(const Tracked& thing) const;

private:
    void Tick();
    std::vector<std::shared_ptr<TweenState>> tweens_;
};

}  // namespace engine
