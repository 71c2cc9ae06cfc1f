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

// Shows how far the hero's weapon reaches. The area changes with the weapon and its upgrades, and ends at
// whatever stops the weapon's attacks.
class WeaponRadiusShower final : public Component {
public:
    static constexpr int kOrder = -1;  // undoes the hero's turn before `fov` draws the area

    Ref<FieldOfView> fov;

    void OnStarted() override;
    void OnLateFrame() override;

private:
    void OnWeaponChanged(WeaponGameplayController* weapon);
    void Refresh();
    void Hide();
    void ShowAboveFloor();  // hides the area while the hero comes up in the lift, and when he is dead

    Ref<WeaponGameplayController> weapon_;
    bool shown_ = false;
    bool gone_ = false;  // the hero has left the level
};

// Shows how far the drone reaches.
class WeaponRadiusDrone final : public Component {
public:
    Ref<WeaponRadiusSimple> ring;
    Ref<FieldOfView> fov;  // may be null

    void SetRadius(float radius);  // 0 hides the ring
};

}  // namespace game
