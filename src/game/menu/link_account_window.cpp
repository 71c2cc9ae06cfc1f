#include "game/menu/link_account_window.h"

#include "game/core/cloud/cloud_save_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {
namespace {

void Fill(const std::optional<UserMetadata>& summary, UILinkAccountWindow::Side& side) {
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
