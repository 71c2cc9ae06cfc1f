#pragma once
#include "game/events/framework/event_settings.h"

namespace game {

class IceBaseEventSettings final : public IEventSettings {
public:
    IceBaseEventSettings();
    static const IceBaseEventSettings& Shared();
};

}  // namespace game
