#include "game/ui/menu/save_notice.h"

#include "engine/canvas/text.h"
#include "game/core/text/localized_string.h"
#include "game/ui/menu/main_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
const LocalizedString kDamaged{"loc_save_damaged",
                               "Your saved game was damaged. It has been set aside, and you start anew."};
const LocalizedString kUnwritable{"loc_save_unwritable",
                                  "Your progress cannot be saved. Is there room left on the disk?"};
}  // namespace

void UISaveNotice::Build() {
    message->text = std::string(trouble == KeyValueStore::Trouble::SetAside ? kDamaged : kUnwritable);
}

void SaveNoticeController::OnFrame() {
    if (const auto latest = KeyValueStore::Shared().TakeTrouble(); latest != KeyValueStore::Trouble::None)
        trouble_ = latest;
    if (trouble_ == KeyValueStore::Trouble::None || !UISystem::IsOpened<UIMainMenu>() ||
        UISystem::IsAnimating<UIMainMenu>())
        return;
    UISystem::Get<UISaveNotice>().trouble = std::exchange(trouble_, KeyValueStore::Trouble::None);
    UISystem::BuildAndShow<UISaveNotice>();
}

}  // namespace game
