#pragma once
#include "engine/canvas/image.h"
#include "game/base/game.h"

namespace game {

// A hand that points at something again and again.
class UIOnboardingHand final : public Component {
public:
    Ref<Image> hand;
    Vec2 movementDelta{0};  // canvas units from where it rests to where it points
    float frequency = 1;    // times a second
    bool autoShow = false;
    Vec3 offset{0};  // canvas units from the target to where the hand rests

    void Show();
    void Show(SceneObject& target, Vec3 offset);
    void Hide();

    void OnCreated() override;
    void OnFrame() override;

private:
    void SetShown(bool shown);

    Vec3 pos0_{0};
    float timer_ = 0;  // seconds
};

}  // namespace game
