#include "engine/window/window.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/input/input.h"
#include "engine/render/render_settings.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class WindowTest : public WorldTest {
protected:
    WindowTest() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        window = std::make_unique<Window>(Window::Options{.width = 200, .height = 400});
        window->PollEvents();
    }
    ~WindowTest() override { Input::SetScreen({1080, 1920}); }

    // Sends what the player does, then runs a tick that sees it. False when the window was closed.
    bool Happens(SDL_Event event) {
        SDL_PushEvent(&event);
        const bool open = window->PollEvents();
        world.Tick();
        return open;
    }
    static SDL_Event Mouse(uint32_t type, int x, int y) {
        SDL_Event event{.type = type};
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x, event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x, event.button.y = y;
        }
        return event;
    }

    std::unique_ptr<Window> window;
};

TEST_F(WindowTest, TellsWhatThePlayerDoes) {
    EXPECT_EQ(Input::ScreenSize(), Vec2(200, 400));

    Happens(Mouse(SDL_MOUSEBUTTONDOWN, 50, 100));
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Began);
    EXPECT_EQ(Input::Touches()[0].position, Vec2(50, 300));
    Happens(Mouse(SDL_MOUSEMOTION, 60, 80));
    EXPECT_LT(glm::distance(Input::Touches()[0].change, Vec2(10, 20)), 0.001f);
    Happens(Mouse(SDL_MOUSEBUTTONUP, 60, 80));
    EXPECT_TRUE(Input::MouseUp());

    SDL_Event finger{.type = SDL_FINGERDOWN};
    finger.tfinger.fingerId = 1;
    finger.tfinger.x = 0.5f, finger.tfinger.y = 0.25f;
    Happens(finger);
    ASSERT_FALSE(Input::Touches().empty());
    EXPECT_EQ(Input::Touches().back().position, Vec2(100, 300));

    SDL_Event key{.type = SDL_KEYDOWN};
    key.key.keysym.sym = SDLK_ESCAPE;
    Happens(key);
    EXPECT_TRUE(Input::KeyDown("Escape"));

    const auto change = [&](SDL_WindowEventID what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = static_cast<uint8_t>(what);
        Happens(event);
    };
    change(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_TRUE(window->IsSeen());
    EXPECT_FALSE(window->HasPlayer());
    EXPECT_FALSE(Input::KeyHeld("Escape"));
    change(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_FALSE(window->IsSeen());
    change(SDL_WINDOWEVENT_RESTORED);
    change(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_TRUE(window->IsSeen());
    EXPECT_TRUE(window->HasPlayer());

    EXPECT_FALSE(Happens({.type = SDL_QUIT}));
}

TEST_F(WindowTest, LeftOpenItLetsTheScreenSleep) { EXPECT_TRUE(SDL_IsScreenSaverEnabled()); }

TEST(WindowMessage, FitsASmallScreen) {
    const std::string word(30, 'x'), path(200, '/');
    EXPECT_EQ(
        Window::InShortLines("It ended.\n\n" + word + " " + word + " " + word + " " + path + " " + word),
        "It ended.\n\n" + word + " " + word + "\n" + word + "\n" + path + "\n" + word);
}

TEST(GraphicsSettings, PicturesComeEvenlyOnFastScreens) {
    GraphicsSettings::SetFrameRateCap(90);
    const std::pair<int, int> cases[] = {{0, 1}, {60, 1}, {90, 1}, {120, 2}, {144, 2}, {240, 3}};
    for (const auto& [screenRate, refreshes] : cases)
        EXPECT_EQ(GraphicsSettings::RefreshesPerPicture(screenRate), refreshes) << screenRate;
    GraphicsSettings::SetFrameRateCap(0);
    EXPECT_EQ(GraphicsSettings::RefreshesPerPicture(240), 1);
    GraphicsSettings::SetVerticalSync(false);
    EXPECT_EQ(GraphicsSettings::RefreshesPerPicture(240), 0);
    GraphicsSettings::SetVerticalSync(true);
}

}  // namespace
