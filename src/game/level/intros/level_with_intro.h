#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/ui/hud/boss_fight_label.h"

namespace game {

class CameraController2;
class LevelIntro;

// A level that begins with a flight to what it is about: there, a title, and back to the hero. Those who
// derive from it say where, and what is written.
class LevelWithIntro : public Component {
public:
    Event<> EventIntroEnd;  // comes also, a tick later, when there is nothing to show
    Event<> TitleShown;

    void InitAndStart();
    // The camera stays where the running stage leaves it; the end is never told.
    void ForceStopNextSteps();
    void MoveToPlayer();

    void OnCreated() override;

protected:
    // False when this level has nothing to fly to.
    virtual bool InitTarget(Vec3& target) = 0;
    virtual void InitLabel(UIBossFightLabel::BossType& type, std::string& text) = 0;
    virtual void ShowTitle();

    float titleTime_ = 0.75f;  // seconds from the title's fading to the flight back
    float delay_ = 2;          // seconds before the flight

private:
    Routine EndAtOnce();
    void BeginMove();
    void OnCameraOnTarget();
    void CompleteAnimation();

    Ref<LevelIntro> cameraAnimation_;
    Ref<CameraController2> cameraController_;
    Vec3 targetPosition_{0};
};

}  // namespace game
