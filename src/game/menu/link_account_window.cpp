#include "game/menu/link_account_window.h"

#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/text/localized_constants.h"
#include "game/core/time/local_timer.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "game/widgets/time_format.h"

namespace game {
namespace {

// Shown for what is missing in a summary that an older version of the game wrote.
constexpr const char* kUnknown = "?";

std::string TimeSince(const std::string& date) {
    Moment then;
    if (!LocalTimer::TryParseDateTimeString(date, then)) return kUnknown;
    const auto since = duration_cast<std::chrono::milliseconds>(TrustedClock::Now() - then);
    return LocalizedConstants::LinkAccountPlayed.Format(
        PairTimeFormatter::Format(std::max(since, std::chrono::milliseconds(0))));
}

void Fill(const std::optional<UserMetadata>& summary, UILinkAccountWindow::Side& side) {
    const auto known = [](int number) { return number < 0 ? kUnknown : std::to_string(number); };
    side.played->text = summary ? TimeSince(summary->Played) : "";
    side.level->text = summary ? LocalizedConstants::Lvl.Value() + " " +
                                     known(summary->LevelIndex < 0 ? -1 : summary->LevelIndex + 1)
                               : "";
    side.gems->text = summary ? known(summary->Gems) : "";
    side.packIndex->text = summary ? std::to_string(summary->ContractIndex) : "";
    side.heroCount->text = summary ? std::to_string(summary->HeroCount) : "";
    side.choose->SetInteractable(summary.has_value());
}

}  // namespace

void UILinkAccountWindow::Init() {
    UIPopup::Init();
    cloud.choose->Clicked.Add<&UILinkAccountWindow::ChooseCloud>(this);
    local.choose->Clicked.Add<&UILinkAccountWindow::ChooseLocal>(this);
}

void UILinkAccountWindow::Build() {
    const CloudSaveManager& saves = *CloudSaveManager::instance;
    model_ = {saves.NakamaUserMetadata, saves.LocalUserMetadata};
    Fill(model_.CloudData, cloud);
    Fill(model_.LocalData, local);
}

UIWindow::CounterStates UILinkAccountWindow::GetCountersState() {
    return UISystem::DefaultGameplayCounterStates();
}

void UILinkAccountWindow::ChooseCloud() {
    CloudSaveClicked();
    Close();
}

void UILinkAccountWindow::ChooseLocal() {
    LocalSaveClicked();
    Close();
}

}  // namespace game
