#pragma once
#include <algorithm>
#include <optional>
#include <vector>

#include "engine/navigation/navigation.h"
#include "game/level_content/hazards/trap_door.h"

namespace game {

// One way through a pair of hatches.
struct Tube {
    Vec3 entry{0};
    Vec3 end{0};  // where the hero stands after he has rolled out

    static Tube Between(Vec3 entry, Vec3 partner, Vec3 out) {
        return {entry, partner + out * TrapDoor::kRollOut};
    }
};

struct Journey {
    Vec3 next{0};  // the goal, or the hatch to step into first
    float length = 0;
};

// The way to a place on foot, or through tubes if there is no other. None when no way leads there.
inline std::optional<Journey> FindJourney(Vec3 from, Vec3 to, const std::vector<Tube>& tubes) {
    const NavigationPath direct = Navigation::Current().CalculatePath(from, to);
    if (direct.status == PathStatus::Complete) return Journey{to, direct.Length()};
    std::optional<Journey> best;
    for (size_t i = 0; i < tubes.size(); ++i) {
        const NavigationPath path = Navigation::Current().CalculatePath(from, tubes[i].entry);
        if (path.status != PathStatus::Complete || (best && path.Length() >= best->length)) continue;
        std::vector<Tube> others = tubes;
        others.erase(others.begin() + static_cast<std::ptrdiff_t>(i));
        const std::optional<Journey> rest = FindJourney(tubes[i].end, to, others);
        if (rest && (!best || path.Length() + rest->length < best->length))
            best = {tubes[i].entry, path.Length() + rest->length};
    }
    return best;
}

}  // namespace game
