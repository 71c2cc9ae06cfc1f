#pragma once
#include "game/core/text/localized_string.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The pieces that AddOffers is put together from.
namespace game {

class UITimerWidget;

inline const LocalizedString kHeroPack{"loc_hero_pack", "HERO PACK"};
inline const LocalizedString kStartPack{"loc_start_pack", "START PACK"};
inline const LocalizedString kBoosterPack{"loc_booster_pack", "BOOSTER PACK"};
inline const LocalizedString kUpgradePack{"loc_upgrade_pack", "UPGRADE PACK"};
inline const LocalizedString kFree{"loc_shop_free", "FREE"};

void AddShop(SharedScreens& screens);
void AddOfferPopups(SharedScreens& screens);

// A clock with the time that is left.
UITimerWidget& AddTimeLeft(RectTransform& place);

}  // namespace game
