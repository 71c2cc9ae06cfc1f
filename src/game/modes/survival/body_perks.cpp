#include "game/modes/survival/body_perks.h"

#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/modes/survival/perk_pieces.h"

namespace game::survival {
namespace {
constexpr float kEffectHeight = 1.8f, kEffectTime = 2;  // metres, seconds
constexpr float kLeastSpeedK = 0.01f;                   // Destroy() divides by SpeedK, so it must not be 0
}  // namespace

// --- saws

void SawPerk::Init() {
    SceneObject& origin = hero_->AddChild("SawOrigin");
    origin_ = &origin;
    for (const int angle : config_.ProjectileAngles) {
        const Quat turn = Yaw(static_cast<float>(angle));
        Instantiate(*config_.ProjectilePrefab, &origin, {turn * kForward * config_.SpinRadius, turn},
                    [&](SceneObject& saw) { saw.GetComponent<SawProjectile>()->config = config_; });
    }
}

void SawPerk::Update(float deltaTime) {
    angle_ += config_.AngleSpeed * deltaTime;
    if (origin_) origin_->SetRotation(Yaw(angle_));
}

void SawPerk::SetPauseState(PerkPauseState state) {
    if (origin_) origin_->SetActive(state == PerkPauseState::Disabled);
}

void SawPerk::Destroy() {
    if (origin_) engine::Destroy(*origin_);
    origin_ = nullptr;
}

// --- health

HealthRegenPerk::HealthRegenPerk(const HealthRegenConfig& config, PlayerStatsHandler& stats)
    : CoolingPerk(config.CoolDownInSeconds), stats_(&stats), config_(config) {}

void HealthRegenPerk::Act() {
    stats_->AddHealthArmor(config_.HealPercentage / 100 * stats_->HealthMax(), 0);
    SceneObject& effect = Instantiate(*config_.HealEffect, &stats_->Object(), {kUp * kEffectHeight});
    engine::Destroy(effect, kEffectTime);
}

// --- speed

SpeedPerk::SpeedPerk(Character& hero, const SpeedConfig& config) : hero_(&hero), config_(config) {
    config_.SpeedK = std::max(config_.SpeedK, kLeastSpeedK);
}
void SpeedPerk::Init() { hero_->ForwardSpeedMultiplier *= config_.SpeedK; }
void SpeedPerk::Destroy() {
    if (hero_) hero_->ForwardSpeedMultiplier /= config_.SpeedK;
}

}  // namespace game::survival
