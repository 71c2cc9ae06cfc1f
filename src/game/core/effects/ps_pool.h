#pragma once
#include <vector>

#include "game/base/pool.h"
#include "game/base/singletons.h"
#include "game/core/effects/ps_wrapper.h"

namespace game {

// Keeps the short effects that many features share, so that few have to be built during play.
class PSPool : public SingletonMono<PSPool> {
public:
    struct PSPoolSettings {
        PSType psType = PSType::Blood;
        const Template* particlesPrefab = nullptr;  // with a PSWrapper on its root
        int prewarm = 5;                            // made in advance
    };
    std::vector<PSPoolSettings> particlesPools;

    // Plays the effect at the position; with a parent, the effect moves along with that. Does nothing when
    // there is no pool for the type.
    static void Play(PSType psType, Vec3 position, Quat rotation = kNoRotation,
                     SceneObject* parent = nullptr);

    void OnCreated() override;
    void OnStarted() override;

private:
    void ReturnParticleSystem(PSWrapper& poolObject);

    MultiPool<PSType, PSWrapper> particleSystemPool_;
};

}  // namespace game
