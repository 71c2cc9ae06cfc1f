#pragma once
#include <string>

#include "engine/math/math.h"
#include "engine/render/picture.h"

struct SDL_Window;

namespace engine {

// The window the game is seen in, with its graphics card. There is one at a time, or none: everything but
// drawing works without it.
//
// With SDL_VIDEODRIVER=offscreen it is invisible, for taking pictures on a machine without a screen.
class Window {
public:
    struct Options {
        std::string title = "Game";
        Picture icon;     // for the taskbar; none where it is empty
        int width = 540;  // points; the shape of a phone held upright
        int height = 960;
        bool fitsScreen = false;  // keeps these proportions, but fills most of the screen
        bool resizable = true;
    };
    explicit Window(const Options& options);  // raises an error without a screen or OpenGL 3.3
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Shows a message box, for when there is no game to show the message in; returns once the player closed
    // it. Without a screen nothing happens. From then on Ctrl+C ends the program at once.
    static void ShowMessage(const std::string& title, const std::string& message);
    // Breaks long lines at blanks, since a message box becomes as wide as its longest line, on any screen.
    static std::string InShortLines(std::string message);

    // Hands Input what happened since the last call. False when the player closed the window since then, or a
    // signal such as Ctrl+C asks the program to end.
    bool PollEvents();
    // Returns when something happened, or after that time.
    static void WaitForEvents(float seconds);
    bool IsSeen() const { return seen_; }        // neither minimised nor hidden
    bool HasPlayer() const { return focused_; }  // the window has the keyboard's focus

    // Shows what was drawn; waits for the screen or the frame-rate cap.
    void Present();

    Vec2 PixelSize() const;
    // What was drawn since the last Present().
    Picture ReadPicture() const;

private:
    void ReportSize();
    void WaitForScreen();

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    double nextPresent_ = 0;  // until when the last Present() waited to keep the frame-rate cap, in seconds
    int refreshes_ = -1;      // refreshes of the screen for which each frame stays
    bool seen_ = true;
    bool focused_ = true;
};

}  // namespace engine
