#include "game/level_content/devices/electrocution.h"

#include "engine/scene/world.h"
#include "game/core/units/targets.h"

namespace game {
namespace {
constexpr Vec3 kOverHead = kUp * 4.0f;
constexpr float kEffectTime = 2;  // seconds
}  // namespace

void ShowElectrocution(ITarget& target, const Template* effect) {
    auto* unit = dynamic_cast<Component*>(&target);
    if (!effect || !unit) return;
    engine::Destroy(Instantiate(*effect, &unit->Object(), {kOverHead, kNoRotation}), kEffectTime);
}

}  // namespace game
