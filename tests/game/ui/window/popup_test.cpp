#include "engine/canvas/image.h"
#include "game/events/tower/keys_to_gems.h"
#include "game/events/tower/tower_windows.h"
#include "game/menu/more_tokens_popup.h"
#include "game/menu/settings.h"
#include "game/offers/limited_hero_popup.h"
#include "game/offers/shop_window.h"
#include "game/ui/confirm/confirm_popup.h"
#include "game/ui/gems/gems_popup.h"
#include "support/menu_test.h"

namespace game {
namespace {

using PopupTest = MenuTest;

TEST_F(PopupTest, TheDarkBehindItComesAndGoesWithoutAFlash) {
    StartLevel({.WithMenuButtons = true});
    for (const std::type_index type : std::initializer_list<std::type_index>{
             typeid(UISettings), typeid(UIGemsPopup), typeid(UIMoreTokensPopup), typeid(UIConfirmPopup),
             typeid(UILimitedHeroOfferPopup), typeid(UITowerCompletePopup), typeid(UIKeysToGemsPopup)}) {
        SCOPED_TRACE(type.name());
        const auto& popup = dynamic_cast<UIPopup&>(UISystem::GetWindow(type));
        float dark = 0, leap = 0;
        const auto watch = [&] {
            for (int tick = 0; tick < Time::kTicksPerSecond; ++tick) {
                world.Tick();
                const float now = popup.Object().ActiveInHierarchy() ? popup.shade->Alpha() : 0;
                leap = std::max(leap, std::abs(now - std::exchange(dark, now)));
            }
        };
        UISystem::BuildAndShow(type);
        watch();
        EXPECT_GT(dark, 0.5f);
        UISystem::Hide(type);
        watch();
        EXPECT_EQ(dark, 0);
        EXPECT_LT(leap, 0.1f);
    }
}

TEST_F(PopupTest, BackFromTheShopItDoesNotFlashUp) {
    StartLevel({.WithMenuButtons = true});
    const auto& popup = Get<UIGemsPopup>();
    for (const int ticks : {10, 40}) {  // the player may tap while the popup still grows
        UISystem::BuildAndShow<UIGemsPopup>();
        world.Tick(ticks);
        Tap(*popup.shopButton);
        ASSERT_TRUE(IsOpen<UIShop>());
        Pass(2);
        EXPECT_EQ(popup.panel->LocalScale(), kZero) << "after " << ticks << " ticks";
        Tap(*Get<UIShop>().backButton);
        Pass(0.1f);
        EXPECT_FALSE(popup.Object().ActiveSelf());
    }
}

}  // namespace
}  // namespace game
