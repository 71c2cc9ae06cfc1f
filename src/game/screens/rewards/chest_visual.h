#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ChestMotion;
class UIFigureWindow;

// The chest out of which a reward comes. Between two resets it appears, opens and disappears once each.
class UIRewardChestVisual final : public Component {
public:
    Ref<UIFigureWindow> window;  // the window through which the chest is seen
    Ref<ChestMotion> motion;
    float disappearScale = 0.25f;                                          // the chest shrinks to this
    Ref<ParticleSystem> caseParticles;                                     // out of the open chest
    Ref<ParticleSystem> caseParticles2, outsideParticles, clickParticles;  // optional
    Ref<SceneObject> backGroundGlow;
    Ref<SceneObject> tapAttractionGo;  // null: no template has one yet

    Routine AppearRoutine();
    Routine OpenRoutine();
    Routine DisappearRoutine();
    void DisappearAtOnce();
    Routine DelayedShow();

    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }
    void SetVisible(bool visible);  // a hidden chest goes on with its animations
    void HideBackgroundGlow();
    void PlayClickAnimation();
    void SetTapAttractionActive(bool active);
    void ResetState();
    Vec3 PlaceOnScreen() const;  // pixels

    void OnCreated() override;

private:
    void OnChestAppeared() { isAppeared_ = true; }
    void OnTopOpened();
    void OnChestOpened() { isOpened_ = true; }

    std::optional<Vec3> restScale_;  // unset until OnCreated
    Vec3 glowRestScale_{1};
    bool isAppeared_ = false, isOpened_ = false, isDisappeared_ = false;
};

}  // namespace game
