#include "game/player/perks/healing_perks.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
constexpr float kUnhurt = 0.99f;            // fraction of the hero's health above which healing isn't shown
constexpr float kLeastVisibleHeal = 0.05f;  // health

PlayerStatsHandler& Stats() { return *PlayerStatsHandler::instance; }
void ShowHeal(const Template* effect) {
    constexpr float kHeight = 0.45f;  // metres over the hero's feet
    constexpr float kTime = 2;        // seconds
    if (effect) Destroy(Instantiate(*effect, &Stats().Object(), {kUp * kHeight}), kTime);
}
}  // namespace

// --- delayed

void DelayedHealPerk::OnStarted() { Stats().EventDamage.Add<&DelayedHealPerk::OnDamage>(this); }

void DelayedHealPerk::OnDamage(HitType hitType, Component*, float damage) {
    float health = 0, armor = 0;
    PlayerInventory::instance->GetHealthArmor(health, armor);
    if (hitType == HitType::Indirect || armor > 0) return;
    hitTimer_ = 0;
    hittedDamage_ += damage;
}

void DelayedHealPerk::OnFrame() {
    if (Stats().Dead() || hittedDamage_ <= 0) return;
    hitTimer_ += Time::Delta();
    if (hitTimer_ > healDelay) Heal(std::exchange(hittedDamage_, 0.0f) * healFromDamageProportion);
}

void DelayedHealPerk::Heal(float amount) {
    Stats().AddHealthArmor(amount, 0);
    if (amount >= kLeastVisibleHeal && Stats().HealthPercentage() <= kUnhurt) ShowHeal(onHealEffect);
}

// --- regeneration

void HealthRegenPerk::OnFrame() {
    if (!Gameplay::going || Stats().Dead()) return;
    tickTimer_ += Time::Delta();
    if (Stats().HealthPercentage() > regenAtHPPercentage) {
        tickTimer_ = 0;
        return;
    }
    Stats().ShowHealthBar();
    if (tickTimer_ <= tickTime) return;
    tickTimer_ = 0;
    Heal();
}

void HealthRegenPerk::Heal() {
    constexpr float kAbove = 0.1f;  // health beyond the limit, so that healing stops
    const float missing = regenAtHPPercentage * Stats().HealthMax() - Stats().Health();
    const float step = regenHPPercentagePerTick * Stats().HealthMax();
    Stats().AddHealthArmor(step > missing ? missing + kAbove : step, 0);
    ShowHeal(onHealEffect);
}

// --- vampirism

void VampirismPerk::OnStarted() {
    EnemyCollection::instance->EventPreHit.Add<&VampirismPerk::OnPreHit>(this);
    EnemyCollection::instance->EventEnemyKill.Add<&VampirismPerk::OnEnemyKill>(this);
}

void VampirismPerk::OnPreHit(EnemyFSM&) {
    chanceNumber_ = Random::Value();
    if (chanceNumber_ < healthRegenChance && Stats().HealthPercentage() < kUnhurt) Stats().ShowHealthBar();
}

void VampirismPerk::OnEnemyKill(EnemyFSM&) {
    if (Stats().Dead()) return;
    if (chanceNumber_ < 0) chanceNumber_ = Random::Value();
    if (chanceNumber_ >= healthRegenChance) return;
    chanceNumber_ = -1;
    Stats().AddHealthArmor(healthRegenPerKill, 0);
    ShowHeal(onHealEffect);
}

}  // namespace game
