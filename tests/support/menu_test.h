#pragma once
#include <algorithm>

#include "engine/canvas/rect_transform.h"
#include "engine/data/record.h"
#include "engine/input/input.h"
#include "game/base/routines.h"
#include "game/base/timer_service.h"
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/menu/main_menu.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/ui/window/ui_system.h"
#include "support/saved_game.h"
#include "templates/boot/game_objects.h"
#include "templates/level/flow/managers.h"
#include "templates/ui/hud/hud.h"
#include "templates/ui/icons/game_icons.h"

// All windows of the game over a level in which nothing happens: its intro takes half a second, and then it
// waits for the player.
class MenuTest : public SavedGameTest {
protected:
    static constexpr engine::Vec2 kMiddle{0.5f, 0.6f};  // of the screen, where no button is

    MenuTest() {
        using namespace game;
        Input::SetScreen({540, 960});
        RegisterGameIcons();
        world.Persistent().Create("game").AddComponent<CoroutineHost>();
        LevelManager::Init(CoreLoopPack::Shared());
        RemoteConfigInitter::PurchasesSettings = std::make_shared<PurchasesSettings>(
            ReadContentRecord<PurchasesSettings>("config/z_purchases_settings.json"));
        world.SetSceneSource([this](const std::string& path) -> SceneRecipe {
            if (path == "windows") return {[this](Scene& scene) { BuildWindows(scene); }, ""};
            return {[this](Scene& scene) { BuildLevel(scene); }, "windows"};
        });
    }
    ~MenuTest() override {
        game::Pellum::CloseAdvert(false);
        game::LevelFlowController::EventGameplayStarted.Clear();
        game::RemoteConfigInitter::PurchasesSettings.reset();
    }

    // Loads the level and waits for its menu, which is open afterwards unless something comes before it.
    void StartLevel(game::MainMenuParameters parameters = {}) {
        parameters_ = parameters;
        game::LevelFlowController::EventGameplayStarted.Clear();
        game::LevelFlowController::EventGameplayStarted.Add(nullptr, [this] { ++starts; });
        starts = 0;
        world.LoadScene("level");
        Pass(2.5f);
    }
    // Let a test add windows, and objects that they need, before the level begins.
    std::function<void(engine::SceneObject& windows)> addWindows;
    std::function<void(engine::Scene&)> setUpWindows;
    int starts = 0;  // how often play began

    // --- the player; places are parts of the screen from its upper left corner
    void Touch(engine::Vec2 place, int ticks = 3) {
        engine::Input::Press(0, place);
        world.Tick(ticks);
        engine::Input::Release(0);
        world.Tick(2);
    }
    void Tap(const engine::Component& button) {
        const engine::Vec2 at = button.Object().Rectangle()->CenterOnScreen() / engine::Input::ScreenSize();
        Touch({at.x, 1 - at.y});
    }
    template <typename Window>
    static Window& Get() {
        return game::UISystem::Get<Window>();
    }
    template <typename Window>
    static bool IsOpen() {
        return game::UISystem::IsOpened<Window>();
    }

private:
    class QuietMode final : public game::GameMode {
    public:
        QuietMode(game::GameModeType type, const game::MainMenuParameters& parameters)
            : GameMode(type), parameters_(parameters) {}
        void Init() override {}
        void StartIntro() override {
            game::SingletonTimer::AddTimer(0.5f, [] { EventIntroEnded(); });
        }
        void OnStartLevel() override { EventStartGameplay(); }
        bool IsContractStartLevel() const override { return false; }
        void WinLevel() override {}
        void GetMainMenuParameters(bool& hasMenu, game::MainMenuParameters& parameters) const override {
            hasMenu = true;
            parameters = parameters_;
        }

    private:
        game::MainMenuParameters parameters_;
    };

    void BuildLevel(engine::Scene& scene) {
        using namespace game;
        Gameplay::introStarted = false;
        AddManagers(scene);
        SceneObject& flow = scene.Create("Flow");
        flow.AddComponent<CoreLoopFlow>();
        flow.AddComponent<LevelManager>();
        flow.AddComponent<RewardAdder>();
        flow.AddComponent<GameModeController>([&](GameModeController& controller) {
            for (int type = 0; type <= static_cast<int>(GameModeType::Frozen); ++type)
                controller.gameModes.push_back(
                    std::make_unique<QuietMode>(static_cast<GameModeType>(type), parameters_));
        });
        flow.AddComponent<LevelFlowController>();
        flow.AddComponent<ReviveController>();
        BuildHud(scene);
    }
    void BuildWindows(engine::Scene& scene) {
        game::BuildCoreScene(scene);
        if (addWindows) addWindows(*scene.Find("Windows"));
        if (setUpWindows) setUpWindows(scene);
    }

    game::MainMenuParameters parameters_;
};
