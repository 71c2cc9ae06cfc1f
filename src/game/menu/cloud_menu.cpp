#include "game/menu/cloud_menu.h"

#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/save/states_flow.h"
#include "game/menu/link_account_window.h"
#include "game/menu/main_menu.h"
#include "game/menu/settings.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"

namespace game {

std::optional<UILoginButton::Model> CloudMenu::GetLoginButtonModel() {
    if (!CloudSaveManager::instance || !CloudSaveManager::account) return std::nullopt;
    const CloudSaveManager& saves = *CloudSaveManager::instance;
    return UILoginButton::Model{.HasLinked = saves.AccountLinked(), .Id = saves.UserName()};
}

namespace {
void Tell(void (CloudSaveManager::*what)()) {
    if (CloudSaveManager::instance) (*CloudSaveManager::instance.*what)();
}
}  // namespace

void CloudMenu::OnCreated() {
    UILoginButton::Clicked.Add(this, [] { Tell(&CloudSaveManager::OnLoginButtonClicked); });
    UILinkAccountWindow::CloudSaveClicked.Add(this, [] { Tell(&CloudSaveManager::ChooseCloud); });
    UILinkAccountWindow::LocalSaveClicked.Add(this, [] { Tell(&CloudSaveManager::ChooseLocal); });
    CloudSaveManager::EventAccountChanged.Add(this, [] {
        if (UISystem::IsOpened<UISettings>()) UISystem::Build<UISettings>();
    });
    CloudSaveManager::EventDownloadStarted.Add(this, [] { UIBlocker::Show(); });
    CloudSaveManager::EventDownloadEnded.Add(this, &CloudMenu::OnDownloadEnded);
}

void CloudMenu::OnFrame() {
    if (!UISystem::IsOpened<UIMainMenu>() || UISystem::IsAnimating<UIMainMenu>()) return;
    if (CloudSaveManager::instance && CloudSaveManager::instance->TakeQuestion())
        UISystem::BuildAndShow<UILinkAccountWindow>();
}

void CloudMenu::OnDownloadEnded(bool replaced) {
    UIBlocker::Hide();
    if (!replaced) return;
    if (UIRateUsScreen::IsRateShown()) UIRateUsScreen::FakeRateUsActivation();
    LevelManagerState::instance->LeaveInterruptedLevel();
    LevelManager::GameStart();
}

}  // namespace game
