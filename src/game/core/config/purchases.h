#pragma once
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"

namespace game {

// Prices, times and contents of everything that is sold here.
inline const PurchasesSettings& Purchases() {
    if (!RemoteConfigInitter::PurchasesSettings) throw Error("z_purchases_settings was not delivered yet");
    return *RemoteConfigInitter::PurchasesSettings;
}

}  // namespace game
