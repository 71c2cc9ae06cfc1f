#pragma once
#include <cstdint>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace game {

// What makes a thing break.
enum class BreakSource : int32_t {
    FromShooting = 0,
    FromExplosion = 1,
    FromCorpseFalling = 2,
    FromCharacterCollision = 3,
    FromEnemyCollision = 4,
    FromSpeedyObjects = 5,
};

// Anything in a level that goes to pieces. Break does not ask whether the thing gives way to its cause: who
// cares asks ShouldBreak, or calls BreakIfAllowed.
class Breakable : public Component {
public:
    AudioPlace audioPlace = AudioPlace::None;  // of the break

    bool Broken() const { return broken_; }
    // Only the first call counts. `position` is where it is struck, `impulse` the push in newton seconds.
    void Break(Vec3 position, Vec3 impulse);
    void BreakIfAllowed(Vec3 position, Vec3 impulse, BreakSource source) {
        if (ShouldBreak(source)) Break(position, impulse);
    }

    virtual bool ShouldBreak(BreakSource source) const = 0;

protected:
    virtual void BreakVirtual(Vec3 position, Vec3 impulse) = 0;

private:
    bool broken_ = false;
};

}  // namespace game
