#pragma once
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/core/effects/ps_pool.h"
#include "templates/core/effects/shared_effects.h"

namespace game {

// Without shared effects nobody bleeds. The pool plays each of them as it starts, for up to two seconds.
inline void AddSharedEffects() {
    World::Current().ActiveScene().Create("effects").AddComponent<PSPool>(
        [](PSPool& pool) { pool.particlesPools = SharedEffects(); });
}
inline bool SomebodyBleeds() {
    return std::ranges::any_of(World::Current().FindAll<PSWrapper>(), [](const PSWrapper* effect) {
        return effect->psType == PSType::Blood && effect->GetComponent<ParticleSystem>()->IsPlaying();
    });
}

}  // namespace game
