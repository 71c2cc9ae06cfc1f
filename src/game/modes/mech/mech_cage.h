#pragma once
#include <array>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
struct Template;
}  // namespace engine

namespace game {

// The state of one segment of the ring around the mech.
enum class MechHijackProgressState { Disabled = 0, Enabled = 1, Completed = 2 };

class MechHijackProgressSegment final : public Component {
public:
    Ref<SpriteRenderer> renderer;
    std::array<Color, 3> colors;  // by state

    void SetState(MechHijackProgressState state);
};

// A ring that lights up part by part while the hero takes the mech.
class MechHijackProgressView final : public Component {
public:
    Ref<SceneObject> segmentsParent;
    int segmentCount = 0;
    float radius = 0;  // in the parent's space
    const Template* segmentPrefab = nullptr;

    void SetProgress(float progress);  // 0 to 1

    void OnCreated() override;

private:
    std::vector<Ref<MechHijackProgressSegment>> segments_;
};

// The zone on the floor in which the hero has to stand.
class MechHijackArea final : public Component {
public:
    Ref<SpriteRenderer> idleRenderer;           // the zone's rim
    Ref<SpriteRenderer> startProgressRenderer;  // grows until it fills the zone
    Ref<SceneObject> idleFx;                    // attracts attention while the hero is not in the zone
    const Template* hijackStartedFxPrefab = nullptr;

    void Init(float radius);
    void SetInteractingWithPlayer(bool isInteracting);
    void SetHijackStartProgress(float progress, float radius);  // `progress`: 0 to 1
    void HideAnimated();
    void PlayHijackStartedFx();
    void SetActive(bool isActive);

    void OnCreated() override;

private:
    Vec3 startProgressScale_{1};  // while there is no progress
};

// The cage that holds the mech. It sinks into the floor as the hero takes the mech.
class MechCage final : public Component {
public:
    Ref<MechHijackArea> hijackArea;
    Ref<MechHijackProgressView> hijackProgressView;
    Ref<SceneObject> moveRoot;
    float totalMoveDistanceY = 0;   // metres that the cage sinks
    Ref<SceneObject> lockObstacle;  // keeps characters out while the cage is locked

    void Init(float hijackRadius) { hijackArea->Init(hijackRadius); }
    void SetHijackProgress(float progress);  // 0 to 1
    void SetLocked(bool isLocked);
    void SetInteractingWithPlayer(bool isInteracting) { hijackArea->SetInteractingWithPlayer(isInteracting); }
    void SetHijackStartProgress(float progress, float radius) {
        hijackArea->SetHijackStartProgress(progress, radius);
    }
    void HideHijackAreaAnimated() { hijackArea->HideAnimated(); }
    void PlayHijackStartedFx() { hijackArea->PlayHijackStartedFx(); }

    void OnCreated() override;

private:
    Vec3 moveRootPlace_{0};  // moveRoot's local position before it sinks
};

}  // namespace game
