#pragma once
#include <optional>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace engine {
class RectTransform;
}  // namespace engine

namespace game {

enum class AxisOptions { Both = 0, Horizontal = 1, Vertical = 2 };

// The ring and knob that show the player where his finger steers. It doesn't move the hero, but the level's
// flow lets him walk only once it has appeared.
class Joystick : public SingletonMono<Joystick> {
public:
    Event<> EventAppear;  // raised the first time that the joystick is shown

    float handleRange = 1;  // how far the knob moves, in radii of the ring
    float deadZone = 0;     // up to this length, 0 to 1, the joystick's input counts as 0
    AxisOptions axisOptions = AxisOptions::Both;
    bool snapX = false, snapY = false;  // true: that axis reads only -1, 0 or 1
    Ref<RectTransform> background, handle;

    bool Appeared() const { return appeared_; }  // stays true when it is hidden
    void Appear(bool show);

    float Horizontal() const { return snapX ? Snap(input_.x, AxisOptions::Horizontal) : input_.x; }
    float Vertical() const { return snapY ? Snap(input_.y, AxisOptions::Vertical) : input_.y; }
    Vec2 Direction() const { return {Horizontal(), Vertical()}; }

    // Called when the finger that the knob follows comes down, moves and is lifted.
    virtual void OnPointerDown(Vec2 place);  // in pixels of the screen
    void OnDrag(Vec2 place);
    virtual void OnPointerUp();

    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { LetGo(); }

protected:
    virtual void HandleInput(float magnitude, Vec2 normalised);
    Vec2 input_{0};

private:
    void LetGo();
    float Snap(float value, AxisOptions axis) const;
    void FadeTo(float handleAlpha, float backgroundAlpha);

    bool appeared_ = false;  // at least once
    bool shown_ = false;
    std::optional<int> finger_;  // id of the finger that the knob follows; none while nobody steers
};

// A joystick that comes up under the steering finger, wherever that comes down.
class FloatingJoystick final : public Joystick {
public:
    bool blockInput = false;  // ignores touches
    bool autoAppear = true;   // the first touch shows the joystick

    // Runs the handler at once if the joystick has appeared already.
    template <auto Method>
    void AddAppearListener(engine::detail::OwnerOf<Method>* owner) {
        if (Appeared()) {
            (owner->*Method)();
        } else {
            EventAppear.Add<Method>(owner);
        }
    }
    template <auto Method>
    void RemoveAppearListener(engine::detail::OwnerOf<Method>* owner) {
        EventAppear.Remove<Method>(owner);
    }
    // From now on the first touch shows the joystick. If it was touched before, it appears at once.
    void RefreshAppearance();

    void OnPointerDown(Vec2 place) override;
    void OnPointerUp() override;
    void OnStarted() override;
    void OnFrame() override {
        if (!blockInput) Joystick::OnFrame();
    }

private:
    bool touched_ = false;
    Vec2 home_{0};  // anchored position of the ring at rest
};

}  // namespace game
