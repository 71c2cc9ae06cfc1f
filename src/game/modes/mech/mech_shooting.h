#pragma once
#include <vector>

#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class AudioEmitter;
class CameraController2;
class Character;
class Mech;
class MechShootingStart;
struct MechHijackConfig;

// Makes the camera follow the mech along the course, but move less to the side than the mech.
class MechShootingCameraTargetController {
public:
    MechShootingCameraTargetController(SceneObject& player, CameraController2& controller,
                                       const MechHijackConfig& config, const MechShootingStart& start)
        : player_(player), controller_(controller), config_(config), shootingStart_(start) {}

    void Init();
    void Update();
    void Stop();
    Vec3 CalculateTargetPosition(Vec3 playerPosition) const;

private:
    SceneObject& player_;
    CameraController2& controller_;
    const MechHijackConfig& config_;
    const MechShootingStart& shootingStart_;
    Ref<SceneObject> target_;
};

// Shakes the camera as long as the guns fire.
class MechShootingCameraShake {
public:
    explicit MechShootingCameraShake(CameraController2& controller) : cameraController_(controller) {}

    void Play();
    void Stop();

private:
    CameraController2& cameraController_;
    Ref<SceneObject> cameraParentBackup_;
    Ref<SceneObject> cameraShakeParent_;  // null while the camera doesn't shake
};

// Fires every gun of the mech at its own pace.
class MechShooting {
public:
    MechShooting(Character& player, Mech& mech, const MechHijackConfig& config,
                 CameraController2& cameraController, const MechShootingStart& start);

    void Run();
    void Update() { cameraTargetController_.Update(); }
    void Stop();

private:
    static Routine FireGun(Mech& mech, const MechHijackConfig& config, size_t gunIndex);

    Mech& mech_;
    const MechHijackConfig& config_;
    std::vector<RoutineHandle> mechShootingRoutines_;
    MechShootingCameraTargetController cameraTargetController_;
    MechShootingCameraShake cameraShake_;
    Ref<AudioEmitter> audioEmitter_;
};

}  // namespace game
