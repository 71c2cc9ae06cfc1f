#include "game/screens/heroes/hero_menu.h"

#include "game/offers/shop_window.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/ui/window/ui_system.h"
#include "templates/screens/heroes/hero_menu_parts.h"
#include "templates/screens/heroes/hero_screens.h"

namespace game {

void AddHeroMenu(SharedScreens& screens) {
    screens.services.AddComponent<HeroMenuController>();
    RectTransform& window = AddRect(screens.windows, "Heroes").Stretch();
    Image& ground = AddBackdrop(window);
    UIHeroChooseMenu& grid = AddHeroGrid(window);
    UIHeroInfoMenu& page = AddHeroPage(window);
    window.Object().AddComponent<UIHeroMenu>([&](UIHeroMenu& menu) {
        menu.heroChooseMenu = &grid;
        menu.heroInfoMenu = &page;
        menu.uiTab = &ground.Object();
        menu.openShop = [] { UISystem::BuildAndShow<UIShop>(); };
    });
}

}  // namespace game
