#pragma once
#include <cstdint>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace game {

// What breaks a prop.
enum class BreakSource : int32_t {
    FromShooting = 0,
    FromExplosion = 1,
    FromCorpseFalling = 2,
    FromCharacterCollision = 3,
    FromEnemyCollision = 4,
    FromSpeedyObjects = 5,
};

// A part of the level that can be broken, once.
class Breakable : public Component {
public:
    AudioPlace audioPlace = AudioPlace::None;

    bool Broken() const { return broken_; }
    // Whether this kind of thing breaks from such a source.
    virtual bool ShouldBreak(BreakSource source) const = 0;

    // Breaks it whatever ShouldBreak says. The impulse has the direction in which the parts fly.
    void Break(Vec3 position, Vec3 impulse);
    void BreakIfAllowed(Vec3 position, Vec3 impulse, BreakSource source) {
        if (ShouldBreak(source)) Break(position, impulse);
    }

protected:
    virtual void BreakVirtual(Vec3 position, Vec3 impulse) = 0;

private:
    bool broken_ = false;
};

}  // namespace game
