#include "game/menu/save_notice.h"

#include "engine/canvas/text.h"
#include "game/core/text/localized_string.h"
#include "game/menu/main_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
const LocalizedString kDamaged{"loc_save_damaged",
                               "Your saved game was damaged. It has been set aside, and you are starting over."};
const LocalizedString kUnwritable{"loc_save_unwritable",
                                  "Your progress cannot be saved. Is there room left on the disk?"};
}  // namespace

void UISaveNotice::Build() {
    message->text = std::string(trouble == KeyValueStore::Trouble::SetAside ? kDamaged : kUnwritable);
}

void SaveNoticeController::OnFrame() {
    if (!UISystem::IsOpened<UIMainMenu>() || UISystem::IsAnimating<UIMainMenu>()) return;
    const KeyValueStore::Trouble trouble = KeyValueStore::Shared().TakeTrouble();
    if (trouble == KeyValueStore::Trouble::None) return;
    UISystem::Get<UISaveNotice>().trouble = trouble;
    UISystem::BuildAndShow<UISaveNotice>();
}

}  // namespace game
