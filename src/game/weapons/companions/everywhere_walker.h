#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class NavigationAgent;
class Rigidbody;
}  // namespace engine

namespace game {

// Walks by the navigation mesh where it has a path, and straight on where it has none.
class EverywhereWalker final : public Component {
public:
    void Move(Vec3 position);  // may be called every tick
    void Stop();
    void SetSpeed(float speed);  // metres a second

    void OnCreated() override;
    void OnFrame() override;

private:
    enum class Way { None, Mesh, Straight };

    bool HasPathTo(Vec3 position) const;
    void StepStraight(float delta);

    Ref<NavigationAgent> agent_;
    Ref<Rigidbody> body_;
    Way way_ = Way::None;
    Vec3 goal_{0};
};

}  // namespace game
