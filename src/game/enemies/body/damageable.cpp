#include "game/enemies/body/damageable.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/character/held_weapon.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/health_bar.h"

namespace game {
namespace {
constexpr float kLeastDamage = 0.01f;
constexpr float kPointFade = 0.3f;  // seconds

bool HeroThrowsSnow() { return HeldWeapon::id == "weapon_snowybomb"; }
}  // namespace

// --- a health point

void HealthPoint::Pop() {
    if (std::exchange(damaged_, true) || !bar) return;
    bar->sprite = empty;
    bar->color = emptyColor.WithAlpha(bar->color.a);
}

void HealthPoint::Disappear() {
    if (std::exchange(disappeared_, true) || !bar) return;
    SpriteRenderer& sign = *bar;
    tween::Value(&sign, sign.color.a, 0, kPointFade, [&sign](float alpha) { sign.color.a = alpha; });
}

void HealthPoint::SetActive(bool active) {
    if (bar) bar->SetEnabled(active);
}

// --- health

// Not in OnStarted, as some units are hit before their first tick.
void Damageable::OnCreated() { healthMax_ = health; }

void Damageable::OnStarted() { immunities_ = Object().GetComponents<ICheckDamageImmunity>(); }

void Damageable::SetHealth(float value) { health = healthMax_ = value; }

bool Damageable::CanBeHit(HitType hitType, Vec3 direction) const {
    return skipImmunityCheck_ || std::ranges::all_of(immunities_, [&](const ICheckDamageImmunity* immunity) {
               return immunity->CanBeHit(hitType, direction);
           });
}

void Damageable::GetHit(const Hit& hit) {
    if (died_) return;
    if (!CanBeHit(hit.type, hit.Direction()) || hit.damage < kLeastDamage) return;
    float damage = hit.damage;
    AddCriticalDamage(damage);
    health -= damage;
    if (health > 0) {
        EventDamage(hit.source, owner_.Get(), damage, hit.impulse);
    } else {
        died_ = true;
        StartRoutine(Die(hit.source, damage, hit.impulse));
    }
    if (healthType == HealthType::Bar) UpdateHealthBar();
    if (healthType == HealthType::Points) UpdateHealthPoints();
}

Routine Damageable::Die(Component* source, float damage, Vec3 impulse) {
    const Ref<Component> killer = source;
    if (deathBehaviour) co_await deathBehaviour->DieRoutine();
    EventDeath(killer.Get(), owner_.Get(), damage, impulse);
    EventPostDeath(killer.Get(), owner_.Get(), damage, impulse);
}

bool Damageable::IsCriticalDamage() const {
    if (criticalDamage == CriticalDamage::None || !owner_) return false;
    if (criticalDamage == CriticalDamage::Single && hadCriticalDamage_) return false;
    return !owner_->IsAggroed();
}

void Damageable::AddCriticalDamage(float& damage) {
    if (!IsCriticalDamage()) return;
    hadCriticalDamage_ = true;
    damage *= 2;
}

bool Damageable::IsLastHit() const {
    if (HeroThrowsSnow()) {
        const EnemyBuffHost* buffs = GetComponent<EnemyBuffHost>();
        if (!buffs || !buffs->ContainsBuff(kFreezeBuff) || health > 1) return false;
    }
    return health - 1 < kLeastDamage || (IsCriticalDamage() && health <= 2);
}

// --- health points and bar

void Damageable::ActivateHealthIndicator(bool active) {
    if (healthType == HealthType::Bar) {
        if (healthBar) healthBar->Object().SetActive(active);
        return;
    }
    for (HealthPoint& point : healthPoints) point.SetActive(active);
}

void Damageable::UpdateHealthBar() {
    if (!healthBar) return;
    healthBar->SetHealth(health / healthMax_);
    if (health <= 0) healthBar->Disappear();
}

void Damageable::UpdateHealthPoints() {
    if (healthPoints.empty()) return;
    // The first point stays until the unit dies; a heavy hit takes several of the others.
    const size_t left = health > 0 ? std::max(static_cast<size_t>(health), size_t{1}) : 0;
    for (size_t i = left; i < healthPoints.size(); ++i) healthPoints[i].Pop();
    if (left > 0) return;
    for (HealthPoint& point : healthPoints) point.Disappear();
}

}  // namespace game
