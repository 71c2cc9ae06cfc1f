#pragma once

namespace game {

// How fast the game runs. Slow motion and pause both go through here, so that neither undoes the other. A
// newly loaded scene runs at 1.
class GameSpeed {
public:
    static constexpr float kPlay = 1.1f;  // of levels: a little brisker than real time

    static void Set(float scale);  // counts once the pause is over
    static float Get();
    static void Pause(bool paused);
    static bool IsPaused();

private:
    static void Refresh();
    static inline float scale_ = 1;
    static inline bool paused_ = false;
    static inline int level_ = -1;  // load of the level that the two belong to
};

}  // namespace game
