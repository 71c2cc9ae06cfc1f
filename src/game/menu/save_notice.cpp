#include "game/menu/save_notice.h"

#include "engine/canvas/text.h"
#include "engine/store/key_value_store.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/text/localized_string.h"
#include "game/menu/main_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
const LocalizedString kDamaged{
    "loc_save_damaged", "Your saved game was damaged. It has been set aside, and you are starting over."};
const LocalizedString kUnwritable{"loc_save_unwritable",
                                  "Your progress cannot be saved. Is there room left on the disk?"};
const LocalizedString kBrokenCopy{"loc_save_broken_copy",
                                  "One copy of your game is incomplete. You go on without it."};
const LocalizedString kNoCopy{"loc_save_no_copy",
                              "Your game cannot be copied to your folder. You go on without a copy."};

// Null when there is nothing to tell.
const LocalizedString* TakeNews() {
    switch (KeyValueStore::Shared().TakeTrouble()) {
        case KeyValueStore::Trouble::SetAside:
            return &kDamaged;
        case KeyValueStore::Trouble::Unwritable:
            return &kUnwritable;
        case KeyValueStore::Trouble::None:
            break;
    }
    CloudSaveManager* copies = CloudSaveManager::instance.Get();
    if (!copies) return nullptr;
    if (copies->TakeBrokenCopy()) return &kBrokenCopy;
    return copies->TakeFailure() ? &kNoCopy : nullptr;
}
}  // namespace

void UISaveNotice::Build() { message->text = news; }

void SaveNoticeController::OnFrame() {
    if (!UISystem::IsOpened<UIMainMenu>() || UISystem::IsAnimating<UIMainMenu>()) return;
    const LocalizedString* news = TakeNews();
    if (!news) return;
    UISystem::Get<UISaveNotice>().news = *news;
    UISystem::BuildAndShow<UISaveNotice>();
}

}  // namespace game
