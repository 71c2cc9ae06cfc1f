#include "game/events/icebase/level_segments.h"

#include <algorithm>

#include "game/ui/transition/ui_tween_factory.h"
#include "game/widgets/button.h"

namespace game {

std::array<CanvasGroup*, 3> UIIceBaseLevelSegmentView::Roots() const {
    return {lockedRoot.Get(), activeRoot.Get(), completedRoot.Get()};
}

bool UIIceBaseLevelSegmentView::ShouldActivateRoot(const CanvasGroup& root, IceBaseLevelState state) const {
    if (&root == lockedRoot) return state == IceBaseLevelState::Locked;
    if (&root == activeRoot) return state == IceBaseLevelState::Active;
    if (&root == completedRoot) return state == IceBaseLevelState::Completed;
    throw OutOfRangeError("root");
}

void UIIceBaseLevelSegmentView::SetState(IceBaseLevelState state) {
    for (CanvasGroup* root : Roots()) {
        tween::Kill(root);
        const bool isActive = ShouldActivateRoot(*root, state);
        root->Object().SetActive(isActive);
        root->alpha = CalculateTargetRootAlpha(isActive);
    }
}

void UIIceBaseLevelSegmentView::AnimateStateChange(IceBaseLevelState state) {
    const std::array<CanvasGroup*, 3> roots = Roots();
    for (size_t i = 0; i < roots.size(); ++i) {
        CanvasGroup& root = *roots[i];
        tween::Kill(&root);
        const bool isActive = ShouldActivateRoot(root, state);
        if (isActive) root.Object().SetActive(true);
        changes_[i] = UiTweenFactory::FadeCanvasGroup(root, isActive);
        if (!isActive) changes_[i].OnComplete(&root, [&root] { root.Object().SetActive(false); });
    }
}

bool UIIceBaseLevelSegmentView::IsAnimating() const { return std::ranges::any_of(changes_, &Tween::Running); }

void UIIceBaseChestSegmentView::SetReceived(bool isReceived) { receivedMark->SetActive(isReceived); }
void UIIceBaseChestSegmentView::OnCreated() {
    button->Clicked.Add<&UIIceBaseChestSegmentView::OnClicked>(this);
}

}  // namespace game
