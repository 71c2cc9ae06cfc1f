#pragma once
#include "game/core/units/breakables_util.h"

namespace engine {
class NavigationObstacle;
}

namespace game {

// A pane of glass. Shots and thrown bodies break it; until then the living walk around.
class GlassScript final : public Breakable {
public:
    bool passableWhenBroken = true;
    float power = 0.6f;
    Ref<SceneObject> brokenParent, clearGlass;
    Ref<NavigationObstacle> obstacle;

    bool ShouldBreak(BreakSource source) const override;
    void OnStarted() override;
    void OnCollisionEnter(const Collision& collision) override;

    // Breaks the pane that a shot's line crosses near its `origin`, in front of it or behind. A shot that
    // begins beyond the pane would not hit it.
    static void BreakNearby(Vec3 origin, Vec3 direction, float backwardThreshold, float forwardThreshold,
                            LayerMask glassLayer = MaskOf(layers::kGlass));

protected:
    void BreakVirtual(Vec3 position, Vec3 impulse) override;

private:
    bool IsThrownThroughIt(const SceneObject& object) const;

    BrokenParts glassParts_;
};

}  // namespace game
