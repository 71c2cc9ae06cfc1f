#pragma once
#include "engine/data/record.h"
#include "engine/window/clipboard.h"
#include "game/base/game.h"
#include "game/core/config/event_configs.h"

namespace game {

// For designers: puts the settings of the live events on the clipboard, ready for the remote configuration.
struct EventsConfigHelper {
    TeslaEventConfig teslaEventConfig;
    IceBaseEventConfig iceBaseEventConfig;

    void CopyTeslaConfig() const { CopyConfigToClipboard(teslaEventConfig); }
    void CopyIceBaseConfig() const { CopyConfigToClipboard(iceBaseEventConfig); }
    template <typename Config>
    static void CopyConfigToClipboard(const Config& config) {
        SetClipboard(WriteRecord(config));
    }
};

}  // namespace game
