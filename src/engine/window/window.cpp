#include "engine/window/window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <thread>

#include "engine/core/error.h"
#include "engine/input/input.h"
#include "engine/render/drawing/gpu_object.h"
#include "engine/render/render_settings.h"

namespace engine {
namespace {
// The fraction of the screen's height, or width, that a window fills: the rest is for its title bar.
constexpr float kScreenPart = 0.88f;

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// The mouse is finger 0, so a finger on the screen gets SDL's number plus 1.
int FingerNumber(SDL_FingerID finger) { return 1 + static_cast<int>(finger & 0xffff); }

// Without a screen SDL silently takes a driver that shows nothing. That is an error here, unless the driver
// was asked for.
void OpenScreen() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return;
    std::string reason;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        reason = SDL_GetError();
    } else {
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        const bool unseen = driver == "offscreen" || driver == "dummy";
        if (unseen && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
            reason = "no display was found";
        } else if (SDL_GL_LoadLibrary(nullptr) != 0) {
            reason = SDL_GetError();
        }
    }
    if (reason.empty()) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw Error("There is no screen to open a window on: " + reason);
}

glm::ivec2 SizeOf(const Window::Options& options) {
    SDL_Rect screen;
    const glm::ivec2 wanted(options.width, options.height);
    if (!options.fitsScreen || SDL_GetDisplayUsableBounds(0, &screen) != 0) return wanted;
    const float factor = kScreenPart * std::min(static_cast<float>(screen.w) / static_cast<float>(wanted.x),
                                                static_cast<float>(screen.h) / static_cast<float>(wanted.y));
    return Vec2(wanted) * factor;
}

void SetIcon(SDL_Window* window, Picture icon) {
    if (icon.pixels.empty()) return;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

}  // namespace

Window::Window(const Options& options) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // a click that gives the window the focus counts
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");   // the player's input keeps it away
    // What the taskbar calls the program; else it would be the name of its file.
    for (const char* name : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"})
        setenv(name, options.title.c_str(), 0);
    OpenScreen();  // stays for the next window and ends with the program
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
    if (options.resizable) flags |= SDL_WINDOW_RESIZABLE;
    const glm::ivec2 size = SizeOf(options);
    window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                               size.y, flags);
    context_ = window_ ? SDL_GL_CreateContext(window_) : nullptr;
    if (!context_) {
        const std::string reason = SDL_GetError();
        if (window_) SDL_DestroyWindow(window_);
        throw Error("The game needs OpenGL 3.3: " + reason +
                    ". An update of the graphics card's driver may bring it.");
    }
    SetIcon(window_, options.icon);
    WaitForScreen();
    Gpu::Open();
    ReportSize();
}

Window::~Window() {
    Gpu::Close();
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
}

void Window::ShowMessage(const std::string& title, const std::string& message) {
    // SDL would keep these signals for PollEvents(), and Ctrl+C would wait for the message to be read.
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, SIG_DFL);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), InShortLines(message).c_str(), nullptr);
}

std::string Window::InShortLines(std::string message) {
    constexpr size_t kLetters = 80;
    size_t line = 0, blank = 0;  // where the line begins, and its last blank
    for (size_t i = 0; i < message.size(); ++i) {
        if (message[i] == ' ') blank = i;
        if (message[i] == '\n') line = i + 1;
        if (i < line + kLetters || blank <= line) continue;
        message[blank] = '\n';
        line = blank + 1;
    }
    return message;
}

Vec2 Window::PixelSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {width, height};
}

void Window::ReportSize() { Input::SetScreen(PixelSize()); }

bool Window::PollEvents() {
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    const auto place = [&](int x, int y) {
        return Vec2(static_cast<float>(x) / std::max(width, 1), static_cast<float>(y) / std::max(height, 1));
    };
    bool open = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT:
                open = false;
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT)
                    Input::Press(0, place(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                Input::Move(0, place(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) Input::Release(0);
                break;
            case SDL_MOUSEWHEEL:
                Input::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
                break;
            case SDL_FINGERDOWN:
                Input::Press(FingerNumber(event.tfinger.fingerId), {event.tfinger.x, event.tfinger.y});
                break;
            case SDL_FINGERMOTION:
                Input::Move(FingerNumber(event.tfinger.fingerId), {event.tfinger.x, event.tfinger.y});
                break;
            case SDL_FINGERUP:
                Input::Release(FingerNumber(event.tfinger.fingerId));
                break;
            case SDL_KEYDOWN:
                if (!event.key.repeat) Input::PressKey(SDL_GetKeyName(event.key.keysym.sym));
                break;
            case SDL_KEYUP:
                Input::ReleaseKey(SDL_GetKeyName(event.key.keysym.sym));
                break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_SIZE_CHANGED:
                        ReportSize();
                        break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED:
                        focused_ = true;
                        break;
                    case SDL_WINDOWEVENT_FOCUS_LOST:
                        focused_ = false;
                        Input::LetGo();
                        break;
                    case SDL_WINDOWEVENT_MINIMIZED:
                    case SDL_WINDOWEVENT_HIDDEN:
                        seen_ = false;
                        Input::LetGo();
                        break;
                    case SDL_WINDOWEVENT_RESTORED:
                    case SDL_WINDOWEVENT_SHOWN:
                        seen_ = true;
                        break;
                    default:
                        break;
                }
                break;
            default:
                break;
        }
    }
    return open;
}

void Window::WaitForEvents(float seconds) { SDL_WaitEventTimeout(nullptr, static_cast<int>(seconds * 1000)); }

void Window::WaitForScreen() {
    SDL_DisplayMode screen{};
    SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(window_), 0), &screen);
    const int refreshes = GraphicsSettings::RefreshesPerPicture(screen.refresh_rate);
    if (std::exchange(refreshes_, refreshes) != refreshes) SDL_GL_SetSwapInterval(refreshes);
}

void Window::Present() {
    WaitForScreen();
    SDL_GL_SwapWindow(window_);
    const int cap = GraphicsSettings::FrameRateCap();
    if (cap <= 0) return;
    // Counted from when the last frame was due, so that small delays do not add up.
    const double now = Now();
    const double due = nextPresent_ + 1.0 / cap;
    nextPresent_ = due < now - 0.1 || due > now + 1 ? now : due;
    if (nextPresent_ > now) std::this_thread::sleep_for(std::chrono::duration<double>(nextPresent_ - now));
}

Picture Window::ReadPicture() const {
    const Vec2 size = PixelSize();
    Picture picture(static_cast<int>(size.x), static_cast<int>(size.y));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glReadBuffer(GL_BACK);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    for (int row = 0; row < picture.height; ++row)
        glReadPixels(0, picture.height - 1 - row, picture.width, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture.At(0, row));
    for (size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4) picture.pixels[alpha] = 255;
    return picture;
}

}  // namespace engine
