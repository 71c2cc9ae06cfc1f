#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class MeshRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

// A ring on the floor around a unit, drawn by the MeshRenderer on the same object. It never turns with the
// unit.
class RadiusDrawer final : public Component {
public:
    void SetRadius(float radius);  // metres; the object's scale must be 0.25

    void OnLateFrame() override;
};

// A strip on the floor that shows where an enemy is about to leap or dash. Sits beside a SpriteRenderer,
// which it shows while it is enabled.
class SpriteAreaVisualisation final : public Component {
public:
    void SetWidth(float width) { width_ = width; }  // twice the radius of the enemy's hit
    // The strip grows from start to finish, and half its width beyond, in `time` seconds. It leaves its
    // parent, so as not to move with the enemy.
    void Show(Vec3 start, Vec3 finish, float time);
    void Fade(float time);
    void RotateToTarget(Vec3 way);

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetAlpha(float alpha);

    Ref<SpriteRenderer> renderer_;
    float width_ = 1;
    float colorAlpha_ = 1;
    bool asked_ = false;
};

}  // namespace game
