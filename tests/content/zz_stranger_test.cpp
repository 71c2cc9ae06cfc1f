#include <cstdlib>
#include <filesystem>

#include "engine/render/render_system.h"
#include "engine/window/window.h"
#include "support/fair_game.h"

namespace game {
class ZzStranger : public FairGame {
protected:
    void Save(const std::string& file) {
        static const Window window({.width = 540, .height = 960});
        Game().SetDrawPart(1);
        Game().System<RenderSystem>().Draw();
        window.ReadPicture().Save(file);
    }
};

TEST_F(ZzStranger, Plays) {
    const int seed = Number("ZZ_SEED", 1), from = Number("ZZ_FROM", 0), to = Number("ZZ_TO", 900);
    const int step = Number("ZZ_STEP", 45), read = Number("ZZ_READ", 130);
    const std::string folder = std::getenv("ZZ_DIR");
    const char* level = std::getenv("ZZ_LEVEL");
    Random::Seed(static_cast<uint64_t>(seed));
    Start(level ? level : "");
    FairPlayer player(static_cast<uint64_t>(seed));
    int tick = 0;
    std::string before;
    for (; tick < to * Time::kTicksPerSecond; ++tick) {
        tapsTheWayOn = tick % read < 10;
        PlayOn(player, Style::Fair);
        const bool playing = InLevel() && Playing();
        const std::string now = InLevel() ? Level() : "-";
        if (now != before) std::printf("%06d %s\n", tick, now.c_str());
        before = now;
        if (auto visit = Ended())
            std::printf("%06d %s %s %.0f s by %s, health %.2f, %d coins\n", tick, visit->level.c_str(),
                        visit->won ? "won" : "LOST", visit->seconds, visit->killer.c_str(),
                        visit->healthAfter, visit->coins);
        std::fflush(stdout);
        if (tick < 300 || tick < from * Time::kTicksPerSecond || tick % (playing ? step * 2 : step) != 0)
            continue;
        char name[64];
        std::snprintf(name, sizeof name, "/%06d.png", tick);
        Save(folder + name);
    }
    End();
}

// Looks at everything for a while before he touches it.
TEST_F(ZzStranger, Dwells) {
    const std::string folder = std::getenv("ZZ_DIR");
    const char* level = std::getenv("ZZ_LEVEL");
    Random::Seed(static_cast<uint64_t>(Number("ZZ_SEED", 1)));
    Start(level ? level : "");
    FairPlayer player(static_cast<uint64_t>(Number("ZZ_SEED", 1)));
    const int to = Number("ZZ_TO", 200) * Time::kTicksPerSecond,
              from = Number("ZZ_FROM", 0) * Time::kTicksPerSecond;
    std::string before;
    int shopped = 0, idle = 0, tick = 0;
    for (; tick < to; ++tick) {
        const UIProposalScreen* shop = UIProposalScreen::instance.Get();
        const bool inShop = InLevel() && shop && shop->baseObject->ActiveSelf();
        const bool menu =
            InLevel() && LevelFlowController::instance && !LevelFlowController::instance->LevelStarted();
        const std::string now = InLevel() ? Level() : "-";
        if (now != before) {
            std::printf("%06d %s\n", tick, now.c_str());
            shopped = idle = 0;
        }
        before = now;
        bool wait = false;
        if (inShop && shopped < 6 * Time::kTicksPerSecond) {
            ++shopped;
            wait = true;
        } else if (menu && !inShop && idle < 7 * Time::kTicksPerSecond) {
            ++idle;
            wait = true;
        }
        if (wait) {
            LetGo();
            Game().Tick();
        } else {
            tapsTheWayOn = tick % 360 < 10;
            PlayOn(player, Style::Fair);
            (void)Ended();
        }
        std::fflush(stdout);
        if (tick < 300 || tick < from || tick % (InLevel() && Playing() ? 270 : 60) != 0) continue;
        char name[64];
        std::snprintf(name, sizeof name, "/%06d.png", tick);
        Save(folder + name);
    }
    End();
}
}  // namespace game
