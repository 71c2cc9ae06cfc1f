#include "game/modes/sniper/sniper_enemy_health_bar.h"

#include "engine/core/time.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/health_bar.h"

namespace game {

void SniperEnemyHealthBar::OnStarted() {
    healthBar_ = damageable->healthBar;
    damageable->EventDamage.Add<&SniperEnemyHealthBar::OnDamage>(this);
    healthBar_->SetActive(false);
}

void SniperEnemyHealthBar::OnDamage(Component*, IHittable*, float, Vec3) {
    if (damageable->Died()) return;
    timer_ = timeToShow;
    healthBar_->SetActive(true);
    healthBar_->Appear();
}

void SniperEnemyHealthBar::OnFrame() {
    if (timer_ <= 0) return;
    timer_ -= Time::Delta();
    if (timer_ <= 0 && healthBar_) healthBar_->Disappear();
}

}  // namespace game
