#include "templates/menu/menus.h"

#include "game/menu/ingame_settings.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/widgets/onboarding_clicker_helper.h"
#include "templates/menu/menu_parts.h"
#include "templates/menu/onboardings.h"
#include "templates/menu/save_notice.h"

namespace game {
namespace {

// Adds the highlight that closes in on the button that the player should press.
void AddPressHighlight(RectTransform& messages) {
    RectTransform& place = AddRect(messages, "Highlight");
    Image& light = place.Object().AddComponent<Image>([](Image& image) {
        image.style = {.radius = 60};
        image.raycastTarget = false;
    });
    place.Object().AddComponent<OnboardingClickerHelper>([&](OnboardingClickerHelper& helper) {
        helper.rectTransform = &place;
        helper.image = &light;
    });
}

}  // namespace

void AddMenus(SharedScreens& screens) {
    screens.services.AddComponent<IngameSettings>();
    screens.services.AddComponent<OnboardingManager>(
        [](OnboardingManager& manager) { manager.findDue = &FindDueOnboardings; });
    AddPressHighlight(screens.messages);
    AddMainMenu(screens);
    AddSettings(screens);
    AddMoreTokensPopup(screens);
    AddRevivePopup(screens);
    AddPause(screens);
    AddAdvertScreen(screens);
    AddSaveNotice(screens);
    AddLinkAccountWindow(screens);
}

}  // namespace game
