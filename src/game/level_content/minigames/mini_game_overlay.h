#pragma once
#include <functional>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class Camera;
class ParticleSystem;
}  // namespace engine

namespace game {

// What the puzzles have in common to look at: a thing of its own, far from the level, that rises into the
// view of its own camera and sinks out of it again. Its lengths are about pixels of a phone.
class MiniGameOverlay : public Component {
public:
    Event<> EventClosed;                // the player gave up
    Event<> EventWinAnimationFinished;  // he solved it, and it has gone

    Ref<engine::Camera> camera;
    Ref<SceneObject> allVisual;
    Ref<Collider> closeButton;  // may be none
    Ref<ParticleSystem> winEffect;
    Ref<SceneObject> tutorial;   // a hand that shows what to do; may be none
    float startOffsetY = -2000;  // height at which it waits out of view

    bool IsOpen() const;
    bool ControlsEnabled() const { return controlsEnabled_; }
    virtual void Quit();

    void OnCreated() override;
    void OnFrame() override;

protected:
    void Open();
    virtual void Play() = 0;  // each tick while it is open and the player may act
    void BeginWin();          // from now on he cannot give up any more
    Routine RiseIn();
    // From then on the player may act. The lesson is for who never had it; it sets this key itself.
    Routine RiseAndTeach(const char* taughtKey, Routine lesson);
    // The end of each lesson: who hesitates is shown it again, until he touches something.
    Routine TeachAgain(std::function<bool()> isBusy, std::function<void(bool)> show);
    Routine SinkOut(float seconds);  // and is gone
    // The first thing under the finger; none when there is nothing.
    Ref<Collider> UnderFinger() const;
    Vec3 FingerAt(Vec2 finger, Vec3 depthOf) const;  // as far from the camera as this place

    bool controlsEnabled_ = false;

private:
    void Close();

    bool solved_ = false;
    RoutineHandle tutorialRoutine_;
};

}  // namespace game
