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

// The area of the screen in which a finger steers, also on widgets below this object, unless something else
// lies over it.
class SteeringArea : public TouchArea {};

// Decides which finger steers the hero. A finger that comes down in the SteeringArea steers at once, unless
// another one already moves the hero. A finger that lay on the screen before steers as soon as it is pulled
// there, and farther than the one that steers now ever was. It steers until it is lifted, even if the area
// was gone for a while. A finger that only rests may belong to the hand that holds the screen: its small
// shifts are no pull. If that hand slips farther it does steer, but once it has lain still for three seconds,
// a thumb that pulled all the way as it came down takes over.
class Steering {
public:
    // Places and distances are in widths of an upright screen, from the lower left corner.
    static constexpr float kStill = 0.01f;  // no finger lies quite still: up to this distance the hero stands
    static constexpr float kFullSpeed = 0.08f;  // from this distance on the hero runs at full speed

    struct Finger {
        int id;
        Vec2 from, now;        // `from` is where it came down, or where it last rested
        bool onStick = false;  // it is in the SteeringArea, and nothing lies over that
        float farthest = 0;    // distance that it was pulled while it steered, up to kFullSpeed
        bool isThumb = false;  // it was pulled to kFullSpeed within a second of coming down
        std::array<Vec2, Time::kTicksPerSecond> lately;  // its places in the last second
        // Ticks on the screen. A finger that did something else before counts as there for a second already.
        size_t ticks;
        size_t still = 0;  // ticks for which it has been where it was a second before

        Finger(int finger, Vec2 place, bool comesDown);
        void MoveTo(Vec2 place);
        // Measures the finger's next pull from where it lay a second ago, unless it is pulling now.
        void Rest();
        void Settle();  // measures its next pull from where it lies now
        bool Pulls() const;
        bool IsNew() const { return ticks < lately.size(); }
        // It has lain still for three seconds, longer than a thumb usually does.
        bool IsHand() const { return !isThumb && still > 2 * lately.size(); }
        Vec2 ASecondAgo() const { return lately[ticks % lately.size()]; }
        Vec2 Way() const { return now - from; }
    };

    explicit Steering(World& world);
    static Steering& Current() { return World::Current().System<Steering>(); }

    const Finger* Who() const { return waits_ ? nullptr : who_; }  // null when no finger steers
    // From now on the fingers on the screen count as resting. Call it when they did something else so far,
    // such as turning a dial.
    void ForgetAll();

private:
    void Watch();
    void Follow(const Touch& touch, bool onStick);
    void Forget(int finger);

    std::map<int, Finger> fingers_;  // all on the screen but those that drag something
    Finger* who_ = nullptr;          // the finger that steers
    // The SteeringArea went away while the steering finger lay still; it steers again once it is pulled.
    bool waits_ = false;
};

}  // namespace game
