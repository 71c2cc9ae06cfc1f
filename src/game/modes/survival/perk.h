#pragma once

namespace game::survival {

// Disabled: the perks aren't paused.
enum class PerkPauseState { Disabled = 0, PausedBetweenWaves = 1, PausedCompletely = 2 };

// A perk that the player chose in the survival mode. It acts by itself from then on.
class IPerk {
public:
    virtual ~IPerk() = default;
    virtual void Init() {}                     // called once, right after the perk was created
    virtual void Update(float deltaTime) = 0;  // called in each tick of play
    virtual void SetPauseState(PerkPauseState state) = 0;
    virtual void Destroy() {}
    virtual const char* AnalyticsName() const = 0;
};

}  // namespace game::survival
