#include "game/events/icebase/levels_progress_view.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/base/collection_ext.h"
#include "game/events/icebase/icebase_flow_pack.h"
#include "game/ui/transition/ui_tween_factory.h"

namespace game {
namespace {
// Takes the segment out of the row at once, so that the sibling indices of the others are right.
void UnparentAndDestroy(SceneObject& object) {
    object.SetParent(nullptr, false);
    engine::Destroy(object);
}
}  // namespace

void UIIceBaseLevelsProgressView::SetSegmentCount(
    int levelCount, const std::vector<IceBaseChestLevelBinding>& chestLevelBindings) {
    SetLevelSegmentCount(levelCount);
    SetChestSegmentCount(chestLevelBindings);
}

void UIIceBaseLevelsProgressView::SetLevelSegmentCount(int levelCount) {
    while (std::ssize(levelSegments_) < levelCount)
        levelSegments_.push_back(
            Instantiate(*levelSegment, segmentsParent.Get()).GetComponent<UIIceBaseLevelSegmentView>());
    while (std::ssize(levelSegments_) > levelCount) {
        UnparentAndDestroy(levelSegments_.back()->Object());
        levelSegments_.pop_back();
    }
}

void UIIceBaseLevelsProgressView::SetChestSegmentCount(
    std::vector<IceBaseChestLevelBinding> chestLevelBindings) {
    for (const Ref<UIIceBaseChestSegmentView>& chest : chestSegments_) UnparentAndDestroy(chest->Object());
    chestSegments_.clear();
    std::ranges::stable_sort(chestLevelBindings, {}, &IceBaseChestLevelBinding::Level);
    for (const IceBaseChestLevelBinding& binding : chestLevelBindings) {
        const Template& prefab = *chestSegments.at(static_cast<size_t>(binding.ChestIndex));
        SceneObject& object = Instantiate(prefab, segmentsParent.Get());
        // After its level and the chests that are in the row already.
        object.SetSiblingIndex(binding.Level + static_cast<int>(chestSegments_.size()) + 1);
        auto* chest = object.GetComponent<UIIceBaseChestSegmentView>();
        chest->Clicked.Add<&UIIceBaseLevelsProgressView::ChestSegmentView_OnClicked>(this);
        chestSegments_.push_back(chest);
    }
}

void UIIceBaseLevelsProgressView::ChestSegmentView_OnClicked(UIIceBaseChestSegmentView& sender) {
    ChestClick(FindIndex(chestSegments_, [&](const auto& chest) { return chest == &sender; }));
}

bool UIIceBaseLevelsProgressView::IsAnimating() const {
    return std::ranges::any_of(levelSegments_, [](const auto& level) { return level->IsAnimating(); });
}

void UIIceBaseLevelsProgressView::SetChestReceived(int chestOrder, bool isReceived) {
    chestSegments_.at(static_cast<size_t>(chestOrder))->SetReceived(isReceived);
}

std::vector<IIceBaseSegmentView*> UIIceBaseLevelsProgressView::GetSegmentViews() const {
    return segmentsParent->GetComponentsInChildren<IIceBaseSegmentView>(true);
}

void UIIceBaseLevelsProgressView::HideSegments() {
    for (const IIceBaseSegmentView* view : GetSegmentViews()) view->MainCanvasGroup->alpha = 0;
}

Routine UIIceBaseLevelsProgressView::ShowSegmentsRoutine() {
    const std::vector<IIceBaseSegmentView*> views = GetSegmentViews();
    const float interval = showSegmentsDuration / static_cast<float>(std::max<size_t>(views.size(), 2) - 1);
    for (IIceBaseSegmentView* view : views) {
        const Tween appearing = UiTweenFactory::ScaleFadeActivation(*view->MainCanvasGroup, true);
        if (view == views.back()) {
            co_await appearing;
        } else {
            co_await Seconds(interval);
        }
    }
}

}  // namespace game
