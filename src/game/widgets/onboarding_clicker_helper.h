#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/tweens/tween.h"
#include "game/base/singletons.h"

namespace game {

// A highlight that grows over the thing that the player should press.
class OnboardingClickerHelper final : public SingletonMono<OnboardingClickerHelper> {
public:
    Ref<RectTransform> rectTransform;  // this object's own
    Ref<Image> image;
    float offset = 20;        // canvas units around the thing
    float startScale = 0.5f;  // fraction of its full size at which the highlight begins
    float maxOpacity = 0.5f;
    float scaleDownTime = 0.5f;  // seconds in which it grows and fades in
    float stayTime = 0.3f;       // seconds in which it fades out
    float disappearTime = 0.2f;  // seconds after that until it is disabled

    // `time` is a factor on all durations. The first of the two also follows the target.
    void ShowHelper(RectTransform& target, float time);
    void ShowHelper(Vec3 targetPosition, Vec2 targetSizes, float time);

    void OnCreated() override;
    void OnDisabled() override;

private:
    void MoveBelow(SceneObject* parent);

    Sequence animation_;
    Ref<SceneObject> parentBackup_;
};

}  // namespace game
