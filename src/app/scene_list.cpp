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

// Contracts (packs of levels) and towers share level files, but may replace some of the guards there.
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
    // A level without an entrance is a place to try things out: it has no flow and no menus.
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

// With --level the player only visits a level: the contract, the hero and all that the hero carries stay as
// they were saved, whatever happens in that level.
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

// Without a name, starts where the player stopped. With one, the player's place among the contracts changes
// only until the game ends; the next run begins at the old place.
void StartLevels(const std::string& level) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    LevelManager::Init(road);
    if (level.empty()) return LevelManager::GameStart();
    LeaveRunAsSaved();
    // In the tower's hub the hero can't walk, so the level is played as one of the main game.
    if (CurrentFlow() == LevelFlowType::EventTower) ChangeFlow(LevelFlowType::Core);
    CoreLoopFlowState& flow = *CoreLoopFlowState::instance;
    if (const std::optional<CoreLoopPack::LevelPlace> place = road.FindLevel(level)) {
        flow.CurrentPackIndex.SetValue(place->pack);
        flow.CurrentLevelIndex.SetValue(place->level);
    }
    // The lesson about heroes must not come before a level that the player asked for.
    PrefsWrapperBool& lesson = TutorialState::instance->AnimationFirstTime;
    KeyValueStore::Shared().LeaveAsSaved(lesson.Key);
    lesson.SetValue(false);
    // After an update the game would begin the level's pack anew, but the player asked for this very level.
    GameUpdateService::CommitUpdate(GameUpdateService::GameService::LevelManager);
    World::Current().LoadScene(level);
}

// The system names its language like "de_DE.UTF-8". Without --language, a game without a window is in English
// everywhere.
std::string LanguageOf(const RunOptions& options) {
    if (!options.language.empty()) return options.language;
    if (options.WithoutWindow()) return "en";
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const std::string set = std::getenv(name) ? std::getenv(name) : ""; set.size() > 1)
            return set.substr(0, 2);
    return "en";
}

// The cloud is a folder on this computer, so the player can sign in to it without the internet.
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
    // Reads these files now, so that a mistake in them ends the game with a message, and not behind the
    // loading screen.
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
    world.System<Steering>();  // the player may steer before the first level is there
}

}  // namespace game
