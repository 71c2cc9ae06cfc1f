#include "templates/offers/offers.h"

#include "game/offers/booster_pack.h"
#include "game/offers/event_shop_timers.h"
#include "game/offers/limited_hero_offer.h"
#include "game/offers/purchases_controller.h"
#include "game/offers/shop_controller.h"
#include "game/offers/started_pack.h"
#include "game/widgets/timer_widget.h"
#include "templates/offers/offer_parts.h"

namespace game {

UITimerWidget& AddTimeLeft(RectTransform& place) {
    place.Object().AddComponent<Image>([](Image& image) {
        image.color = kNight;
        image.style = {.radius = 999, .outline = 5, .outlineColor = kInk};
        image.raycastTarget = false;
    });
    const float height = place.Size().y;
    AddIcon(place, "clock", height * 1.15f, {0, 0.5f}, {height * 0.4f, 0});
    Text& time = AddPlainText(AddRect(place, "Time").Stretch(height, height * 0.4f), "", kBodyText, kWhite);
    time.wrap = false;
    return place.Object().AddComponent<UITimerWidget>([&](UITimerWidget& timer) { timer.timerText = &time; });
}

void AddOffers(SharedScreens& screens) {
    screens.services.AddComponent<EventShopTimersController>();
    screens.services.AddComponent<PurchasesController>();
    screens.services.AddComponent<LimitedHeroOfferController>();
    screens.services.AddComponent<BoosterPackController>();
    screens.services.AddComponent<StartedPackController>();
    screens.services.AddComponent<ShopController>();
    AddShop(screens);
    AddOfferPopups(screens);
}

}  // namespace game
