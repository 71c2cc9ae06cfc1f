#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// How the model of a chest moves: it falls in, bounces when it is tapped, wobbles to invite a tap, and opens.
class ChestMotion final : public Component {
public:
    Ref<SceneObject> body;  // all of the model; stands on the ground at local position 0
    Ref<SceneObject> lid;   // turns about its hinge
    float openAngle = 112;  // degrees

    Event<> Appeared;   // the chest has landed
    Event<> TopOpened;  // the lid flies up
    Event<> Opened;

    void FallIn();
    void Open();
    void Click();
    void SetAttracting(bool attracting);
    void Rest();    // puts the chest back as it was made
    void Freeze();  // stops the chest in the middle of its motion

private:
    void Begin(const Sequence& motion);
    void Call(Sequence& motion, float seconds, Event<> ChestMotion::* event);

    Sequence motion_;
    bool attracting_ = false;
    bool open_ = false;
};

}  // namespace game
