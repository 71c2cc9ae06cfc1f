#pragma once

namespace game {

// How fast the game runs. Slow motion and pause both go through here, so that neither undoes the other. A
// newly loaded scene runs at 1.
class GameSpeed {
public:
    static constexpr float kPlay = 1.1f;  // the speed of levels, a little faster than real time

    static void Set(float scale);  // during a pause it takes effect when the pause ends
    static float Get();
    static void Pause(bool paused);
    static bool IsPaused();

private:
    static void Refresh();
    static inline float scale_ = 1;
    static inline bool paused_ = false;
    static inline int level_ = -1;  // Time::LevelLoads() for which the two above were set
};

}  // namespace game
