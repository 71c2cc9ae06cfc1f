#include "templates/menu/save_notice.h"

#include "game/core/text/localized_string.h"
#include "game/menu/save_notice.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
const LocalizedString kSavedGame{"loc_save_title", "SAVED GAME"};
}

void AddSaveNotice(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "Save notice", {860, 620}, kSavedGame);
    Text& message = AddPlainText(AddRect(popup.body, "Message").Stretch(0, 0, 0, 0), "", kHeadText);
    popup.Fill<UISaveNotice>([&](UISaveNotice& window) { window.message = &message; });
    screens.services.AddComponent<SaveNoticeController>();
}

}  // namespace game
