#pragma once

namespace game::survival {

enum class PerkPauseState { Disabled = 0, PausedBetweenWaves = 1, PausedCompletely = 2 };

// Something that the hero picked in the waves, and that acts by itself from then on.
class IPerk {
public:
    virtual ~IPerk() = default;
    virtual void Init() {}                     // once, right after it was made
    virtual void Update(float deltaTime) = 0;  // each tick of play
    virtual void SetPauseState(PerkPauseState state) = 0;
    virtual void Destroy() {}
    virtual const char* AnalyticsName() const = 0;
};

}  // namespace game::survival
