#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/core/event.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

enum class AudioPlace;

// The wipe between two scenes. A level begins covered and uncovers itself; In() covers it again before the
// next one is loaded:
//
//     transition->EventInEnd.AddOnce<&Exit::LoadNextLevel>(this);
//     transition->In();
class UITransition final : public Component {
public:
    static constexpr float InAnimationEndDelay = 0.2f;  // seconds from the covered screen to EventInEnd

    float scMax = 33;      // scale at which the ring covers nothing
    float scMin = 0.2f;    // scale at which it covers everything
    float inTime = 0.3f;   // seconds
    float outTime = 0.3f;  // seconds
    Ease inEase = Ease::OutQuad, outEase = Ease::OutQuad;
    std::vector<Ref<Image>> visuals;  // the ring
    Ref<Image> blackness;             // covers all until the scene starts, and after the ring has closed
    // Optional; swallows touches from when the screen begins to be covered, and while a window that opens
    // with the level can't be seen yet.
    Ref<SceneObject> touchShield;

    Event<> EventInEnd;   // fully covered
    Event<> EventOutEnd;  // fully uncovered

    void In();
    Routine InRoutine();  // ends when it is covered
    bool IsAnimating() const;

    void OnCreated() override;
    void OnStarted() override;

private:
    Sequence Cover();
    Tween ScaleRing(float from, float to, float seconds, Ease ease, AudioPlace sound);
    void ShowRing(bool shown);
    void OnJoystickEnabled(bool enabled);
};

}  // namespace game
