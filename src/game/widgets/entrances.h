#pragma once
#include <functional>

#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class Graphic;
class Image;
class SceneObject;
class Text;
}  // namespace engine

namespace game {

class UIButton;

// How things come onto a screen and leave it. Times are in seconds. A tween has begun when it is returned,
// and can be waited for.
//
//     co_await GrowIn(*panel, 0.4f, 0.5f, Ease::OutCirc);

// Shows the object at scale `from` and lets it grow to scale 1.
Tween GrowIn(SceneObject& object, float from, float seconds, Ease ease);
// As GrowIn, for titles and buttons: the object grows a little too far, and back.
Tween PopIn(SceneObject& object, float from, float seconds);
// Shrinks the object, then hides it.
Tween ShrinkAway(SceneObject& object, float to, float seconds, Ease ease);
// Shows the graphic and fades it in from nothing to `alpha`. Its present alpha can't be used for that, since
// an earlier fade may still be running.
Tween FadeIn(Graphic& graphic, float alpha, float seconds);

// The button rises into its place, and can be pressed from then on.
Routine ShowButton(Ref<UIButton> button);
// Disables the button, then shrinks and hides it. Ends at once when it is hidden already, or null.
Routine HideButton(Ref<UIButton> button);

bool SomebodyTaps();  // whether the player taps in haste: a finger came down a moment ago
// Ends when a finger that was already tapping has rested; without one, after a moment. It keeps a player who
// taps in haste from pressing what has just appeared.
Routine UntilNobodyTaps();

// Counts an amount down in at most five equal steps, and calls `show` with what is left. The last number is
// the remainder of the division, so it isn't always 0.
Routine CountDown(int amount, float seconds, std::function<void(int)> show);
// As CountDown, for a number beside an icon that swells at each step; both fade out within the same time.
Routine HandOver(Ref<Text> number, Ref<Image> icon, int amount, float seconds);

}  // namespace game
