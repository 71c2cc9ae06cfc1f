#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// How the model of a chest moves: it falls in, jumps under a finger, begs for one, and opens.
class ChestMotion final : public Component {
public:
    Ref<SceneObject> body;  // all of the model; stands on the ground at its own zero
    Ref<SceneObject> lid;   // turns about its hinge
    float openAngle = 112;  // degrees

    Event<> Appeared;   // it has come to rest
    Event<> TopOpened;  // the lid flies up
    Event<> Opened;

    void FallIn();
    void Open();
    void Click();
    void SetAttracting(bool attracting);
    void Rest();    // as it was made
    void Freeze();  // stays as it is

private:
    void Begin(const Sequence& motion);
    void Call(Sequence& motion, float seconds, Event<> ChestMotion::*event);

    Sequence motion_;
    bool attracting_ = false;
    bool open_ = false;
};

}  // namespace game
