#include "game/tools/debug/debug_pages.h"

#include "engine/core/random.h"
#include "engine/render/effects/debug_lines.h"
#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/core/publisher/pellum.h"
#include "game/core/text/localize_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/tuning/adaptive_difficulty_calculator.h"
#include "game/enemies/tuning/enemy_data_manager.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/money_placers.h"
#include "game/level_content/hazards/level_variants.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/level_manager.h"
#include "game/tools/debug/debug_menu.h"
#include "game/tools/debug/hotkeys.h"
#include "game/tools/debug/testers.h"
#include "game/ui/hud/ui_controller.h"
#include "game/ui/window/ui_system.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/widgets/button.h"

namespace game {
namespace {

using Builder = UIDebugConstructorExtensions;
using Hotkey = DebugHotkeysConstants;

// Widgets report their value even when it is the old one. Then `act` isn't called, so that it doesn't
// overwrite what the game has set by itself.
template <typename T, typename Act>
std::function<void(T)> WhenChanged(T initial, Act act) {
    return [last = std::make_shared<T>(initial), act](T value) {
        if (std::exchange(*last, value) != value) act(value);
    };
}

template <typename Act>
UIDebugToggleWidget& AddToggle(UIDebugGroup* group, const std::string& label, bool initial, Act act,
                               const std::string& hotkey = "") {
    return *Builder::AddToggleWidget(group, label, hotkey, initial, WhenChanged(initial, act));
}

// The difficulty of the contracts; missions have one of their own.
AdaptiveDifficultyCalculator* Adaptive() {
    return EnemyDataManager::instance ? EnemyDataManager::instance->adaptiveCalculator.Get() : nullptr;
}

void SetCoinsMultiplier(float multiplier) {
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (LootOnDeath* loot = enemy ? enemy->GetComponent<LootOnDeath>() : nullptr)
            loot->RewardMultiplier = multiplier;
}

void DbgGetHit() {
    constexpr float kDamage = 10;
    const Vec3 direction =
        Normalized({Random::Range(-1.0f, 1.0f), Random::Range(0.0f, 1.0f), Random::Range(-1.0f, 1.0f)});
    PlayerStatsHandler::instance->GetHit(HitType::UnreflectableDirect, nullptr, kDamage, direction);
}

void ShowBlood(bool show) {
    if (BloodController* blood = World::Current().FindFirst<BloodController>()) blood->ShowBlood(show);
}
void LayCoins() {
    for (const auto& place : MoneyManager::instance->moneyGenerators)
        if (place) place->Generate({.count = 10, .valueOfEach = 5});
}
void EnableAttacker(bool enable) { AttackerModule::instance->SetEnabled(enable); }

// Adds experience as if the hero had picked it up. Only levels with zombies to survive use it.
void AddExperience() {
    constexpr int kAmount = 10;
    RewardAdder::instance->AddGoldMultiplied({RewardType::SurvivalExperience, kAmount}, "debug");
}

void DebugLoadPack(int contract) {
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(contract);
    CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(0);
    PlayerInventory::ClearPrefs();
    ProposalManager::ClearProposals();
    LevelManager::instance->LoadSavedData();
    LevelManager::instance->LoadLevel();
}

}  // namespace

Routine DebugPages::Build() {
    co_await NextTick();
    co_await NextTick();
    if (!UIDebugMenu::instance) co_return;
    ListenToHotkeys();
    BuildContracts(UIDebugMenu::GetPageGroup(0));
    BuildGameplay(UIDebugMenu::GetPageGroup(0));
    BuildView();
    BuildLanguages(UIDebugMenu::GetPageGroup(1));
    BuildCamera(UIDebugMenu::GetPageGroup(2));
    BuildDifficulty(UIDebugMenu::GetPageGroup(2));
    BuildInventory(UIDebugMenu::GetPageGroup(3));
    BuildQuests(UIDebugMenu::GetPageGroup(4));
    BuildEvents(UIDebugMenu::GetPageGroup(5));
    BuildTests(UIDebugMenu::GetPageGroup(6));
}

void DebugPages::ListenToHotkeys() {
    using Hotkeys = DebugPlayHotkeys;
    LevelManager* levels = LevelManager::instance.Get();
    Hotkeys::DebugNextLevel.Add<&LevelManager::DebugNextLevel>(levels);
    Hotkeys::DebugPrevLevel.Add<&LevelManager::DebugPreviousLevel>(levels);
    Hotkeys::DebugNextContract.Add<&LevelManager::DebugNextContract>(levels);
    Hotkeys::DebugPrevContract.Add<&LevelManager::DebugPreviousContract>(levels);
    Hotkeys::DebugNextLastLevel.Add<&LevelManager::DebugNextLastLevel>(levels);
    Hotkeys::ReloadScene.Add<&LevelManager::DebugRestartLevel>(levels);
    Hotkeys::WinLevel.Add<&GameModeController::WinLevelDebug>(GameModeController::instance.Get());
    Hotkeys::NextWeapon.Add<&PlayerInventory::DebugNextWeapon>(PlayerInventory::instance.Get());
    Hotkeys::PrevWeapon.Add<&PlayerInventory::DebugPreviousWeapon>(PlayerInventory::instance.Get());
    Hotkeys::UpgradeWeapon.Add<&PlayerInventory::DebugTakeUpgrade>(PlayerInventory::instance.Get());
    Hotkeys::AddHealthArmorMax.Add<&PlayerStatsHandler::AddHealthArmorMax>(
        PlayerStatsHandler::instance.Get());
    Hotkeys::GetHit.Add(this, &DbgGetHit);
    Hotkeys::AddExperience.Add(this, &AddExperience);
    Hotkeys::KillAllEnemies.Add<&EnemyCollection::KillAll>(EnemyCollection::instance.Get());
}

// --- where the player is

void DebugPages::BuildContracts(UIDebugGroup* page) {
    const auto go = [](void (LevelManager::*step)()) {
        return [step] { (LevelManager::instance.Get()->*step)(); };
    };
    const auto load = [](const char* scene) { return [scene] { World::Current().LoadScene(scene); }; };
    Builder::AddLabel(page, "CONTRACTS");
    UIDebugGroup* row = Builder::AddHorizontalGroup(page);
    Builder::AddButtonWidget(row, "NEXT LEVEL", Hotkey::NextLevel, go(&LevelManager::DebugNextLevel));
    Builder::AddButtonWidget(row, "NEXT CONTRACT", Hotkey::NextContract,
                             go(&LevelManager::DebugNextContract));
    Builder::AddButtonWidget(row, "RESTART LEVEL", Hotkey::ReloadScene, go(&LevelManager::DebugRestartLevel));
    Builder::AddButtonWidget(row, "TO TEST LEVEL", load("armoury"));
    row = Builder::AddHorizontalGroup(page);
    Builder::AddButtonWidget(row, "PREV LEVEL", Hotkey::PrevLevel, go(&LevelManager::DebugPreviousLevel));
    Builder::AddButtonWidget(row, "PREV CONTRACT", Hotkey::PrevContract,
                             go(&LevelManager::DebugPreviousContract));
    Builder::AddButtonWidget(row, "LAST LEVEL", Hotkey::LastLevel, go(&LevelManager::DebugNextLastLevel));
    Builder::AddButtonWidget(row, "RESET GAME", go(&LevelManager::ResetGame));
    row = Builder::AddHorizontalGroup(page);
    Builder::AddButtonWidget(row, "TEST ENEMIES LEVEL", load("enemies"));
    Builder::AddButtonWidget(row, "WIN LEVEL", Hotkey::WinLevel,
                             [] { GameModeController::instance->WinLevelDebug(); });

    constexpr int kLastContract = 500;
    row = Builder::AddHorizontalGroup(page);
    Builder::AddIntWidget(row, "LOAD CONTRACT", debugPackIndex_, 1, kLastContract,
                          [this](int contract) { debugPackIndex_ = contract; });
    Builder::AddButtonWidget(row, "LOAD", [this] { DebugLoadPack(debugPackIndex_); });
}

// --- the hero

void DebugPages::BuildGameplay(UIDebugGroup* page) {
    constexpr float kHighestMultiplier = 4;
    PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    hero.EventPreDamage.Add(this, [this](HitType, Component*, float& damage) { OnPreDamage(damage); });
    UIDebugGroup* group = Builder::AddVerticalGroup(page, "GAMEPLAY");
    Builder::AddFloatWidget(group, "COINS MULTIPLIER", 1, 0, kHighestMultiplier,
                            WhenChanged(1.0f, &SetCoinsMultiplier));
    UIDebugGroup* row = Builder::AddHorizontalGroup(group);
    UIDebugToggleWidget& godMode =
        AddToggle(row, "GODMODE", false, [this](bool on) { godModeActivated_ = on; }, Hotkey::GodMode);
    DebugPlayHotkeys::ActivateGodMode.Add(&godMode, [&godMode] { godMode.buttonComponent->Clicked(); });
    AddToggle(row, "SHOW PLAYER UI", true,
              [](bool on) { PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(on); });
    row = Builder::AddHorizontalGroup(group);
    AddToggle(row, "SHOW BLOOD", hero.showBlood, &ShowBlood);
    AddToggle(row, "ENABLE ATTACKER", true, &EnableAttacker);
    Builder::AddButtonWidget(group, "MORE COINS", &LayCoins);
}

void DebugPages::BuildInventory(UIDebugGroup* page) {
    PlayerInventory* inventory = PlayerInventory::instance.Get();
    UIDebugGroup* row = Builder::AddHorizontalGroup(page, "INVENTORY");
    Builder::AddButtonWidget(row, "NEXT WEAPON", Hotkey::NextWeapon, [=] { inventory->DebugNextWeapon(); });
    Builder::AddButtonWidget(row, "PREV WEAPON", Hotkey::PrevWeapon,
                             [=] { inventory->DebugPreviousWeapon(); });
    Builder::AddButtonWidget(row, "UPGRADE WEAPON", Hotkey::UpgradeWeapon,
                             [=] { inventory->DebugTakeUpgrade(); });
    row = Builder::AddHorizontalGroup(page);
    Builder::AddButtonWidget(row, "STEALTH", [=] { inventory->AddPerk("perk_stealth"); });
    Builder::AddButtonWidget(row, "EXTRA LIFE", [=] { inventory->AddPerk("perk_extralife"); });
    row = Builder::AddHorizontalGroup(page);
    Builder::AddButtonWidget(row, "HEALTH AND ARMOR", Hotkey::AddHealthArmor,
                             [] { PlayerStatsHandler::instance->AddHealthArmorMax(); });
    Builder::AddButtonWidget(row, "GET HIT", Hotkey::GetHit, &DbgGetHit);
    Builder::AddButtonWidget(row, "ADD EXPERIENCE", Hotkey::AddExperience, &AddExperience);
}

// --- what is seen and written

void DebugPages::BuildView() {
    constexpr int kPage = 1, kRows = 3;
    UIDebugMenu& menu = *UIDebugMenu::instance;
    Builder::AddLabel(UIDebugMenu::GetPageGroup(kPage), "VIEW");
    for (int i = 0; i < kRows; ++i) menu.AddCommonHorizontalGroup(kPage);
    const auto& rows = menu.CommonHorizontalGroups;
    AddToggle(rows[0], "SHOW LINES", DebugLines::On(), &DebugLines::SetOn);
    AddToggle(rows[0], "WRITE GAME LOG", DLog::shown, [](bool on) { DLog::shown = on; });
    AddToggle(rows[1], "SHOW JOYSTICK", true, [](bool on) { UIController::instance->ShowJoystick(on); });
    AddToggle(rows[1], "SHOW UI", true, [](bool on) { UIController::instance->ShowUI(on); });
    AddToggle(rows[1], "SHOW CONES", true, [](bool on) { EnemyCollection::instance->ShowCones(on); });
    Builder::AddButtonWidget(rows[1], "KILL ALL", Hotkey::KillAllEnemies,
                             [] { EnemyCollection::instance->KillAll(); });
    AddToggle(rows[2], "SHOW FPS", false, [](bool on) { UIController::instance->ShowFps(on); });
    AddToggle(rows[2], "ADVERTS BETWEEN LEVELS", Pellum::config.interstitials,
              [](bool on) { Pellum::config.interstitials = on; });
}

void DebugPages::BuildLanguages(UIDebugGroup* page) {
    const LanguageType now = EnumFrom<LanguageType>(Pellum::config.language).value_or(LanguageType::en);
    Builder::AddEnumWidget<LanguageType>(
        page, now, UIDebugEnumWidget::LayoutStyle::Grid,
        WhenChanged(now, [](LanguageType language) { LocalizeManager::instance->UpdateLanguage(language); }),
        "LANGUAGES");
    Builder::AddEnumWidget<DLog::Level>(
        page, DLog::currentLevel, UIDebugEnumWidget::LayoutStyle::Grid,
        [](DLog::Level level) { DLog::currentLevel = level; }, "GAME LOG");
}

void DebugPages::BuildCamera(UIDebugGroup* page) {
    CameraController2* camera = CameraController2::instance.Get();
    UIDebugGroup* group = Builder::AddVerticalGroup(page, "CAMERA");
    const auto add = [&](const char* label, float CameraController2::* value, float min, float max) {
        Builder::AddFloatWidget(group, label, camera->*value, min, max,
                                WhenChanged(camera->*value, [=](float now) { camera->*value = now; }));
    };
    add("CAMERA ANGLE V", &CameraController2::TargetAngleX, 0, 90);
    add("CAMERA ANGLE H", &CameraController2::AngleY, -180, 180);
    add("CAMERA DISTANCE", &CameraController2::DistanceMultiplier, 0.1f, 2);
    AddToggle(group, "TURN AROUND THE HERO", camera->mainmenu, [=](bool on) { camera->mainmenu = on; });
}

// --- the enemies

void DebugPages::BuildDifficulty(UIDebugGroup* page) {
    const AdaptiveDifficultyCalculator* adaptive = Adaptive();
    if (!adaptive) return;
    const int now = adaptive->Difficulty();
    Builder::AddIntWidget(
        page, "DIFFICULTY", now, 0, AdaptiveDifficultyCalculator::kHighest,
        WhenChanged(now, [](int difficulty) { Adaptive()->DebugSetDifficulty(difficulty); }));
}

// --- quests, missions and events

void DebugPages::BuildQuests(UIDebugGroup* page) {
    constexpr int kSlots = 3;
    UIDebugGroup* row = Builder::AddHorizontalGroup(page, "ALL QUESTS");
    Builder::AddButtonWidget(row, "COMPLETE ALL", [] { QuestManager::instance->DebugCompleteQuests(); });
    row = Builder::AddHorizontalGroup(page, "COMPLETE THE QUEST");
    for (int slot = 0; slot < kSlots; ++slot)
        Builder::AddButtonWidget(row, "COMPLETE QUEST " + std::to_string(slot + 1),
                                 [slot] { QuestManager::instance->DebugCompleteQuest(slot); });
    row = Builder::AddHorizontalGroup(page, "SET QUESTS PROGRESS");
    for (const int percent : {50, 80, 95})
        Builder::AddButtonWidget(row, "COMPLETE TO " + std::to_string(percent) + "%", [percent] {
            QuestManager::instance->DebugMakeAlmostComplete(static_cast<float>(percent) / 100);
            QuestManager::instance->Restart();
        });
    UISystem::Get<UIQuests>().SetupResetDebugTrigger();
    row = Builder::AddHorizontalGroup(page, "TIME");
    Builder::AddButtonWidget(row, "NEW QUESTS", [] { UIQuests::DebugReset(); });
    Builder::AddButtonWidget(row, "NEW MISSIONS", [] { MissionsManager::instance->ResetMissionsDBG(); });
}

void DebugPages::BuildEvents(UIDebugGroup* page) {
    for (const auto& event : LiveEvent::All()) {
        IEventController& cycle = event->Controller();
        Builder::AddLabel(page, event->Name());
        Builder::AddTimer(page, cycle.TryGetAnyRunningTimer());
        UIDebugGroup* row = Builder::AddHorizontalGroup(page);
        const auto add = [&](const char* label, std::chrono::milliseconds left) {
            Builder::AddButtonWidget(row, label, [&cycle, left] { cycle.SetTimerRemaining(left); });
        };
        add("10 SECONDS LEFT", std::chrono::seconds(10));
        add("1 HOUR LEFT", std::chrono::hours(1));
    }
}

// --- automatic tests of the levels

void DebugPages::BuildTests(UIDebugGroup* page) {
    using Mode = AutoContractTester::MovementMode;
    UIDebugGroup* row = Builder::AddHorizontalGroup(page, "WALK THE LEVELS");
    const auto add = [&](const char* label, Mode mode) {
        Builder::AddButtonWidget(row, label, [mode] {
            AutoContractTester::movementMode = mode;
            World::Current().FindFirst<AutoTestBossRewards>()->StartTest();
        });
    };
    add("EACH LEVEL", Mode::EachLevel);
    add("FIRST FLOORS", Mode::OnlyFirstFloors);
    add("BOSSES", Mode::OnlyBosses);
    Builder::AddButtonWidget(row, "CHESTS", [] {
        World::Current().Persistent().Create("Chest walker").AddComponent<TowerResultTester>();
    });
    AddToggle(Builder::AddHorizontalGroup(page), "SHOW REWARDS", BossRewardLogger::isEnabled,
              &BossRewardLogger::ShowLog);
    RewardManager::EventRewardReceived.Add(this, [](const Reward& reward) {
        BossRewardLogger::Log(reward.source + " " + reward.SaveToJson(), kClear);
    });
}

}  // namespace game
