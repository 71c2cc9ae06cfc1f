#include "game/widgets/onboarding_clicker_helper.h"

#include "engine/canvas/canvas_tweens.h"

namespace game {

void OnboardingClickerHelper::OnCreated() {
    image->SetEnabled(false);
    parentBackup_ = Object().Parent();
}

void OnboardingClickerHelper::OnDisabled() {
    animation_.Kill();
    image->SetEnabled(false);
}

void OnboardingClickerHelper::MoveBelow(SceneObject* parent) {
    Object().SetParent(parent);
    Object().SetAsLastSibling();
    Object().SetLocalScale(1);
}

void OnboardingClickerHelper::ShowHelper(RectTransform& target, float time) {
    MoveBelow(&target.Object());
    ShowHelper(Vec3(target.CenterOnScreen(), 0), target.Size(), time);
}

void OnboardingClickerHelper::ShowHelper(Vec3 targetPosition, Vec2 targetSizes, float time) {
    animation_.Kill();
    Object().SetPosition(targetPosition);
    const Vec2 size = targetSizes + 2 * offset;
    rectTransform->SetSizeDelta(size * startScale);
    image->SetAlpha(0);
    image->SetEnabled(true);

    animation_ = Sequence(this);
    animation_.Append(tween::SizeDelta(*rectTransform, size, scaleDownTime * time).SetEase(Ease::OutSine));
    animation_.Join(tween::Fade(*image, maxOpacity, scaleDownTime * time));
    animation_.Append(tween::Fade(*image, 0, stayTime * time));
    animation_.AppendInterval(disappearTime * time);
    animation_.AppendCallback([this] {
        image->SetEnabled(false);
        MoveBelow(parentBackup_.Get());
    });
}

}  // namespace game
