#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace game {

class EnemyFSM;

// Holds several versions of one level, of which one is active.
class AbTestDisabler final : public SingletonMono<AbTestDisabler> {
public:
    struct Version {
        std::vector<Ref<EnemyFSM>> Enemies;
        std::vector<Ref<SceneObject>> GameObjs;
    };
    std::vector<Version> versions;

    void SetTestVersion(int id);  // an unknown id switches all versions off

private:
    static void ObjectsActivate(const Version& version, bool isActive);
    static void EnemiesActivate(const Version& version, bool isActive);
};

// Switches the blood of hits on or off, as the remote configuration says.
class BloodController final : public Component {
public:
    void ShowBlood(bool value);

    void OnStarted() override;
};

}  // namespace game
