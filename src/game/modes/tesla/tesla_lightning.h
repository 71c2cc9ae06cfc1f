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

// A lightning bolt that flickers between a tower and its target.
class TeslaLightning {
public:
    Ref<SceneObject> lightningStart;
    Ref<ParticleSystem> hitParticles;  // shown at the target
    Ref<LineRenderer> lineRenderer;
    int glowCount = 6;        // number of flickers
    float glowDelay = 0.2f;   // seconds of each flicker
    int lightningPoints = 2;  // points of the line; with two the bolt is straight
    float pointsOffset = 0.5f;
    float textureSpeed = 1;  // repetitions of the texture a second, towards the target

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
