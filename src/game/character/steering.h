#pragma once
#include <array>
#include <map>

#include "engine/canvas/graphic.h"
#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "game/base/game.h"

namespace engine {
struct Touch;
}

namespace game {

// The stick's glass: a finger steers there, and on what stands on it, unless something else lies over it.
class SteeringArea : public TouchArea {};

// Which finger steers. One that comes down on the stick's glass does so at once, unless another already moves
// the hero. One that lay on the screen before does as soon as it pulls there, and farther than the one that
// steers ever did. It goes on until it is lifted, also when the stick was away meanwhile.
// What only rests there may be the hand that holds the screen: it shifts now and then, and that is no pull.
class Steering {
public:
    // Places and ways are in widths of an upright screen, from the lower left corner.
    static constexpr float kStill = 0.01f;      // no finger is stiller: up to here the hero stands
    static constexpr float kFullSpeed = 0.08f;  // from here on he runs his fastest

    struct Finger {
        int id;
        Vec2 from, now;        // it pulls from where it came down, or rested
        bool onStick = false;  // nothing lies between it and the stick's glass
        float farthest = 0;    // way that it has gone while it steered, up to that of full speed
        std::array<Vec2, Time::kTicksPerSecond> lately;  // its places in the last second
        size_t ticks;                                    // for which it has lain there

        Finger(int finger, Vec2 place, bool comesDown);
        void MoveTo(Vec2 place);
        void Rest();  // it will pull from where it was a second ago, unless it pulls already
        bool Pulls() const;
        Vec2 Way() const { return now - from; }
    };

    explicit Steering(World& world);
    static Steering& Current() { return World::Current().System<Steering>(); }

    const Finger* Who() const { return waits_ ? nullptr : who_; }  // null when nobody steers
    // What the fingers on the screen did so far was something else: they turned a dial, say.
    void ForgetAll();

private:
    void Watch();
    void Follow(const Touch& touch, bool onStick);
    void Forget(int finger);

    std::map<int, Finger> fingers_;  // but for those that do something else
    Finger* who_ = nullptr;          // steers
    bool waits_ = false;             // the stick went away while he stood: he steers on once he pulls
};

}  // namespace game
