#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/ui/hud/boss_fight_label.h"

namespace game {

class CameraController2;
class LevelIntro;

// Begins a level with a camera flight: to what the level is about, where a title appears, and back to the
// hero. Subclasses choose the place and the title.
class LevelWithIntro : public Component {
public:
    Event<> EventIntroEnd;  // comes also, a tick later, when there is nothing to show
    Event<> TitleShown;

    void InitAndStart();
    // The camera stays where the current stage of the flight leaves it; EventIntroEnd is not raised.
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
