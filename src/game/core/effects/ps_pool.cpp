#include "game/core/effects/ps_pool.h"

#include "engine/core/enum_names.h"
#include "game/base/log.h"

namespace game {

void PSPool::OnCreated() {
    PSWrapper::EventReleased.Add<&PSPool::ReturnParticleSystem>(this);
    for (const PSPoolSettings& settings : particlesPools)
        particleSystemPool_.Add(
            settings.psType,
            std::make_unique<PrefabFactory<PSWrapper>>(*settings.particlesPrefab, &Object(),
                                                       NameOf(settings.psType) + " "),  // "Blood 0"
            settings.prewarm);
}

// Plays each effect once where the pool stands, out of sight, so that it allocates its memory before play.
void PSPool::OnStarted() {
    for (PSWrapper* effect : particleSystemPool_.All())
        effect->Play(Object().Position(), Object().Rotation());
}

void PSPool::Play(PSType psType, Vec3 position, Quat rotation, SceneObject* parent) {
    if (!instance) return;
    if (!instance->particleSystemPool_.Has(psType)) {
        DLog::Error("Particle System not found: " + NameOf(psType));
        return;
    }
    instance->particleSystemPool_.Get(psType).PlayThenRelease(position, rotation, parent);
}

void PSPool::ReturnParticleSystem(PSWrapper& poolObject) {
    particleSystemPool_.Return(poolObject.psType, poolObject);
}

}  // namespace game
