#pragma once
#include "engine/canvas/image.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

// The padlock on what is not yet the player's, and how it breaks open.
class UILock final : public Component {
public:
    Ref<Image> lockImage;            // the whole one
    Ref<RectTransform> lockSplited;  // holds the two halves
    Ref<Image> lockTop, lockBottom;

    void SetWithSound(bool withSound) { withSound_ = withSound; }
    void Close();  // whole again, even while it breaks
    // Takes 0.7 s. Afterwards nothing of the lock is seen, and it can be shown and broken again.
    Routine UnlockAnimation();
    void Unlock();  // the same, without waiting for it

private:
    void Reset();

    bool withSound_ = true;
    std::optional<Vec3> restTop_, restBottom_;  // of the halves in lockSplited, noted before the first fall
    RoutineHandle breaking_;
    Sequence sequence_;
};

}  // namespace game
