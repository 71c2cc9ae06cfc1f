#include "game/level_content/hostages/cage_breaker.h"

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"

namespace game {

Routine CageBreaker::BreakRoutine(float referenceTime) {
    Object().SetParent(nullptr);  // so that the cage stays when its prisoner walks off
    const float duration = referenceTime * 1.6f;
    for (const CagePart& part : cageParts) {
        tween::RotateLocal(*part.transform, part.endAngle, duration).SetEase(Ease::OutBounce);
        tween::Scale(*part.transform, 0.75f, duration * 0.33f).SetDelay(duration * 0.1f);
    }
    co_await Seconds(duration + 1.5f);
    tween::Move(Object(), Object().Position() - kUp * 2.0f, 1).SetEase(Ease::InCirc);
    engine::Destroy(Object(), 2);
}

}  // namespace game
