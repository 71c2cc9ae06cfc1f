#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class FieldOfView;
class WeaponGameplayController;

// A flat ring on the ground that shows how far something reaches.
class WeaponRadiusSimple : public Component {
public:
    float radius = 5;  // metres
    float width = 0.5f;

    void SetRadius(float metres);
    void Show(bool visible);

    void OnStarted() override { SetRadius(radius); }
};

// The hero's: it follows the weapon in his hand and what upgrades make of it, and ends at what stops that.
class WeaponRadiusShower final : public Component {
public:
    static constexpr int kOrder = -1;  // turns back before the light is drawn

    Ref<FieldOfView> fov;

    void OnStarted() override;
    void OnLateFrame() override;

private:
    void OnWeaponChanged(WeaponGameplayController* weapon);
    void Refresh();
    void Hide();
    void ShowAboveFloor();  // not while he comes up in the lift, nor round his body

    Ref<WeaponGameplayController> weapon_;
    bool shown_ = false;
    bool gone_ = false;  // he has left the level
};

// The drone's, which has a reach of its own.
class WeaponRadiusDrone final : public Component {
public:
    Ref<WeaponRadiusSimple> ring;
    Ref<FieldOfView> fov;  // may be none

    void SetRadius(float radius);  // 0: it is not shown
};

}  // namespace game
