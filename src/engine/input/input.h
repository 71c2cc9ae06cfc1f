#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/math/math.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// One finger on the screen. The mouse is finger 0 while its button is down.
struct Touch {
    int finger = 0;
    Vec2 position{0};  // pixels from the lower left corner of the screen
    Vec2 change{0};    // pixels since the last tick
    TouchPhase phase = TouchPhase::Stationary;
    int tapCount = 1;      // 2 when it came down soon after another at the same place, and so on
    Vec2 latest{0};        // where it is by now; the next ticks bring `position` there
    Vec2 from{0};          // where it came down
    bool strayed = false;  // it moved farther from `from` than a thumb slips while it taps
};

// What the player does, as the running tick sees it. The window, or a script in its place, reports what
// happens whenever it happens; it is taken once a tick, so everything in a tick reads the same.
//
// Places on the screen are pixels from its lower left corner. Only the functions that report input take
// places as fractions of the window's width and height, from its upper left corner.
class Input {
public:
    // In the order in which the fingers came down. A touch is still in the list in the tick in which it ends.
    static const std::vector<Touch>& Touches();
    static double SinceLastPress();  // real seconds since a finger last came down

    // The mouse button, or the finger that came down last.
    static bool MouseDown();  // went down in this tick
    static bool MouseHeld();
    static bool MouseUp();       // went up in this tick
    static bool MouseStrayed();  // see Touch
    static Vec2 MousePosition();
    static Vec2 Wheel();  // notches turned in this tick, up and right are positive

    // Keys have SDL's names, such as "Escape", "A" or "Left". One that does not exist is never down.
    static bool KeyDown(std::string_view key);  // went down in this tick
    static bool KeyHeld(std::string_view key);
    static bool KeyUp(std::string_view key);  // went up in this tick

    static Vec2 ScreenSize();     // pixels
    static float UprightWidth();  // the screen's width, but at most 9/16 of its height
    // The part of the screen that no notch or rounded corner covers, in pixels.
    static Rect SafeArea();

    // --- for the window or a script
    static void Press(int finger, Vec2 place);
    static void Move(int finger, Vec2 place);  // also moves the mouse with no button down
    static void Release(int finger);
    static void TurnWheel(Vec2 notches);
    static void PressKey(std::string_view key);
    static void ReleaseKey(std::string_view key);
    // For a window that lost the focus: cancels held touches and releases held keys.
    static void LetGo();
    // To be called before each tick: how much later than that tick the last reports came, in ticks. Input is
    // read once a frame, which may then play several ticks: with this, each tick finds the finger where it
    // was at that moment.
    static void SetLead(float ticks);
    // Adds to SinceLastPress real seconds for which no tick was played: a frame took too long, or the player
    // was away.
    static void PassUnplayed(double seconds);
    // A size that is not above 0 is ignored. Without `safe` the whole screen is safe.
    static void SetScreen(Vec2 size, Rect safe = {});
};

}  // namespace engine
