#pragma once
#include <memory>
#include <vector>

#include "game/core/play/power.h"
#include "game/enemies/tuning/data_aggregator.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

class FieldOfView;
class Targeting;
class TurrelAimModule;
class TurrelPatrolModule;
class TurrelShootingModule;

// Something that a turret does. TurrelFSM calls it in each tick while it is active.
class ITurrelModule {
public:
    virtual void OnUpdate(float deltaTime) = 0;

protected:
    ~ITurrelModule() = default;
};

// A gun that stands in one place and sweeps the room. It turns to whoever comes into its circle, and after a
// moment it fires. It can be switched off and jammed.
class TurrelFSM final : public DataAggregator, public IJammerable, public IPowered {
public:
    // Set by templates.
    float delayBeforeShoot = 0.7f;            // seconds from first sight; five times that for a hostage
    float restoreTurrelRotationDelay = 0.6f;  // seconds in which the turret turns back
    float glowFadeOutDuration = 0.4f;         // seconds
    float visionCircleRadius = 6;             // metres
    Ref<SceneObject> turrelObject;            // the part that turns
    Ref<FieldOfView> visionCircle;            // on the floor
    std::vector<Ref<Renderer>> turrelRenderersWithoutGlow;
    Ref<Renderer> glow;
    std::shared_ptr<Material> powerOnMaterial, powerOffMaterial;
    Color agroColor = kWhite, calmColor = kWhite;  // of the circle

    // The turret works only while both flags are set.
    enum StateFlag { NotJammed = 1, Powered = 2 };

    bool IsWorking() const { return stateFlags_ == (NotJammed | Powered); }
    // These two only change the flags: the turret stops or goes on, but looks as before.
    void EnableFlags(int flags) { stateFlags_ |= flags; }
    void DisableFlags(int flags) { stateFlags_ &= ~flags; }
    void PowerOn() override;
    void PowerOff() override;
    void JamOn() override;
    void JamOff() override;
    JammerableType GetJammerableType() const override { return JammerableType::Turret; }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void Switch(StateFlag flag, bool on);
    void Activate(ITurrelModule& module, bool active);
    void BeginTargeting();
    void StopTargeting();
    Routine ShootLater(float delay);
    Routine TurnBack();
    void ColorCircle(Color color);
    void ShowWorking(bool working);

    std::vector<ITurrelModule*> activeModules_;  // on this object
    Ref<Targeting> targeting_;
    Ref<TurrelPatrolModule> patrol_;
    Ref<TurrelAimModule> aim_;
    Ref<TurrelShootingModule> shooting_;
    Quat startRotation_{1, 0, 0, 0};  // the rotation to which the turret turns back
    RoutineHandle turnsBack_, waitsToShoot_;
    bool isTargeting_ = false;
    int stateFlags_ = NotJammed | Powered;
};

}  // namespace game
