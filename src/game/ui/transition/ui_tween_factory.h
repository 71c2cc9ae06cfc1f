#pragma once
#include <map>

#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Graphic;
class SceneObject;
}  // namespace engine

namespace game {

// How buttons and panels come and go, all of them equally fast.
class UiTweenFactory {
public:
    static constexpr float Duration = 0.2f;  // seconds

    // The alpha of each widget when it is shown. Without a map it is 1; a widget missing in the map is an
    // error.
    template <typename T>
    using AlphaBackup = std::map<const T*, float>;

    static Tween FadeCanvasGroup(CanvasGroup& group, bool isActivating);
    static Tween FadeGraphic(Graphic& graphic, bool isActivating,
                             const AlphaBackup<Graphic>* alphaBackup = nullptr);
    // Shrinks into place while it fades in, and grows while it fades out.
    static Tween ScaleFadeActivation(CanvasGroup& group, bool isActive,
                                     const AlphaBackup<CanvasGroup>* alphaBackup = nullptr);
    static Tween ScaleFadeActivation(Graphic& graphic, bool isActive,
                                     const AlphaBackup<Graphic>* alphaBackup = nullptr);
    // Pops up a little too large, or vanishes the same way.
    static Tween ChangeActivationWithOvershot(SceneObject& object, bool isActive);
    static Vec3 GetTargetOvershotActivationChangeScale(bool isActivated);
};

}  // namespace game
