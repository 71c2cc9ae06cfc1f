#pragma once
#include <vector>

#include "engine/core/interface_ref.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

class IHittable;
class ITarget;

// Leaves something on the floor every few steps.
class UnitTrail : public Component {
public:
    float spawnStep = 1;  // metres
    bool isSpawning = false;

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

protected:
    virtual void Spawn(Vec3 position, Vec3 direction) = 0;

private:
    Vec3 lastSpawnPoint_{0};
    Vec3 lastPosition_{0};
};

// Footprints. They vanish when the unit that left them dies.
class StepsTrail final : public UnitTrail {
public:
    const Template* trails[2] = {};  // the left and the right foot
    InterfaceRef<ITarget> Target;

    void OnStarted() override;

protected:
    void Spawn(Vec3 position, Vec3 direction) override;

private:
    void DeleteAllSteps(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    std::vector<Ref<SceneObject>> steps_;
};

}  // namespace game
