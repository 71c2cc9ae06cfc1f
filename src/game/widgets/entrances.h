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

// How things come onto a screen and leave it. Seconds; a tween has begun when this returns, and can be waited
// for.
//
//     co_await GrowIn(*panel, 0.4f, 0.5f, Ease::OutCirc);

// Shows it at this scale and lets it grow to its own size.
Tween GrowIn(SceneObject& object, float from, float seconds, Ease ease);
// The same for titles and keys: a little too far, and back.
Tween PopIn(SceneObject& object, float from, float seconds);
// Hides it when it has shrunk.
Tween ShrinkAway(SceneObject& object, float to, float seconds, Ease ease);
// Shows it and fades it in from nothing. The alpha is named, for who comes back while it still fades would
// take what is there for its own.
Tween FadeIn(Graphic& graphic, float alpha, float seconds);

// Rises into its place and can be pressed from then on.
Routine ShowButton(Ref<UIButton> button);
// Cannot be pressed from now on. Ends at once for a button that is hidden, or none.
Routine HideButton(Ref<UIButton> button);

bool SomebodyTaps();  // in haste: a finger came down a moment ago
// Ends when a finger that was already tapping has rested, else after a moment. Who taps in haste shall not
// press what comes into view.
Routine UntilNobodyTaps();

// An amount that is handed over goes down in five steps at most. What their division leaves over stays.
Routine CountDown(int amount, float seconds, std::function<void(int)> show);
// The same for a number beside its icon, which jumps at each step; both fade at the end of this time.
Routine HandOver(Ref<Text> number, Ref<Image> icon, int amount, float seconds);

}  // namespace game
