#pragma once
#include "game/modes/sniper/sniper_animation.h"
#include "game/modes/sniper/sniper_shooter.h"

namespace game {

class CharacterEnterZone;
class UIMarker;

// The place from which the hero snipes. The fight begins when he steps on it, and lasts until all targets are
// dead or he is.
class SniperGameplay final : public SingletonMono<SniperGameplay> {
public:
    SniperShooter::Targets targetsToKill;  // if empty, all enemies with a SniperModeEnemyFSM
    Ref<CharacterEnterZone> characterZone;
    Ref<SceneObject> aimingTransform;  // the camera's place and direction
    SniperAnimation::Data animationData;
    float aimingFov = 13;  // degrees, through the scope
    // The whole angles, in degrees, by which the scope can turn about the horizontal and the vertical axis.
    float maxHorizontalAngleSpan = 20, maxVerticalAngleSpan = 50;

    void OnCreated() override;
    void OnStarted() override;

private:
    void OnZoneEntered();
    void BeginFight();
    void OnArmed();
    void OnAllTargetsKilled();
    void OnRevived();
    bool EndFight();
    void CalmTargets();
    void MarkRifle();

    Ref<UIMarker> marker_;  // leads to the rifle
    bool fighting_ = false;
};

}  // namespace game
