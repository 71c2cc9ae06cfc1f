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

// Base of what the puzzles show: an object far from the level that rises into the view of its own camera, and
// sinks out of it again. Lengths in it are not metres: a phone's screen is about 1000 wide.
class MiniGameOverlay : public Component {
public:
    Event<> EventClosed;                // the player gave up, or the hero died
    Event<> EventWinAnimationFinished;  // the player solved the puzzle, and the overlay has gone

    Ref<engine::Camera> camera;
    Ref<SceneObject> allVisual;
    Ref<Collider> closeButton;  // may be null
    Ref<ParticleSystem> winEffect;
    Ref<SceneObject> tutorial;   // a hand that shows what to do; may be null
    float startOffsetY = -2000;  // height at which the overlay waits out of view

    bool IsOpen() const;
    bool ControlsEnabled() const { return controlsEnabled_; }
    virtual void Quit();

    void OnCreated() override;
    void OnFrame() override;

protected:
    void Open();
    virtual void Play() = 0;  // each tick while it is open and the player may act
    void BeginWin();          // from now on the player cannot give up any more
    Routine RiseIn();
    // After RiseIn the player may act. The lesson is only for players who never had it; it sets `taughtKey`
    // in the KeyValueStore itself.
    Routine RiseAndTeach(const char* taughtKey, Routine lesson);
    // To be called at the end of each lesson: shows it again to a player who hesitates, until he touches
    // something.
    Routine TeachAgain(std::function<bool()> isBusy, std::function<void(bool)> show);
    Routine SinkOut(float seconds);  // then closes the overlay
    // The first collider under the finger, or null.
    Ref<Collider> UnderFinger() const;
    // The finger's place in the world, as far from the camera as `depthOf`.
    Vec3 FingerAt(Vec2 finger, Vec3 depthOf) const;

    bool controlsEnabled_ = false;

private:
    void Close();

    bool solved_ = false;
    RoutineHandle tutorialRoutine_;
};

}  // namespace game
