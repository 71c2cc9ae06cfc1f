#pragma once
#include "engine/canvas/scroll_view.h"
#include "game/base/singletons.h"

namespace game {

// The surface on which the player drags the tower up and down. It shows nothing: the hub's camera follows it.
class UIEventTowerScroll final : public SingletonMono<UIEventTowerScroll> {
public:
    Ref<ScrollView> scrollRect;

    static void Activate();
    static ScrollView& ScrollRect() { return *instance->scrollRect; }

    // How far up the tower is looked at: 0 at its foot, 1 at its top.
    static float Value() { return ScrollRect().NormalizedPosition().y; }
    static void SetValue(float value) { ScrollRect().SetNormalizedPosition({0, value}); }

    void OnStarted() override;
};

// Lets a finger that went down on a sign or button of the tower drag the tower all the same.
class DragsTower final : public Component, public DragHandler {
public:
    bool Glides() const override { return UIEventTowerScroll::ScrollRect().Glides(); }
    void OnPrepareDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(Vec2 notches) override;
};

}  // namespace game
