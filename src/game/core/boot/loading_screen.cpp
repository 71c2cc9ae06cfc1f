#include "game/core/boot/loading_screen.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/text.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/boot/benchmark_scene.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/publisher/pellum.h"

namespace game {
namespace {
constexpr float kBarWidth = 550;  // canvas units
constexpr float kFull = 1.055f;   // a little more than full, so that no gap is left

// The x of the coloured part at which this fraction of the bar is full.
float BarX(float part) { return part * kBarWidth - 565; }
}  // namespace

void GameStartCustom::OnStarted() { StartRoutine(Load()); }

Routine GameStartCustom::Load() {
    SetBar(0);
    co_await Until([] { return Pellum::isInitialized; });
    co_await tween::To(
        splashScreenCanvasGroup.Get(), [group = splashScreenCanvasGroup] { return group->alpha; },
        [group = splashScreenCanvasGroup](float alpha) { group->alpha = alpha; }, 0, 0.3f);
    co_await Seconds(0.3f);
    co_await MoveBar(0.3f, 0.3f);
    co_await MoveBar(0.7f, 0.4f);
    co_await CloudSaveManager::instance->Init();
    co_await MoveBar(0.9f, 0.2f);
    if (QualityLevelSetup::BenchmarkNeeded()) {
        World::Current().EventSceneLoaded.Add<&GameStartCustom::RunBenchmark>(this);
        World::Current().LoadSceneBeside(kBenchmarkScene);
        SetBar(0.95f);
    } else {
        StartGame();
    }
}

void GameStartCustom::RunBenchmark(Scene& loaded) {
    if (loaded.Path() != kBenchmarkScene) return;
    World::Current().EventSceneLoaded.Remove<&GameStartCustom::RunBenchmark>(this);
    BenchmarkScene::instance->RunBenchmark(
        [self = Ref<GameStartCustom>(this)](std::optional<BenchmarkResult> result) {
            if (self) self->OnBenchmarkCompleted(result);
        });
}

void GameStartCustom::OnBenchmarkCompleted(std::optional<BenchmarkResult> result) {
    if (result) QualityLevelSetup::StoreBenchmark(*result);
    StartGame();
}

void GameStartCustom::StartGame() {
    SetBar(kFull);
    QualityLevelSetup::ApplyStoredQuality();
    startLevels();
}

void GameStartCustom::SetBar(float part) {
    tween::Kill(bar.Get(), true);
    bar->SetLocalPosition({BarX(part), 0, 0});
}

Routine GameStartCustom::MoveBar(float part, float seconds) {
    tween::Kill(bar.Get(), true);
    co_await tween::MoveLocal(*bar, tween::Axis::X, BarX(part), seconds);
}

// --- how the screen is built

namespace {
const Color kNight = Color::Hex(0x1b1f3b);
const Color kDusk = Color::Hex(0x3b2f63);
const Color kLamp = Color::Hex(0xffc94a);

void AddPicture(SceneObject& parent, const std::string& name, Color color, const RectStyle& style,
                const std::function<void(RectTransform&)>& place) {
    RectTransform& rect = AddRect(parent, name);
    place(rect);
    rect.Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
        image.style = style;
        image.raycastTarget = false;
    });
}

void AddTitle(SceneObject& parent) {
    RectTransform& title = AddRect(parent, "Title").SetSizeDelta({960, 420}).SetAnchoredPosition({0, 260});
    title.Object().AddComponent<Text>([](Text& text) {
        text.text = "SNEAK\n<color=#ffc94a>OUT</color>";
        text.fontSize = 190;
        text.lineSpacing = 0.82f;
        text.shadowOffset = {0, -10};
        text.shadowSoftness = 4;
    });
}
}  // namespace

void BuildLoadingScreen(Scene& scene, std::function<void()> startLevels) {
    // Without a camera the screen would be cleared to black.
    scene.Create("Camera").AddComponent<Camera>([](Camera& camera) { camera.clearColor = kNight; });

    SceneObject& screen = scene.Create("Loading screen");
    screen.AddComponent<Canvas>([](Canvas& canvas) { canvas.order = 100; });
    AddPicture(screen, "Background", kDusk, {.below = kNight}, [](RectTransform& rect) { rect.Stretch(); });
    AddTitle(screen);

    const Vec2 barPlace{0, -420};
    AddPicture(screen, "Bar rim", Color::Hex(0x0f1126), {.radius = 40}, [&](RectTransform& rect) {
        rect.SetSizeDelta({kBarWidth + 20, 64}).SetAnchoredPosition(barPlace);
    });
    RectTransform& hole =
        AddRect(screen, "Bar").SetSizeDelta({kBarWidth - 2, 44}).SetAnchoredPosition(barPlace);
    hole.Object().AddComponent<Mask>([](Mask& mask) { mask.radius = 22; });
    AddPicture(hole.Object(), "Fill", kLamp, {.radius = 22, .below = Color::Hex(0xff9d2e)},
               [](RectTransform& rect) { rect.SetSizeDelta({kBarWidth + 30, 44}); });

    RectTransform& splash = AddRect(screen, "Splash").Stretch();
    CanvasGroup& group = splash.Object().AddComponent<CanvasGroup>();
    AddPicture(splash.Object(), "Cover", kNight, {}, [](RectTransform& rect) { rect.Stretch(); });

    screen.AddComponent<GameStartCustom>([&](GameStartCustom& start) {
        start.bar = hole.Object().Find("Fill");
        start.splashScreenCanvasGroup = &group;
        start.startLevels = std::move(startLevels);
    });
}

}  // namespace game
