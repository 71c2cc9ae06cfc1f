#include "game/events/battlepass/battle_pass_controller.h"

#include <algorithm>

#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/level_confirm_popup.h"
#include "game/events/tower/tower_event_controller.h"
#include "game/events/tower/tower_settings.h"
#include "game/menu/main_menu.h"
#include "game/screens/counters/currency_receiver.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
using CellState = UIBattlePassCell::State;

const std::string kSkipReason = "event_battlepass_level_skip";

}  // namespace

void BattlePassController::OnCreated() {
    TeslaEventController::EventStopping.Add<&BattlePassController::CollectAll>(this);
    TeslaEventController::EventResetting.Add<&BattlePassController::CollectAll>(this);
}

void BattlePassController::OnEnabled() {
    SingletonMono::OnEnabled();
    current = this;
    Listen<&BattlePassController::OnButtonCreate>(UIMainMenu::EventButtonCreated);
    Listen<&BattlePassController::OnBackClick>(UIBattlePassScreen::BackClicked);
    Listen<&BattlePassController::OnCellClick>(UIBattlePassScreen::CellClicked);
    Listen<&BattlePassController::OnSkipClick>(UIBattlePassScreen::SkipClicked);
    Listen<&BattlePassController::OnEventRefreshed>(IEventController::EventRefreshed);
    Listen<&BattlePassController::OnCurrencyChanged>(CurrencyManager::EventChanged);
}

void BattlePassController::OnStarted() {
    if (CurrentFlow() != LevelFlowType::EventTower) return SetEnabled(false);
    tagsShown_ = Tags();
    UISystem::AddShownListener<&BattlePassController::OnScreenShow, UIBattlePassScreen>(this);
    // Tags fly to the button only while the menu is shown. Once the player leaves it, the button counts the
    // rest at once.
    UIBattlePassReceiver::EventAnimateReward.Add(this, [this](const RewardItem&, Vec3) {
        StartRoutine([this]() -> Routine {
            co_await Until([] { return !UISystem::Get<UIMainMenu>().Object().ActiveInHierarchy(); });
            SetUpButton();
        });
    });
    // The screen's many widgets are made now, so that the player doesn't wait for them later.
    UISystem::Build<UIBattlePassScreen>();
}

// --- what the widgets show

int BattlePassController::Tags() { return CurrencyManager::instance->GetCurrency(RewardType::Tags); }

UIBattlePassBar::Model BattlePassController::GetBarModel() const { return ModelFor(Tags()).BarModel; }
UIBattlePassButton::Model BattlePassController::GetButtonModel() const { return ModelFor(Tags()); }

UIBattlePassButton::Model BattlePassController::ModelFor(int tags) const {
    const BattlePassConfig::LevelData reached = Config().GetLevelData(tags);
    return {.BarModel = {reached.level, tags - reached.covered, Config().GetTagsOfLevel(reached.level)},
            .Notifications = GetUnopenedChestsAmount()};
}

UIBattlePassScreen::Model BattlePassController::GetScreenModel() const {
    UIBattlePassScreen::Model model{
        .BarModel = GetBarModel(),
        .EventTimer = EventControllerHub::Get(EventType::Tesla).TryGetEventTimer(),
        .EventName = TeslaEventSettings::Shared().EventName(),
        .OnboardingAnimation = State().LevelShown.Value() == -1,
        .Level = Config().GetCurrentLevel(),
        .LevelBefore = std::max(State().LevelShown.Value(), 0),
        .SkipGemsAmount = IsLastCellUnlocked() ? 0 : Config().GetGemsTillNextLevel(),
        .StateLastCell = IsLastCellUnlocked() ? CellState::Unlocked : CellState::Locked,
        .FreeCells = GetCells(false),
        .PremiumCells = GetCells(true),
        .LastCell = Config().LastCell(),
        .LastCellTags = Config().TagsTillLastCell(),
        .EventHero = Config().EventHero(),
    };
    for (int i = 0; i < BattlePassState::LevelsCount; ++i) {
        const auto at = static_cast<size_t>(i);
        const CellState open = i < model.Level ? CellState::Unlocked : CellState::Locked;
        model.StateFree[at] = State().FreeCollected[at].Value() ? CellState::Collected : open;
        model.StatePremium[at] = State().PremiumCollected[at].Value() ? CellState::Collected : open;
    }
    return model;
}

