#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/play/power.h"

namespace game {

// Moves an obstacle to and fro, or swings it like a pendulum.
class PatrolLogic final : public Component, public IPowered {
public:
    bool wave = false;           // true: swings along its forward axis
    float speed = 2;             // metres a second; a swing to and fro takes amplitude / speed seconds
    float amplitude = 0;         // metres from side to side of the swing
    float pauseTime = 0.3f;      // seconds of rest at each end; a swing has none
    Ref<SceneObject> movePoint;  // its place at the level's start is the far end of the path

    void PowerOn() override { SetPowered(true); }
    void PowerOff() override { SetPowered(false); }

    void OnCreated() override;
    void OnFrame() override;

private:
    void SetPowered(bool powered);
    void WaveUpdate(float delta);
    void PatrolUpdate(float delta);

    bool forward_ = false;
    bool waiting_ = false;
    float waitTimer_ = 0;
    Vec3 pos0_{0}, pos1_{0};
    float waveTimer_ = 0;
    bool active_ = true;
    float activatedPercentage_ = 0;  // how far it has speeded up or slowed down, 0 to 1
};

}  // namespace game
