#pragma once
#include <array>

#include "engine/canvas/canvas_group.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

class UIButton;

enum class IceBaseLevelState { Locked = 0, Active = 1, Completed = 2 };

// One element in the row that shows the chain: a level, or a chest.
class IIceBaseSegmentView : public Component {
public:
    Ref<CanvasGroup> MainCanvasGroup;
};

class UIIceBaseLevelSegmentView final : public IIceBaseSegmentView {
public:
    Ref<CanvasGroup> lockedRoot, activeRoot, completedRoot;  // one look for each state

    void SetState(IceBaseLevelState state);
    void AnimateStateChange(IceBaseLevelState state);
    bool IsAnimating() const;

private:
    std::array<CanvasGroup*, 3> Roots() const;
    bool ShouldActivateRoot(const CanvasGroup& root, IceBaseLevelState state) const;
    static float CalculateTargetRootAlpha(bool isRootActive) { return isRootActive ? 1.0f : 0.0f; }

    std::array<Tween, 3> changes_;
};

class UIIceBaseChestSegmentView final : public IIceBaseSegmentView {
public:
    Event<UIIceBaseChestSegmentView&> Clicked;
    Ref<SceneObject> receivedMark;
    Ref<UIButton> button;

    void SetReceived(bool isReceived);
    void OnCreated() override;

private:
    void OnClicked() { Clicked(*this); }
};

}  // namespace game
