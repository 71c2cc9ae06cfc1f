#include <malloc.h>

#include <cstring>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/core/random.h"
#include "engine/input/input_script.h"
#include "engine/render/render_system.h"
#include "engine/window/window.h"
#include "support/allocation_counter.h"
#include "support/played_game.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

using namespace game;

namespace {

// Bytes on the heap.
size_t MemoryInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

class SameGameTest : public PlayedGame {
protected:
    struct Placed {
        std::string name;
        Pose pose;
    };
    using Picture = std::function<void(int tick)>;

    // Returns where everything stands after the hero ran about. `draw` may draw the game now and then.
    std::vector<Placed> Play(const std::string& level, const Picture& draw = nullptr) {
        constexpr int kFirstTouch = 130, kTicks = 700;
        Vec3 start = kZero;
        InputScript script = InputScript::Parse(
            "130 press 0.5 0.75\n160 move 0.62 0.7\n250 move 0.5 0.6\n550 release\n"
            "560 press 0.4 0.8\n570 move 0.3 0.7\n",
            "steps");
        Random::Seed(7);
        Start(level);
        for (int tick = 1; tick <= kTicks; ++tick) {
            if (tick == kFirstTouch) start = HeroPlace();
            script.Feed(tick);
            Game().Tick();
            if (draw) draw(tick);
        }
        EXPECT_EQ(Level(), level);
        EXPECT_GT(glm::distance(HeroPlace(), start), 1) << "he ran";
        std::vector<Placed> all;
        for (SceneObject* root : Game().ActiveScene().Roots())
            root->Visit([&](SceneObject& object) {
                all.push_back({object.Name(), object.WorldPose()});
                return true;
            });
        End();
        return all;
    }

    static void ExpectSame(const std::vector<Placed>& first, const std::vector<Placed>& second) {
        ASSERT_EQ(first.size(), second.size());
        for (size_t i = 0; i < first.size(); ++i)
            ASSERT_EQ(std::memcmp(&first[i].pose, &second[i].pose, sizeof(Pose)), 0)
                << "object " << i << " of " << first.size() << ", '" << second[i].name << "', stands at "
                << glm::distance(first[i].pose.position, second[i].pose.position) << " m from before";
    }
};

}  // namespace

TEST_F(SameGameTest, TheSameInputGivesTheSameGameHoweverOftenItIsDrawn) {
    for (const char* level : {"room", "deep_freeze_2"}) {
        SCOPED_TRACE(level);
        const std::vector<Placed> unseen = Play(level);
        EXPECT_GT(unseen.size(), 100u);
        ExpectSame(unseen, Play(level));

        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window window({.width = 540, .height = 960});
        ExpectSame(unseen, Play(level, [&](int tick) {
                       if (tick % 53 && tick % 70) return;  // at no even rate
                       Game().SetDrawPart(static_cast<float>(tick % 10) / 10);
                       Game().System<RenderSystem>().Draw();
                   }));
    }
}

TEST_F(SameGameTest, LoadingALevelAgainAndAgainLeavesNothingBehind) {
    constexpr int kLoads = 20;
    for (const char* level : {"room", "deep_freeze_2"}) {
        Start(level);
        ASSERT_TRUE(PassUntil([&] { return Level() == level; }));
        const auto load = [&](int times) {
            for (; times > 0; --times) {
                Game().LoadScene(level);
                Game().Tick(5);
            }
            return MemoryInUse();
        };
        load(kLoads);
        auto grows = [&, before = load(kLoads)]() mutable {
            const size_t now = load(kLoads);
            return now > std::exchange(before, now) + 4096;
        };
        // Once in a while something needs more room than ever before; a leak adds up each time.
        EXPECT_FALSE(grows() && grows() && grows()) << level;
        End();
    }
}

TEST_F(SameGameTest, ASteadyTickAsksForNoMemory) {
    for (const char* level : {"room", "night_shift_2"}) {  // before any live event beckons in the menu
        Start(level);
        ASSERT_TRUE(PassUntil([&] { return Level() == level; }));
        PlayerTargetUnit::instance->DisableTargeting();  // a fight allocates memory
        Pass(20);
        const AllocationCounter allocations;
        Pass(10);
        EXPECT_EQ(allocations.Count(), 0) << level;
        End();
    }
}
