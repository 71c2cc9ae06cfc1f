#pragma once
#include "game/modes/sniper/sniper_animation.h"
#include "game/modes/sniper/sniper_shooter.h"

namespace game {

class CharacterEnterZone;
class UIMarker;

// The place from which the hero snipes, with all that belongs to it. His fight begins when he steps on it and
// lasts until no target lives or he does not.
class SniperGameplay final : public SingletonMono<SniperGameplay> {
public:
    SniperShooter::Targets targetsToKill;  // none: everybody who stands there to be sniped
    Ref<CharacterEnterZone> characterZone;
    Ref<SceneObject> aimingTransform;  // from where the camera looks, and whither
    SniperAnimation::Data animationData;
    float aimingFov = 13;  // degrees, through the scope
    // Degrees from border to border that the scope turns about the horizontal and the vertical axis.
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

    Ref<UIMarker> marker_;  // to the rifle
    bool fighting_ = false;
};

}  // namespace game
