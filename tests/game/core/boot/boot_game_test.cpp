#include "game/core/boot/boot_game.h"

#include <gtest/gtest.h>

#include "engine/canvas/canvas.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/render_settings.h"
#include "engine/store/key_value_store.h"
#include "game/base/game_update_service.h"
#include "game/core/boot/benchmark_scene.h"
#include "game/core/boot/loading_screen.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/music_player.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/window/ui_system.h"
#include "support/world_test.h"
#include "templates/boot/boot_scenes.h"
#include "templates/level/flow/managers.h"

using namespace game;

namespace {
// The least of a level that the shared scene needs.
class Level : public SingletonMono<Level> {};
void BuildLevel(Scene& scene) {
    AddManagers(scene);
    SceneObject& level = scene.Create("Level");
    level.AddComponent<Level>();
    level.AddComponent<CoreLoopFlow>();
    level.AddComponent<LevelManager>();
}

class BootGameTest : public WorldTest {
protected:
    BootGameTest() {
        KeyValueStore::Shared().Close();
        world.SetSceneSource([this](const std::string& path) {
            loads.push_back(path);
            if (auto scene = FindBootScene(path)) return *scene;
            return SceneRecipe{BuildLevel, kCoreScene};
        });
        options.startLevels = [this] {
            LevelManager::Init(CoreLoopPack::Shared());
            GameUpdateService::CommitUpdate(GameUpdateService::GameService::LevelManager);
            world.LoadScene("level");
        };
    }
    ~BootGameTest() override {
        KeyValueStore::Shared().Close();
        GraphicsSettings::SetQualityLevel(2);
    }

    int TicksToLevel() {
        int ticks = 0;
        while (!Level::instance && ticks < 10000) {
            world.Tick();
            ++ticks;
        }
        return ticks;
    }
    template <typename T>
    size_t CountOf() {
        return world.FindAll<T>(true).size();
    }

    BootOptions options;
    std::vector<std::string> loads;
};
using Scenes = std::vector<std::string>;
}  // namespace

TEST_F(BootGameTest, MeasuresTheDeviceAtTheFirstLaunchAndAFewTimesMoreAfterAPoorResult) {
    BootGame(world, options);
    TicksToLevel();
    EXPECT_EQ(loads, (Scenes{kGameLoading, kLoadingScreen, kBenchmarkScene, "level", kCoreScene}));
    EXPECT_EQ(GraphicsSettings::QualityLevel(), 2) << "without a window there is nothing to measure";

    QualityLevelSetup::StoreBenchmark(BenchmarkResult::Medium);
    for (int repeat = 0; repeat < 5; ++repeat) {
        EXPECT_TRUE(QualityLevelSetup::BenchmarkNeeded()) << "it may have been busy";
        QualityLevelSetup::StoreBenchmark(BenchmarkResult::Low);
    }
    loads.clear();
    world.LoadScene(kGameLoading);
    world.Tick();
    EXPECT_LT(TicksToLevel(), 1.6f * Time::kTicksPerSecond);
    EXPECT_EQ(loads, (Scenes{kGameLoading, kLoadingScreen, "level", kCoreScene}));
    EXPECT_EQ(GraphicsSettings::QualityLevel(), 1);
}

TEST_F(BootGameTest, ManagersOutliveTheScenesAndStayAlone) {
    options.withLoadingScreen = false;
    BootGame(world, options);
    EXPECT_LE(TicksToLevel(), 3);
    const Ref<MusicPlayer> music = MusicPlayer::instance;
    GameState* const state = &GameStateManager::GameState();
    for (int i = 0; i < 10; ++i) {
        world.LoadScene(i == 5 ? kGameLoading : "level");  // once the first scene, as after a reset
        world.Tick(3);
        ASSERT_EQ(CountOf<GameStateManager>(), 1u);
        ASSERT_EQ(CountOf<MusicPlayer>(), 1u);
        ASSERT_EQ(CountOf<AudioManager>(), 1u);
        ASSERT_EQ(CountOf<UISystem>(), 1u);
        ASSERT_EQ(world.Scenes().size(), 2u) << "the level and one shared scene";
    }
    EXPECT_EQ(MusicPlayer::instance, music);
    EXPECT_EQ(&GameStateManager::GameState(), state);
    EXPECT_TRUE(CloudSaveManager::instance);
}

TEST_F(BootGameTest, NothingHappensBeforeThePublisherAnswers) {
    BootGame(world, options);
    Pellum::isInitialized = false;
    world.Tick(1000);
    EXPECT_EQ(world.ActiveScene().Path(), kGameLoading);
    Pellum::isInitialized = true;
    world.Tick(3);
    EXPECT_EQ(world.ActiveScene().Path(), kLoadingScreen);
    EXPECT_EQ(CountOf<AudioManager>(), 0u) << "the shared scene belongs to levels";
}

TEST(Benchmark, TheAveragePictureRateGivesTheQuality) {
    EXPECT_EQ(BenchmarkScene::Judge({30, 60}), BenchmarkResult::High);
    EXPECT_EQ(BenchmarkScene::Judge({44.9f}), BenchmarkResult::Medium);
    EXPECT_EQ(BenchmarkScene::Judge({30}), BenchmarkResult::Medium);
    EXPECT_EQ(BenchmarkScene::Judge({29.9f}), BenchmarkResult::Low);
    EXPECT_EQ(BenchmarkScene::Judge({20, std::numeric_limits<float>::infinity()}), BenchmarkResult::Low);
    EXPECT_EQ(BenchmarkScene::Judge({}), std::nullopt);
}

TEST_F(BootGameTest, ASlowDeviceIsSparedFurShadowsAndTheStreet) {
    SceneObject& fur = Create("fur");
    SceneObject& hidden = fur.AddChild("hidden");
    MeshRenderer& renderer = hidden.AddComponent<MeshRenderer>();
    hidden.SetActive(false);
    SceneObject& street = Create("street");
    SceneObject& other = Create("other");
    const std::vector<LocationChangeInfo> changes{
        {"fur_carpet", &fur}, {"street_background", &street}, {"street_background_2", &other}};

    GraphicsSettings::SetQualityLevel(1);
    QualityLevelSetup::SetQuality(changes);
    EXPECT_TRUE(renderer.castsShadows);
    EXPECT_TRUE(street.ActiveSelf());
    GraphicsSettings::SetQualityLevel(0);
    QualityLevelSetup::SetQuality(changes);
    EXPECT_FALSE(renderer.castsShadows);
    EXPECT_FALSE(street.ActiveSelf());
    EXPECT_TRUE(other.ActiveSelf());
}
