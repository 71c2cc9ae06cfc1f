#include "game/enemies/body/unit_trail.h"

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/units/targets.h"

namespace game {

void UnitTrail::OnCreated() { lastPosition_ = Object().Position(); }

void UnitTrail::OnFrame() {
    const Vec3 here = Object().Position();
    if (!isSpawning || glm::length(here - lastSpawnPoint_) <= spawnStep) return;
    lastSpawnPoint_ = here;
    Spawn(here, Normalized(here - lastPosition_));
}

void UnitTrail::OnLateFrame() { lastPosition_ = Object().Position(); }

void StepsTrail::OnStarted() {
    if (Target) Target->EventDeath().Add<&StepsTrail::DeleteAllSteps>(this);
}

void StepsTrail::Spawn(Vec3 position, Vec3 direction) {
    constexpr float kSteep = 0.1f;
    if (std::abs(direction.y) > kSteep) return;
    steps_.push_back(&Instantiate(*trails[steps_.size() % 2], nullptr, {position, LookRotation(direction)}));
}

// The newest footprints vanish first.
void StepsTrail::DeleteAllSteps(Component*, IHittable*, float, Vec3) {
    constexpr float kVanishes = 0.5f, kLastWaits = 0.6f;  // seconds
    const float count = static_cast<float>(steps_.size());
    for (size_t i = 0; i < steps_.size(); ++i)
        if (steps_[i])
            tween::Scale(*steps_[i], 0, kVanishes).SetDelay((1 - static_cast<float>(i) / count) * kLastWaits);
}

}  // namespace game
