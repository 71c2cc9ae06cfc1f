#include "game/events/tower/tower_scroll.h"

#include "game/core/save/states_flow.h"

namespace game {

void UIEventTowerScroll::Activate() { instance->Object().SetActive(true); }

void UIEventTowerScroll::OnStarted() {
    if (CurrentFlow() != LevelFlowType::EventTower) Object().SetActive(false);
}

void DragsTower::OnPrepareDrag(const PointerEvent& event) {
    UIEventTowerScroll::ScrollRect().OnPrepareDrag(event);
}
void DragsTower::OnBeginDrag(const PointerEvent& event) {
    UIEventTowerScroll::ScrollRect().OnBeginDrag(event);
}
void DragsTower::OnDrag(const PointerEvent& event) { UIEventTowerScroll::ScrollRect().OnDrag(event); }
void DragsTower::OnEndDrag(const PointerEvent& event) { UIEventTowerScroll::ScrollRect().OnEndDrag(event); }
void DragsTower::OnScroll(Vec2 notches) { UIEventTowerScroll::ScrollRect().OnScroll(notches); }

}  // namespace game
