#pragma once
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"

namespace game {

// The publisher's settings of what is sold or given away. Raises an error before they are delivered.
inline const PurchasesSettings& Purchases() {
    if (!RemoteConfigInitter::PurchasesSettings) throw Error("z_purchases_settings was not delivered yet");
    return *RemoteConfigInitter::PurchasesSettings;
}

}  // namespace game
