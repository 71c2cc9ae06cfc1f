#include "app/scene_list.h"

#include <algorithm>
#include <cstdlib>

#include "app/run_options.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/game_update_service.h"
#include "game/character/steering.h"
#include "game/core/boot/boot_game.h"
#include "game/core/cloud/cloud_folder.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/cloud/cloud_worker.h"
#include "game/core/save/deep_save.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_pack.h"
#include "game/economy/economy_assets.h"
#include "game/events/battlepass/battle_pass_config.h"
#include "game/events/framework/live_event.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/events/quests/quest_config.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/menu/login_button.h"
#include "game/player/perks/companion_perks.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/level_manager.h"
#include "game/road/progression/missions_pack.h"
#include "game/tools/analytics/analytics_tracker.h"
#include "game/tools/debug/debug_menu.h"
#include "templates/boot/boot_scenes.h"
#include "templates/boot/things.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/events/tower/tower_hub.h"
#include "templates/level/flow/level_frame.h"
#include "templates/offers/shop_tiles.h"
#include "templates/ui/icons/game_icons.h"

namespace game {
namespace {

// A contract or tower may send guards of its own to levels that others play too.
void RelieveGuards(LevelLayout& layout, const std::string& path) {
    if (CurrentFlow() == LevelFlowType::EventTesla)
        return layout.RelieveGuards(TeslaEventFlow::GetTowerPack().Relief());
    if (CurrentFlow() != LevelFlowType::Core) return;
    const int contract = CoreLoopFlowState::instance->CurrentPackIndex.Value();
    const LevelPack& pack = CoreLoopPack::Shared().GetLevelPack(contract);
    const auto isThis = [&](const LevelInfo& level) { return level.scene.scenePath == path; };
    if (std::ranges::any_of(pack.levelsQueue, isThis)) layout.RelieveGuards(pack.relief);
}

SceneRecipe FindLevel(const std::string& path) {
    LevelLayout layout = LevelLayout::Load(path);
    RelieveGuards(layout, path);
    CheckLevel(layout, ThingCatalogue::Shared());
    // A level without an entrance is a range to try things in: it has no flow and no menus.
    const bool isLevel = layout.Has("entrance");
    return {[layout = std::move(layout), isLevel](Scene& scene) {
                BuildLevel(scene, layout, ThingCatalogue::Shared());
                if (isLevel) BuildLevelFrame(scene);
            },
            isLevel ? kCoreScene : ""};
}

SceneRecipe FindScene(const std::string& path) {
    if (const std::optional<SceneRecipe> scene = FindBootScene(path)) return *scene;
    if (path == kTowerHub) return SceneRecipe{BuildTowerHub, kCoreScene};
    return FindLevel(path);
}

// The contract waits as it was saved, and so does the hero with all that he carries: this time he only looks
// at another level, whatever becomes of him there.
void LeaveRunAsSaved() {
    const auto leave = [](const auto& value) {
        KeyValueStore& store = KeyValueStore::Shared();
        store.LeaveAsSaved(value.Key);
        if constexpr (requires { value.DeepSaveKey(); }) {
            store.LeaveAsSaved(value.DeepSaveKey());
            store.LeaveAsSaved(value.EventDeepSaveKey());
        }
    };
    const auto leaveAll = [&](auto&... parts) { (ForEachSavedValue(parts, leave), ...); };
    GameState& saved = GameStateManager::GameState();
    leaveAll(saved.LevelManagerState, saved.CoreLoopFlowState, saved.MissionFlowState.FormerHero,
             saved.HeroManagerState.SelectedHero, saved.HeroManagerState.WeaponStored, saved.CharacterState,
             saved.PlayerInventoryItemsState, saved.HostagesState, saved.ProposalManagerState.Level,
             saved.ProposalManagerState.Number);
}

// Without a name: where the player stopped. A level of the road is his place until the game ends; the next
// one begins where he was before.
void StartLevels(const std::string& level) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    LevelManager::Init(road);
    if (level.empty()) return LevelManager::GameStart();
    LeaveRunAsSaved();
    // Nobody walks in the tower's hub.
    if (CurrentFlow() == LevelFlowType::EventTower) ChangeFlow(LevelFlowType::Core);
    CoreLoopFlowState& flow = *CoreLoopFlowState::instance;
    if (const std::optional<CoreLoopPack::LevelPlace> place = road.FindLevel(level)) {
        flow.CurrentPackIndex.SetValue(place->pack);
        flow.CurrentLevelIndex.SetValue(place->level);
    }
    // Whoever wants to see a level wants no lesson about heroes before it.
    PrefsWrapperBool& lesson = TutorialState::instance->AnimationFirstTime;
    KeyValueStore::Shared().LeaveAsSaved(lesson.Key);
    lesson.SetValue(false);
    // A new version begins its pack afresh, but not when somebody wants to see this very level.
    GameUpdateService::CommitUpdate(GameUpdateService::GameService::LevelManager);
    World::Current().LoadScene(level);
}

// The system names its language like "de_DE.UTF-8". What is played without a window reads the same
// everywhere.
std::string LanguageOf(const RunOptions& options) {
    if (!options.language.empty()) return options.language;
    if (options.WithoutWindow()) return "en";
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const std::string set = std::getenv(name) ? std::getenv(name) : ""; set.size() > 1)
            return set.substr(0, 2);
    return "en";
}

// A folder is reached without the internet.
void OpenCloud(const RunOptions& options) {
    CloudSaveManager::account.reset();
    UILoginButton::HasInternet = &IsNetworkReachable;
    if (options.cloud.empty()) return;
    CloudSaveManager::account = std::make_shared<CloudFolder>(options.cloud, ThisComputer());
    UILoginButton::HasInternet = [] { return true; };
    CloudWorker::patience =
        std::chrono::microseconds(options.WithoutWindow() ? 1'000'000 / Time::kTicksPerSecond : 0);
}

}  // namespace

void StartGame(World& world, const RunOptions& options) {
    RegisterGameIcons();
    AddAllThings(ThingCatalogue::Shared());
    // A mistake in these ends the game here, with a message, and not behind the loading screen.
    EconomyAssets::Shared();
    CoreLoopPack::Shared();
    MissionsPack::Shared();
    QuestConfig::Shared();
    BattlePassConfig::Shared();
    IceBaseFlowPack::Shared();
    ReadShopItems();
    RewardsAudioPack::Default();
    FigureClips();
    for (const auto& event : LiveEvent::All()) {
        event->SetUp();
        event->Settings();
    }
    SetUpTowers();
    AnalyticsTracker::OnGameStarting();
    UIDebugMenu::staysActive = TurretSpawnPerk::withKey = options.debug;
    OpenCloud(options);
    world.SetSceneSource(FindScene);
    BootGame(world, {.language = LanguageOf(options),
                     .withLoadingScreen = options.level.empty(),
                     .startLevels = [level = options.level] { StartLevels(level); }});
    world.System<Steering>();  // a thumb may pull before the first level is there
}

}  // namespace game
