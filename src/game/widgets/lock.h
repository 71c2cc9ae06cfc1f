#pragma once
#include "engine/canvas/image.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// The padlock on what is closed to the player: a hero, a mode, a shielded boss's health. It breaks when that
// opens.
class UILock final : public Component {
public:
    Ref<Image> lockImage;            // the unbroken lock
    Ref<RectTransform> lockSplited;  // holds the two halves
    Ref<Image> lockTop, lockBottom;

    void SetWithSound(bool withSound) { withSound_ = withSound; }
    void Close();  // shows the unbroken lock again, even while it breaks
    // Takes 0.7 s. Afterwards nothing of the lock is seen, and it can be shown and broken again.
    Routine UnlockAnimation();
    void Unlock();  // starts UnlockAnimation() without waiting for it

private:
    void Reset();

    bool withSound_ = true;
    std::optional<Vec3> restTop_, restBottom_;  // places of the halves before they fall
    RoutineHandle breaking_;
    Sequence sequence_;
};

}  // namespace game
