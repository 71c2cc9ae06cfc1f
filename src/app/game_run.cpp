#include "app/game_run.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <memory>

#include "app/scene_list.h"
#include "engine/canvas/drawing.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/files.h"
#include "engine/input/input.h"
#include "engine/input/input_script.h"
#include "engine/render/picture.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/sound/sound_device.h"
#include "engine/store/key_value_store.h"
#include "engine/time/trusted_clock.h"
#include "engine/window/window.h"
#include "game/base/device_random.h"
#include "templates/ui/icons/hero_portrait.h"

namespace game {
namespace {
constexpr const char* kTitle = "Sneak Out";
// Seconds of play that the game catches up after a slow frame; if the frame took longer, the game slows down.
constexpr double kLongestPause = 0.1;
constexpr int64_t kTicksAfterInput = Time::kTicksPerSecond;
constexpr float kLookWhileAway = 0.25f;  // seconds at most between frames while another window is used

// A game without a window runs the same on every machine, today and next year: it takes this seed instead of
// the device's, and begins on this day unless --date names another.
constexpr int kUnseenDevice = 1;
constexpr Moment kUnseenDay =
    std::chrono::sys_days(std::chrono::year(2030) / 1 / 15) + std::chrono::hours(12);

double RealSecondsNow() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Whether the game waits for a scene that cannot be read, and would wait for ever.
bool IsStuck(const World& world) { return !world.UnreadableScene().empty(); }
std::string WhyStuck(const World& world) { return "it cannot go on without " + world.UnreadableScene(); }

Picture TaskbarIcon() {
    Drawing drawing(128);
    const Contour tile = Contour::RoundRect(5, 5, 90, 90, 22);
    drawing.Fill(tile, Color::Hex(0xffc94a), Color::Hex(0xff9d2e));
    drawing.Clip(tile);
    DrawHero(drawing, kFirstHero, false);
    drawing.EndClip();
    return drawing.Finish();
}

std::string PlayInWindow(World& world, const RunOptions& options) {
    Window window({.title = kTitle,
                   .icon = TaskbarIcon(),
                   .width = options.width,
                   .height = options.height,
                   .fitsScreen = !options.hasSize});
    // Closing the terminal ends the game like SIGTERM, which SDL reports as an event.
    std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    SoundDevice::Open();
    RenderSystem& renderer = world.System<RenderSystem>();
    double last = RealSecondsNow();
    double toPlay = 0;
    bool away = false;
    std::string why = "the window was closed";
    while (window.PollEvents()) {
        const bool here = window.IsSeen() && window.HasPlayer();
        if (std::exchange(away, !here) == here) world.PauseApplication(away);
        SoundDevice::KeepOpen();
        const double now = RealSecondsNow();
        const double passed = toPlay + now - last;
        toPlay = away ? 0 : std::min(passed, kLongestPause);
        Input::PassUnplayed(passed - toPlay);
        last = now;
        for (; toPlay >= Time::kTick && !IsStuck(world); toPlay -= Time::kTick) {
            Input::SetLead(static_cast<float>(toPlay / Time::kTick - 1));
            world.Tick();
        }
        if (IsStuck(world)) {
            why = WhyStuck(world);
            break;
        }
        if (window.IsSeen()) {
            world.SetDrawPart(static_cast<float>(toPlay / Time::kTick));
            renderer.Draw();
            window.Present();
        }
        if (away) Window::WaitForEvents(kLookWhileAway);
    }
    SoundDevice::Close();
    return why;
}

std::string PlayTicks(World& world, const RunOptions& options) {
    InputScript script;
    if (!options.input.empty()) script = InputScript::Read(options.input.string());
    const int64_t ticks = options.ticks.value_or(script.LastTick() + kTicksAfterInput);

    // Only a picture needs the graphics card, and with it a window, which stays unseen.
    std::unique_ptr<Window> window;
    if (!options.picture.empty()) {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        window = std::make_unique<Window>(
            Window::Options{.title = kTitle, .width = options.width, .height = options.height});
    } else {
        Input::SetScreen({options.width, options.height});
    }
    for (int64_t tick = 1; tick <= ticks; ++tick) {
        script.Feed(tick);
        world.Tick();
        if (IsStuck(world)) return WhyStuck(world);
    }
    if (window) {
        world.SetDrawPart(1);
        world.System<RenderSystem>().Draw();
        window->ReadPicture().Save(options.picture.string());
    }
    return options.ticks ? "its ticks were played" : "its input was played";
}

void OpenPlayerFolder(const std::filesystem::path& folder) {
    try {
        std::filesystem::create_directories(folder);
        SetPlayerFolder(folder);
        KeyValueStore::Shared().Open(folder / "saves.db");
    } catch (const std::exception& error) {
        throw Error(std::string(error.what()) + ". With --data FOLDER the game keeps its files elsewhere.");
    }
}
}  // namespace

int RunGame(const RunOptions& options) {
    std::string end;
    int64_t ticks = 0;
    bool broken = false;
    try {
        OpenPlayerFolder(options.data);
        const uint64_t someSeed = options.WithoutWindow() ? 1 : static_cast<uint64_t>(RealSecondsNow() * 1e6);
        Random::Seed(options.seed.value_or(someSeed));

        World world;
        if (options.WithoutWindow()) DeviceRandom::UseForNewGames(kUnseenDevice);
        if (options.date || options.WithoutWindow())
            TrustedClock::FollowTicks(options.date.value_or(kUnseenDay));
        StartGame(world, options);
        end = options.WithoutWindow() ? PlayTicks(world, options) : PlayInWindow(world, options);
        ticks = Time::Tick();
        broken = IsStuck(world);
        world.QuitApplication();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        end = "of an error";
        broken = true;
    }
    KeyValueStore::Shared().Flush();
    KeyValueStore::Shared().Close();
    TrustedClock::FollowRealTime();
    if (broken && !options.WithoutWindow())
        Window::ShowMessage(kTitle, "The game had to stop.\n\n" + Log::Errors().back());
    std::printf("The game ended after %lld ticks because %s", static_cast<long long>(ticks), end.c_str());
    std::printf(Log::ErrorCount() ? "; %d errors were logged.\n" : ".\n", Log::ErrorCount());
    return Log::ErrorCount() ? 1 : 0;
}

}  // namespace game
