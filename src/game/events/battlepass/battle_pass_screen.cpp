#include "game/events/battlepass/battle_pass_screen.h"

#include <algorithm>

#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "engine/scene/world.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/battlepass/battle_pass_level.h"
#include "game/events/battlepass/battle_pass_track.h"
#include "game/events/framework/event_controllers.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/timer_widget.h"
#include "game/widgets/ui_sound.h"

namespace game {

void UIBattlePassScreen::Init() {
    vBarAndSkip->LevelPassed.Add<&UIBattlePassScreen::OnLevelPassed>(this);
    backButton->Clicked.Add<&UIBattlePassScreen::BackClick>(this);
    backRest_ = backButton->Object().Rectangle()->AnchoredPosition();
}

void UIBattlePassScreen::OnEnabled() {
    Listen<&UIBattlePassScreen::OnSkipClicked>(vBarAndSkip->SkipClicked);
    Listen<&UIBattlePassScreen::OnCellClicked>(UIBattlePassCell::Clicked);
}

// --- contents

void UIBattlePassScreen::Prepare() {
    for (int i = 0; i < kLevels; ++i) {
        auto& level = *Instantiate(*levelPrefab, lockedParent.Get()).GetComponent<UIBattlePassLevel>();
        const bool isHero = model_.PremiumCells[static_cast<size_t>(i)].IsHero();
        levels_.push_back(&level);
        cellsFree_.push_back(&AddCell(*cellFreePrefab, *level.freeCellParent));
        cellsPremium_.push_back(
            &AddCell(isHero ? *cellHeroPrefab : *cellPaidPrefab, *level.premiumCellParent));
    }
    cellsFree_.front()->DisableLockSound();
}

UIBattlePassCell& UIBattlePassScreen::AddCell(const Template& prefab, const RectTransform& marker) {
    return *Instantiate(prefab, &marker.Object()).GetComponent<UIBattlePassCell>();
}

void UIBattlePassScreen::Build() {
    model_ = BattlePassController::instance->GetScreenModel();
    if (levels_.empty()) Prepare();
    bar->Setup(model_.BarModel, true);
    for (int i = 0; i < kLevels; ++i) {
        const auto at = static_cast<size_t>(i);
        // Levels that were reached since the last visit start locked, and open later with an animation.
        const bool seen = i < model_.LevelBefore;
        const auto state = [&](const auto& states) {
            return seen ? states[at] : UIBattlePassCell::State::Locked;
        };
        levels_[at]->Setup(!seen, i + 1, i < model_.Level ? *unlockedParent : *lockedParent);
        cellsFree_[at]->Setup(model_.FreeCells[at], state(model_.StateFree), model_.EventHero);
        cellsPremium_[at]->Setup(model_.PremiumCells[at], state(model_.StatePremium), model_.EventHero);
    }
    lastCell->Object().SetAsLastSibling();
    lastCell->Setup(model_.LastCell, model_.StateLastCell);
    lastCell->SetDescription(BuildLastCellDescription(model_.LastCellTags));
    if (model_.EventTimer) eventTimer->SetTimer(*model_.EventTimer);
    eventName->text = model_.EventName;
    eventProgressBar->Object().SetActive(false);
    UIBattlePassCell::SetBounceShifts(cellsFree_, *lastCell);
    if (IsOpened()) RefreshLayout();
}

void UIBattlePassScreen::RefreshTimer() {
    LocalTimer* timer = EventControllerHub::Get(EventType::Tesla).TryGetEventTimer();
    if (timer) eventTimer->SetTimer(*timer);
}

std::string UIBattlePassScreen::BuildLastCellDescription(int tags) const {
    const bool complete = std::max(model_.Level, model_.LevelBefore) >= kLevels;
    return (complete ? LocalizedConstants::LastChestLineComplete
                     : LocalizedConstants::LastChestLineIncomplete)
        .Format(tags);
}

void UIBattlePassScreen::SetAsCollected(bool premium, int index, float delay) {
    if (index >= kLevels) return Build();
    const auto& cells = premium ? cellsPremium_ : cellsFree_;
    cells[static_cast<size_t>(index)]->AnimateNewState(UIBattlePassCell::State::Collected, delay);
}

void UIBattlePassScreen::ActivateProgressBar(const UIEventProgressBar::Model& model) {
    eventProgressBar->Object().SetActive(true);
    eventProgressBar->Init(model);
}

// --- showing and hiding

Routine UIBattlePassScreen::ShowAnimation() {
    Object().SetActive(true);
    RefreshLayout();
    Opened();
    co_return;
}

Routine UIBattlePassScreen::HideAnimation() {
    refreshing_.Stop();
    Object().SetActive(false);
    co_return;
}

// --- taps

void UIBattlePassScreen::BackClick() {
    PlayUiSound(AudioPlace::Button_Click);
    BackClicked();
}

void UIBattlePassScreen::OnCellClicked(UIBattlePassCell& sender) {
    const auto indexIn = [&](const std::vector<Ref<UIBattlePassCell>>& cells) {
        const auto found = std::ranges::find(cells, &sender, &Ref<UIBattlePassCell>::Get);
        return found == cells.end() ? -1 : static_cast<int>(found - cells.begin());
    };
    if (const int free = indexIn(cellsFree_); free >= 0) {
        CellClicked(sender.RewardPosition(), free, false);
    } else if (const int premium = indexIn(cellsPremium_); premium >= 0) {
        CellClicked(sender.RewardPosition(), premium, true);
    } else if (&sender == lastCell.Get()) {
        CellClicked(sender.RewardPosition(), kLevels, false);
    }
}

}  // namespace game
