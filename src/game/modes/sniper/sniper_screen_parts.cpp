#include "game/modes/sniper/sniper_screen_parts.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/text/localized_string.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/enemy_sprites_collection.h"

namespace game {
namespace {
constexpr float kLeastFillTime = 0.01f;  // seconds
constexpr float kCheckMarkTime = 0.5f;   // seconds

bool IsBossTarget(const Ref<EnemyFSM>& target) {
    return target && target->id.find("boss") != std::string::npos;
}
}  // namespace

// --- a bar

void SniperBar::FillUp(float time) {
    if (std::exchange(filling_, true)) return;
    fillSpeed_ = 1 / std::max(time, kLeastFillTime);
    SetFillAmount(0);
    Show(true);
}

void SniperBar::SetFillAmount(float amount) { bar->fillAmount = Clamp01(amount); }
void SniperBar::Show(bool visible) { bar->Object().Parent()->SetActive(visible); }

void SniperBar::Advance(float delta) {
    if (!filling_) return;
    SetFillAmount(bar->fillAmount + fillSpeed_ * delta);
    if (bar->fillAmount < 1) return;
    filling_ = false;
    Show(false);
}

// --- the magazine

void SniperAmmoCounter::Build(int maxAmmo, int curAmmo) {
    maxAmmo_ = maxAmmo;
    SetAmount(curAmmo);
    for (size_t i = 0; i < bullets.size(); ++i) bullets[i]->Object().SetActive(static_cast<int>(i) < maxAmmo);
}

void SniperAmmoCounter::SetAmount(int ammo) {
    for (size_t i = 0; i < bullets.size(); ++i) SetEmpty(*bullets[i], static_cast<int>(i) < maxAmmo_ - ammo);
}

void SniperAmmoCounter::SetEmpty(Image& bullet, bool isEmpty) const {
    bullet.color = isEmpty ? emptyBulletColor : bulletColor;
}

// --- a target

void SniperTargetCard::Build(const SniperShooter::Targets& targets, bool isBoss) {
    myTargets_.clear();
    for (const Ref<EnemyFSM>& target : targets)
        if (target && IsBossTarget(target) == isBoss) myTargets_.push_back(target);
    checkMark->Object().SetActive(false);
    gameObject->SetActive(!myTargets_.empty());
    if (myTargets_.empty()) return;
    targetIcon->sprite = EnemySpritesCollection::GetEnemySprite(myTargets_.front().Get(), big);
    RefreshAmount();
}

void SniperTargetCard::RefreshAmount() {
    const auto alive = std::count_if(myTargets_.begin(), myTargets_.end(),
                                     [](const auto& target) { return target && !target->Died(); });
    if (alive == 0) return ShowCheckMark(kCheckMarkTime);
    countText->Object().SetActive(myTargets_.size() > 1);
    countText->text = LocalizedString("", counterFormat).Format(static_cast<int>(alive), myTargets_.size());
}

void SniperTargetCard::ShowCheckMark(float time) {
    if (checkMark->Object().ActiveSelf()) return;
    countText->Object().SetActive(false);
    checkMark->Object().SetActive(true);
    checkMark->Object().SetLocalScale(0.5f);
    checkMark->color.a = 0;
    tween::Scale(checkMark->Object(), 1, time).SetEase(Ease::OutBounce);
    tween::Fade(*checkMark, 1, time).SetEase(Ease::OutBounce);
}

}  // namespace game
