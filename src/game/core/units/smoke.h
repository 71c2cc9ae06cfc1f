#pragma once
#include <vector>

#include "engine/core/interface_ref.h"
#include "game/core/units/targets.h"

namespace game {

// What units ask about the smoke of their level. Level content answers; a level without smoke answers no.
class Smoke {
public:
    class Source {
    public:
        virtual std::vector<ITarget*> TargetsNear(Vec3 position) const = 0;
        virtual bool Shows(const ITarget& target) const = 0;
        virtual bool Covers(Vec3 position) const = 0;

    protected:
        ~Source() = default;
    };
    static inline InterfaceRef<Source> source;

    // Who stands in smoke that somebody at this place sees into.
    static std::vector<ITarget*> GetTargetsInPosition(Vec3 position) {
        return source ? source->TargetsNear(position) : std::vector<ITarget*>{};
    }
    // Whether the hero sees this unit although it stands in smoke.
    static bool IsVisibleInSmoke(const ITarget& target) { return source && source->Shows(target); }
    static bool IsPositionOnPlatform(Vec3 position) { return source && source->Covers(position); }
};

}  // namespace game
