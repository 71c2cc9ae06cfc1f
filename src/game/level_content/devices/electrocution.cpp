#include "game/level_content/devices/electrocution.h"

#include "engine/render/effects/particle_system.h"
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
    SceneObject& sparks = Instantiate(*effect, &unit->Object(), {kOverHead, kNoRotation});
    if (auto* particles = sparks.GetComponent<ParticleSystem>()) particles->Play();
    engine::Destroy(sparks, kEffectTime);
}

}  // namespace game
