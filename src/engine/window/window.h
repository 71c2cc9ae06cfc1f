#pragma once
#include <string>

#include "engine/math/math.h"
#include "engine/render/picture.h"

struct SDL_Window;

namespace engine {

// The window the game is seen in, with its graphics card. There is one at a time, or none: everything but
// drawing works without it.
//
// With SDL_VIDEODRIVER=offscreen it is one that nobody sees, for pictures on a machine without a screen.
class Window {
public:
    struct Options {
        std::string title = "Game";
        int width = 540;  // points; the shape of a phone held upright
        int height = 960;
        bool resizable = true;
    };
    explicit Window(const Options& options);  // raises an error when there is no screen or graphics card
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // A message of its own, for when there is no game to show it in; returns once it was read. Without a
    // screen nothing happens.
    static void ShowMessage(const std::string& title, const std::string& message);

    // Hands what happened since the last call to Input. False once the player closed the window.
    bool PollEvents();
    bool InBackground() const { return inBackground_; }  // minimised or hidden

    // Shows what was drawn; waits for the screen or the frame-rate cap.
    void Present();

    Vec2 PixelSize() const;
    // What was drawn since the last Present().
    Picture ReadPicture() const;

private:
    void ReportSize();

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    double nextPresent_ = 0;  // seconds
    bool verticalSync_ = false;
    bool inBackground_ = false;
};

}  // namespace engine
