#pragma once
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class CameraController2;
class Character;
class IceBaseSnowStorm;
class Mech;
class MechShootingStart;
class UIGoalCounter;
struct MechHijackConfig;

// The hero climbs into the mech, burns all enemies who are left, and rams his way out onto the course.
class MechShootingTransition {
public:
    MechShootingTransition(Character& player, Mech& mech, const MechHijackConfig& config,
                           MechShootingStart& start, CameraController2& cameraController,
                           IceBaseSnowStorm* snowStorm, UIGoalCounter* goalCounter)
        : player_(player),
          mech_(mech),
          config_(config),
          shootingStart_(start),
          cameraController_(cameraController),
          snowStorm_(snowStorm),
          uiGoalCounter_(goalCounter) {}

    Routine RunRoutine();

private:
    Routine Board();
    void Merge();
    void Announce();
    Routine BurnEverybody();
    Routine RamOntoCourse();
    Routine BreakOut(Vec3 ramPoint);
    Vec3 FindRamPoint() const;
    Routine Settle(float arrivalSpeed);
    void SetShootingCamera();
    static Routine SmoothCameraSpeed(CameraController2& camera, float multiplier);

    Character& player_;
    Mech& mech_;
    const MechHijackConfig& config_;
    MechShootingStart& shootingStart_;
    CameraController2& cameraController_;
    IceBaseSnowStorm* snowStorm_;
    UIGoalCounter* uiGoalCounter_;
};

}  // namespace game
