#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace game {

class ITarget;

// What units and those that look for them ask about the smoke in the level. A level without smoke has no
// SmokeCover.
class SmokeCover : public SingletonMono<SmokeCover> {
public:
    // All units in the patches of smoke near this place, as an enemy in smoke sees them.
    virtual std::vector<ITarget*> GetTargetsInPosition(Vec3 position) const = 0;
    // Whether the hero, himself in smoke, can make out this unit.
    virtual bool ShowsUnit(const ITarget& unit) const = 0;
    virtual bool Covers(Vec3 position) const = 0;

    static bool IsVisibleInSmoke(const ITarget& unit) { return instance && instance->ShowsUnit(unit); }
    static bool IsPositionOnPlatform(Vec3 position) { return instance && instance->Covers(position); }
};

}  // namespace game
