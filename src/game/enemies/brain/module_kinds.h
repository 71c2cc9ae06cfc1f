#pragma once
#include <optional>

#include "game/enemies/brain/module.h"

namespace game {

class ITarget;

// A module that can be slowed or hurried. Each accepted call replaces the coefficient of the one before.
class PacedModFSM : public ModuleFSM {
public:
    float SlownessCoefficient() const { return slownessCoefficient_; }
    virtual void SlowDown(float coefficient);  // at most 1
    virtual void SpeedUp(float coefficient);   // at least 1
    virtual void ResetSlowness() { slownessCoefficient_ = 1; }

protected:
    // For waits in the module's routines: twice as long for an enemy who is half as fast.
    Seconds Pause(float seconds) const { return Seconds(seconds / slownessCoefficient_); }

private:
    float slownessCoefficient_ = 1;
};

// What an enemy does while nothing draws him away.
class MovementModFSM : public PacedModFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<MovementModData>(); }
    void Setup(IDataProvider& data) override {}
    void Interrupt() override;
    // Where the enemy goes back to after something has drawn him away, and the yaw in degrees to which he
    // turns there.
    Vec3 GetPrevPos() const;
    virtual float GetPrevAng() const = 0;

private:
    std::optional<Vec3> prevPos_;
};

// What an enemy does about a noise, an alarm or a corpse.
class HearAlertModFSM : public PacedModFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<HearAlertModData>(); }
    void Setup(IDataProvider& data) override {}
    virtual bool CanHear(Vec3 position) const = 0;
    virtual void Hear(Vec3 position) = 0;
    virtual void Alert(Vec3 position) = 0;
    virtual bool IsAlerted() const = 0;
    virtual bool IsOnTheWay() const { return false; }  // the enemy is walking to a place to investigate it
    virtual void SetMarkAvailable(bool available) = 0;
    // True when the enemy found a corpse and will raise the alarm.
    virtual bool CheckCorpses() { return false; }
    // Once something has drawn the enemy away, he goes after the nearest target, wherever it is, and never
    // back to his round. The requester is the enemy himself.
    virtual void SetChasingTargets(ITarget& requester) {}

    float SpeedMultiplier() const { return SlownessCoefficient(); }
};

class AttackModFSM : public PacedModFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<AttackModData>(); }
    void Setup(IDataProvider& data) override {}
    virtual bool IsAggroed() const = 0;
    virtual bool CanReachTarget() const { return true; }  // from where the enemy stands
    virtual void ResetFieldOfView() = 0;
    virtual void ActivateVisual(bool active) = 0;  // shows or hides the attack's marks on the floor
    virtual void ShowCone(bool show) {}            // for attacks that have a cone
};

// Takes over from the other modules for a while when a hit knocks the enemy back.
class BossPhasesModFSM : public ModuleFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<BossPhasesModData>();
    }
    void Setup(IDataProvider& data) override {}
    void Interrupt() override {}
    void Enable() override {}
    void Disable() override {}
    virtual void Hit(Vec3 hitImpulse) = 0;
};

}  // namespace game
