#include "game/events/battlepass/battle_pass_bar.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kFull = 0.99f;
constexpr float kJump = 1.3f, kJumpTime = 0.3f;  // scale and seconds of the bounce; the flash lasts as long
}  // namespace

void UIBattlePassBar::Setup(const Model& model, bool updateFill) {
    storedModel_ = model;
    levelText->text = std::to_string(model.Level + 1);
    levelProgressText->text = std::to_string(model.CurrentProgress) + "/" + std::to_string(model.MaxProgress);
    if (updateFill) {
        fillTarget_ = model.Fill();
        toLevelUp_ = false;
        SetFill(fillTarget_);
    }
    if (barFlash) barFlash->Object().SetActive(false);
    tween::Kill(barBack.Get());
    barBack->SetLocalScale(1);
}

void UIBattlePassBar::AnimateFill(const Model& model, bool levelUp) {
    toLevelUp_ |= levelUp;
    storedModel_ = model;
    fillTarget_ = model.Fill();
    if (!toLevelUp_) Setup(model, false);

    tween::Kill(barBack.Get());
    barBack->SetLocalScale(kJump);
    tween::Scale(*barBack, 1, kJumpTime);
    if (!barFlash) return;
    tween::Kill(barFlash.Get());
    barFlash->Object().SetActive(true);
    barFlash->SetAlpha(1);
    tween::Fade(*barFlash, 0, kJumpTime).OnComplete(barFlash.Get(), [this] {
        barFlash->Object().SetActive(false);
    });
}

void UIBattlePassBar::ForceEndAnimations() { Setup(storedModel_, true); }

float UIBattlePassBar::FillTarget() const { return toLevelUp_ ? kFull : fillTarget_; }

void UIBattlePassBar::SetFill(float fill) {
    bar->fillAmount = fill;
    if (barFlash) barFlash->fillAmount = fill;
}

void UIBattlePassBar::OnFrame() {
    const float target = FillTarget();
    if (PauseAnimation || (bar->fillAmount >= target && !toLevelUp_)) return;
    SetFill(std::min(bar->fillAmount + fillSpeed * Time::Delta(), target));
    if (bar->fillAmount < target || !toLevelUp_) return;
    BarFilled();
    Setup(storedModel_, true);
}

}  // namespace game
