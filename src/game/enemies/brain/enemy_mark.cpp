#include "game/enemies/brain/enemy_mark.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/tweens/object_tweens.h"

namespace game {

void EnemyMark::OnCreated() {
    rendererScaleBackup_ = alertRenderer->Object().LocalScale();
    SetAlertMarkActive(false);
}

void EnemyMark::ShowAlert(EnemyAlertMarkType type) {
    const bool question = type == EnemyAlertMarkType::Question;
    SceneObject& sign = alertRenderer->Object();
    tween::Kill(&sign, true);
    SetAlertMarkActive(true);
    alertRenderer->sprite = question ? questionSprite : exclamationSprite;
    alertRenderer->color = question ? questionColor : exclamationColor;
    sign.SetLocalScale(rendererScaleBackup_ * 0.4f);
    tween::Scale(sign, rendererScaleBackup_, 0.8f).SetEase(Ease::OutBounce);
}

void EnemyMark::HideAlert() {
    SceneObject& sign = alertRenderer->Object();
    tween::Kill(&sign, true);
    if (!Shown()) return;
    tween::Scale(sign, rendererScaleBackup_ * 0.3f, 0.4f).SetEase(Ease::OutCirc).OnComplete(this, [this] {
        alertRenderer->Object().SetLocalScale(rendererScaleBackup_);
        SetAlertMarkActive(false);
    });
}

void EnemyMark::SetAlertMarkActive(bool active) { alertRenderer->Object().SetActive(active); }
bool EnemyMark::Shown() const { return alertRenderer->Object().ActiveSelf(); }

}  // namespace game
