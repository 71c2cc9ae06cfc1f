#include "game/screens/rewards/chest_motion.h"

#include "engine/tweens/object_tweens.h"

namespace game {
namespace {

constexpr float kFallHeight = 4, kHopHeight = 0.45f;  // metres

// Wide and flat for a `k` above 1, narrow and tall for one below.
Vec3 Squashed(float k) { return {k, 1 / k, k}; }

}  // namespace

void ChestMotion::Begin(const Sequence& motion) {
    motion_.Kill();
    motion_ = motion;
}

void ChestMotion::Call(Sequence& motion, float seconds, Event<> ChestMotion::* event) {
    motion.InsertCallback(seconds, [self = Ref(this), event] {
        if (self) ((*self).*event)();
    });
}

void ChestMotion::Rest() {
    motion_.Kill();
    attracting_ = open_ = false;
    body->SetLocalPosition(kZero);
    body->SetLocalRotation(kNoRotation);
    body->SetLocalScale(1);
    lid->SetLocalRotation(kNoRotation);
}

void ChestMotion::Freeze() { motion_.Kill(); }

void ChestMotion::FallIn() {
    Rest();
    body->SetLocalPosition(kUp * kFallHeight);
    body->SetLocalScale(Squashed(0.85f));
    Sequence fall(this);
    const auto height = [&](float to, float seconds, Ease ease) {
        return tween::MoveLocal(*body, tween::Axis::Y, to, seconds).SetEase(ease);
    };
    const auto squash = [&](float k, float seconds) { return tween::Scale(*body, Squashed(k), seconds); };
    fall.Append(height(0, 0.3f, Ease::InQuad));
    fall.Append(squash(1.28f, 0.07f));
    fall.Append(squash(0.92f, 0.1f)).Join(height(kHopHeight, 0.14f, Ease::OutQuad));
    fall.Append(height(0, 0.13f, Ease::InQuad));
    fall.Append(squash(1.1f, 0.06f));
    fall.Append(squash(1, 0.1f));
    Call(fall, 0.72f, &ChestMotion::Appeared);
    Begin(fall);
}

void ChestMotion::Open() {
    const bool wasOpen = std::exchange(open_, true);
    attracting_ = false;
    body->SetLocalPosition(kZero);
    body->SetLocalRotation(kNoRotation);
    Sequence open(this);
    float time = 0;
    if (!wasOpen) {
        // The chest shakes as if something wanted to get out.
        for (const float lean : {2.0f, -3.0f, 4.0f, -5.0f, 6.0f, 0.0f}) {
            open.Append(tween::RotateLocal(*body, kForward * lean, 0.05f));
            time += 0.05f;
        }
        open.Append(tween::Scale(*body, Squashed(1.22f), 0.16f));
        time += 0.16f;
    }
    Call(open, time, &ChestMotion::TopOpened);
    open.Insert(time, tween::Scale(*body, Squashed(0.86f), 0.09f));
    open.Insert(time, tween::RotateLocal(*lid, {openAngle, 0, 0}, 0.32f).SetEase(Ease::OutBack, 2.2f));
    open.Insert(time + 0.09f, tween::Scale(*body, 1, 0.5f).SetEase(Ease::OutElastic));
    Call(open, time + 0.35f, &ChestMotion::Opened);
    Begin(open);
}

void ChestMotion::Click() {
    body->SetLocalRotation(kNoRotation);
    Sequence click(this);
    click.Append(tween::Scale(*body, Squashed(1.18f), 0.07f));
    click.Append(tween::Scale(*body, Squashed(0.9f), 0.09f));
    click.Append(tween::Scale(*body, 1, 0.45f).SetEase(Ease::OutElastic));
    Begin(click);
}

void ChestMotion::SetAttracting(bool attracting) {
    if (std::exchange(attracting_, attracting) == attracting) return;
    if (!attracting) {
        motion_.Kill();
        body->SetLocalRotation(kNoRotation);
        body->SetLocalScale(1);
        return;
    }
    Sequence beg(this);
    beg.Append(tween::Scale(*body, Squashed(1.08f), 0.12f));
    for (const float lean : {5.0f, -5.0f, 3.0f, 0.0f})
        beg.Append(tween::RotateLocal(*body, kForward * lean, 0.09f));
    beg.Append(tween::Scale(*body, 1, 0.25f).SetEase(Ease::OutBack));
    beg.AppendInterval(0.7f);
    beg.SetLoops(kEndless);
    Begin(beg);
}

}  // namespace game
