#include "game/widgets/lock.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kUnlockTime = 0.7f;  // seconds
constexpr float kBreakStart = 0.3f;
constexpr Vec2 kFall{25, -50};  // aside and down, in units of lockSplited
constexpr float kTurn = 120;    // degrees
constexpr float kSwollen = 1.3f;

void Show(Image& image, float scale = 1) {
    image.color = kWhite;
    image.Object().SetLocalScale(scale);
}
}  // namespace

Routine UILock::UnlockAnimation() {
    Reset();
    lockImage->Object().SetActive(true);
    lockSplited->Object().SetActive(true);
    if (withSound_) PlayUiSound(AudioPlace::UI_Boss_Chest_Open);

    sequence_.Kill();
    sequence_ = Sequence(this);
    sequence_.Insert(0, tween::Scale(lockImage->Object(), kSwollen, 0.25f).SetEase(Ease::InBack));
    sequence_.Insert(0, tween::Fade(*lockImage, 0, 0.3f));
    sequence_.Insert(0, tween::Scale(lockSplited->Object(), kSwollen, 0.3f).SetEase(Ease::InBack));
    // Both halves fall to places that are measured from the upper half's.
    for (const auto& [half, side] : {std::pair{lockTop, 1.0f}, std::pair{lockBottom, -1.0f}}) {
        SceneObject& object = half->Object();
        const Vec3 end = *restTop_ + Vec3(kFall.x * side, kFall.y, 0);
        sequence_.Insert(kBreakStart,
                         tween::MoveLocal(object, tween::Axis::X, end.x, 0.4f).SetEase(Ease::OutSine));
        sequence_.Insert(kBreakStart,
                         tween::MoveLocal(object, tween::Axis::Y, end.y, 0.3f).SetEase(Ease::InBack));
        sequence_.Insert(kBreakStart,
                         tween::RotateLocal(object, {0, 0, -kTurn * side}, 0.3f).SetEase(Ease::OutSine));
        sequence_.Insert(kBreakStart, tween::Fade(*half, 0, 0.4f));
    }
    co_await Seconds(kUnlockTime);
    Reset();
}

void UILock::Unlock() { breaking_ = StartRoutine(UnlockAnimation()); }

void UILock::Close() {
    breaking_.Stop();
    sequence_.Kill();
    Reset();
    lockImage->Object().SetActive(true);
}

void UILock::Reset() {
    if (!restTop_) {
        restTop_ = lockTop->Object().LocalPosition();
        restBottom_ = lockBottom->Object().LocalPosition();
    }
    Show(*lockImage);
    lockImage->Object().SetActive(false);
    lockSplited->Object().SetLocalScale(1);
    lockSplited->Object().SetActive(false);
    for (const auto& [half, rest] : {std::pair{lockTop, restTop_}, std::pair{lockBottom, restBottom_}}) {
        Show(*half);
        half->Object().SetLocalPosition(*rest);
        half->Object().SetLocalRotation(Quat(1, 0, 0, 0));
    }
}

}  // namespace game