bool BattlePassController::IsLastCellUnlocked() const {
    return State().LastCellCollected.Value() < Config().GetCurrentLevel();
}

bool BattlePassController::ShouldHaveHero() const {
    return !HeroManager::instance->IsUnlocked(Config().EventHero()) ||
           State().HeroUnlockedInThisEvent.Value();
}

int BattlePassController::GetUnopenedChestsAmount() const {
    const int levels = std::min(Config().GetCurrentLevel(), BattlePassState::LevelsCount);
    const auto open = [&](const std::vector<CellData>& cells, const auto& collected) {
        int count = 0;
        for (size_t i = 0; i < static_cast<size_t>(levels); ++i)
            count += cells[i].MyMode != CellData::Mode::None && !collected[i].Value();
        return count;
    };
    return open(Config().FreeCells(), State().FreeCollected) +
           open(Config().PremiumCells(), State().PremiumCollected) + IsLastCellUnlocked();
}

// --- the button in the menu

void BattlePassController::OnButtonCreate(UIMainMenuButton& button) {
    auto* pass = dynamic_cast<UIBattlePassButton*>(&button);
    if (!pass) return;
    button_ = pass;
    button_->Setup(ModelFor(tagsShown_));
    button_->FlyIn.Add<&BattlePassController::OnFlyIn>(this);
    button_->Clicked.Add<&BattlePassController::OnButtonClick>(this);
}

void BattlePassController::OnFlyIn() {
    const int levelBefore = ModelFor(tagsShown_).BarModel.Level;
    tagsShown_ = std::min(tagsShown_ + 1, Tags());
    const UIBattlePassButton::Model model = ModelFor(tagsShown_);
    button_->AnimateFlyIn(model, model.BarModel.Level > levelBefore);
}

void BattlePassController::SetUpButton() {
    tagsShown_ = Tags();
    if (button_) button_->Setup(GetButtonModel());
}

void BattlePassController::OnButtonClick() {
    OpenBattlePassScreen();
    button_->ForceEndAnimations();
}

// Levels count as reached when the wallet gets the tags, not when these land on the button: many players
// leave the menu before that.
void BattlePassController::OnCurrencyChanged(RewardType type, int change, int amount,
                                             const std::string& reason) {
    if (type != RewardType::Tags) return;
    const int reached = Config().GetLevelData(amount).level;
    for (int level = Config().GetLevelData(amount - change).level; level < reached; ++level)
        LevelUpped(reason == kSkipReason);
}

// --- the screen

void BattlePassController::OpenBattlePassScreen() {
    UISystem::Get<UIBattlePassScreen>().ScrollToLevelBeforeOnShow();
    UISystem::BuildAndShow<UIBattlePassScreen>();
}

void BattlePassController::OnBackClick() {
    UISystem::HideWindowAndShowPreviousWindow<UIBattlePassScreen>();
    SetUpButton();
}

void BattlePassController::OnScreenShow() { State().LevelShown.SetValue(Config().GetCurrentLevel()); }

void BattlePassController::OnEventRefreshed(EventType eventType) {
    // The timer that the screen showed no longer exists.
    if (eventType == EventType::Tesla) UISystem::Get<UIBattlePassScreen>().RefreshTimer();
}

// --- skipping a level

void BattlePassController::OnSkipClick() {
    const int price = Config().GetGemsTillNextLevel();
    if (CurrencyManager::instance->GetCurrency(RewardType::Gems) < price)
        return UISystem::BuildAndShow<UIGemsPopup>();
    LevelConfirmPopupController::instance->Show({.Cost = price}, [this, price] { Unlock(price); });
}

void BattlePassController::Unlock(int price) {
    if (!CurrencyManager::instance->TrySpend(RewardType::Gems, price, kSkipReason)) return;
    // Adds as many tags as the whole level needs, so the tags gathered before count for the next level.
    RewardManager::ApplyReward(
        Reward::Make(true, kSkipReason, {{RewardType::Tags, Config().GetTagsTillNextLevel()}}));
    UISystem::Build<UIBattlePassScreen>();
    OnScreenShow();
    PlayUiSound(AudioPlace::UI_Mission_Clicked);
}

}  // namespace game
