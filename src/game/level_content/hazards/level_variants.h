#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace game {

class EnemyFSM;

// Holds several versions of one level, of which one is there.
class AbTestDisabler final : public SingletonMono<AbTestDisabler> {
public:
    struct Version {
        std::vector<Ref<EnemyFSM>> Enemies;
        std::vector<Ref<SceneObject>> GameObjs;
    };
    std::vector<Version> versions;

    void SetTestVersion(int id);  // one that there is not switches all of them off

private:
    static void ObjectsActivate(const Version& version, bool isActive);
    static void EnemiesActivate(const Version& version, bool isActive);
};

// Whether hits bleed in this level, as the remote configuration wants it.
class BloodController final : public Component {
public:
    void ShowBlood(bool value);

    void OnStarted() override;
};

}  // namespace game
