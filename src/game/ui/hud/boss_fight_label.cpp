#include "game/ui/hud/boss_fight_label.h"

#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kTime = 0.5f;  // seconds
constexpr float kSwing = 1.5f, kSwingPeriod = 0.3f;
}  // namespace

void UIBossFightLabel::Init(BossType type, const std::string& bossName) {
    switch (type) {
        case BossType::Normal:
        case BossType::Zombie:
            label_ = textBoss;
            break;
        case BossType::Toxic:
            label_ = textToxic;
            break;
        case BossType::Ice:
            label_ = textIce;
            break;
        case BossType::GemHoarder:
            label_ = textGemHoarder;
            break;
        default:
            throw OutOfRangeError("type");
    }
    label_->text = bossName;
}

void UIBossFightLabel::Appear(std::function<void()> onComplete) {
    Object().SetActive(true);
    label_->Object().SetActive(true);
    tween::Kill(&Object());
    Object().SetLocalScale(0);
    tween::Scale(Object(), 1, kTime).SetEase(Ease::OutElastic, kSwing, kSwingPeriod).OnComplete(onComplete);
}

void UIBossFightLabel::Fade() {
    tween::Kill(&Object());
    tween::Scale(Object(), 0, kTime).SetEase(Ease::InElastic, kSwing, kSwingPeriod).OnComplete(this, [this] {
        Object().SetActive(false);
        label_->Object().SetActive(false);
    });
}

}  // namespace game
