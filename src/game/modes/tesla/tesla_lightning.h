#pragma once
#include <memory>

#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace engine {
class Component;
class LineRenderer;
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace game {

// A bolt that flickers between a tower and whom it strikes.
class TeslaLightning {
public:
    Ref<SceneObject> lightningStart;
    Ref<ParticleSystem> hitParticles;  // where it strikes
    Ref<LineRenderer> lineRenderer;
    int glowCount = 6;        // times that it flickers
    float glowDelay = 0.2f;   // seconds for each
    int lightningPoints = 2;  // two make it straight
    float pointsOffset = 0.5f;
    float textureSpeed = 1;  // repetitions a second, from the tower to whom it strikes

    void Init(Component& routineObject);
    void Attack(SceneObject& target);
    void Disable();

private:
    void Reset();
    void SetPoints(Vec3 end);
    void Follow();
    Routine AttackRoutine();

    Ref<Component> routineObject_;
    Ref<SceneObject> targetTransform_;
};

}  // namespace game
