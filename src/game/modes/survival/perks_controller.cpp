#include "game/modes/survival/perks_controller.h"

#include <algorithm>

#include "engine/core/time.h"
#include "game/core/features/reports.h"
#include "game/core/play/gameplay.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/modes/survival/perk_factory.h"

namespace game {

using survival::IPerk;

void SurvivalPerksController::OnEnabled() {
    SingletonMono::OnEnabled();
    current = this;
}
void SurvivalPerksController::OnDestroyed() {
    DestroyPerks();
    if (current == this) current = nullptr;
}

void SurvivalPerksController::OnFrame() {
    if (!Gameplay::going) return;
    for (PerkWithLevel& record : perkLevels_)
        if (record.Perk) record.Perk->Update(Time::Delta());
}

// --- perks and their levels

void SurvivalPerksController::CreatePerks() {
    for (PerkWithLevel& record : perkLevels_) {
        if (record.Level < 0) continue;
        if (record.Perk) throw Error("the perk '" + record.id + "' works already");
        record.Perk = CreatePerk(record.id, record.Level);
    }
}

std::unique_ptr<IPerk> SurvivalPerksController::CreatePerk(const std::string& id, int level) const {
    std::unique_ptr<IPerk> perk = survival::PerkFactory::Create(id, level);
    perk->SetPauseState(PauseState());
    return perk;
}

void SurvivalPerksController::DestroyPerks() {
    for (PerkWithLevel& record : perkLevels_)
        if (const std::unique_ptr<IPerk> perk = std::exchange(record.Perk, nullptr)) perk->Destroy();
}

void SurvivalPerksController::UpgradePerk(const std::string& id, const std::string& source) {
    PerkWithLevel& record = perkLevels_[IndexOf(id)];
    if (record.Perk) record.Perk->Destroy();
    ++record.Level;
    record.Perk = CreatePerk(id, record.Level);
    TrackPerkUpgrade(*record.Perk, record.Level, source);
}

size_t SurvivalPerksController::IndexOf(const std::string& id) const {
    const auto found = std::ranges::find(perkLevels_, id, &PerkWithLevel::id);
    if (found == perkLevels_.end()) throw OutOfRangeError("id", "there is no perk '" + id + "'");
    return static_cast<size_t>(found - perkLevels_.begin());
}

int SurvivalPerksController::GetPerkLevel(const std::string& id) const {
    return perkLevels_[IndexOf(id)].Level;
}

std::vector<std::string> SurvivalPerksController::GetPerkIdsWithLevel(int level) const {
    std::vector<std::string> ids;
    for (const PerkWithLevel& record : perkLevels_)
        if (record.Level == level) ids.push_back(record.id);
    return ids;
}

void SurvivalPerksController::TrackPerkUpgrade(const IPerk& perk, int newLevel,
                                               const std::string& source) const {
    int picks = 0;
    for (const PerkWithLevel& record : perkLevels_) picks += record.Level + 1;
    ZubWrapper::TrackTagEvent("survival_perk_chosen", perk.AnalyticsName(), picks, newLevel + 1, source,
                              Reports::Get().TowerContext());
}

// --- pauses

int& SurvivalPerksController::PauseCount(PerkPauseState state) {
    if (state == PerkPauseState::PausedBetweenWaves) return pausedBetweenWaves_;
    if (state == PerkPauseState::PausedCompletely) return pausedCompletely_;
    throw OutOfRangeError("pauseState");
}

SurvivalPerksController::PerkPauseState SurvivalPerksController::PauseState() const {
    if (pausedCompletely_ > 0) return PerkPauseState::PausedCompletely;
    return pausedBetweenWaves_ > 0 ? PerkPauseState::PausedBetweenWaves : PerkPauseState::Disabled;
}

void SurvivalPerksController::PassOnPause() {
    for (PerkWithLevel& record : perkLevels_)
        if (record.Perk) record.Perk->SetPauseState(PauseState());
}

void SurvivalPerksController::RetainPerksPause(PerkPauseState state) {
    const PerkPauseState before = PauseState();
    ++PauseCount(state);
    if (PauseState() != before) PassOnPause();
}

void SurvivalPerksController::ReleasePerksPause(PerkPauseState state) {
    int& count = PauseCount(state);
    if (count == 0) throw Error("the perks are released more often than they were paused");
    const PerkPauseState before = PauseState();
    --count;
    if (PauseState() != before) PassOnPause();
}

}  // namespace game
