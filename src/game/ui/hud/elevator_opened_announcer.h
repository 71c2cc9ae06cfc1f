#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// Announces that the level's exit has opened. It pops up, stays for a moment and goes; at once when the level
// ends.
class UIElevatorOpenedAnnouncer final : public Component {
public:
    Ref<SceneObject> scaleRoot;
    float hideDelay = 1.5f;      // seconds it stays
    float tweenDuration = 0.4f;  // seconds
    Ease showEase = Ease::OutBack, hideEase = Ease::InBack;

    Routine ShowRoutine();  // ends when the announcement has gone, or the level ends

    void OnCreated() override;
    void OnEnabled() override;

private:
    void Leave();
    void AppendLeaving(Sequence& sequence);

    Vec3 scaleBackup_{1};
};

}  // namespace game
