#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A cage whose sides fall outwards.
class CageBreaker final : public Component {
public:
    struct CagePart {
        Ref<SceneObject> transform;
        Vec3 endAngle{0};  // local, in degrees
    };
    std::vector<CagePart> cageParts;

    void BreakOpen(float referenceTime) { StartRoutine(BreakRoutine(referenceTime)); }

private:
    Routine BreakRoutine(float referenceTime);
};

}  // namespace game
