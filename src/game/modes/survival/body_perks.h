#pragma once
#include "game/modes/survival/volley_perks.h"

namespace game {
class Character;
class PlayerStatsHandler;
}  // namespace game

// Perks that work on the hero himself, or move with him.
namespace game::survival {

// A ring of saws that circles the hero, whichever way he faces.
class SawPerk final : public IPerk {
public:
    SawPerk(SceneObject& hero, const SawConfig& config) : hero_(&hero), config_(config) {}
    const char* AnalyticsName() const override { return "saw"; }
    void Init() override;
    void Update(float deltaTime) override;
    void SetPauseState(PerkPauseState state) override;
    void Destroy() override;

private:
    Ref<SceneObject> hero_, origin_;
    SawConfig config_;
    float angle_ = 0;  // degrees
};

class HealthRegenPerk final : public CoolingPerk {
public:
    HealthRegenPerk(const HealthRegenConfig& config, PlayerStatsHandler& stats);
    const char* AnalyticsName() const override { return "health_regen"; }
    // The hero goes on healing between the waves.
    void SetPauseState(PerkPauseState state) override {
        isPaused_ = state == PerkPauseState::PausedCompletely;
    }

protected:
    void Act() override;

private:
    Ref<PlayerStatsHandler> stats_;
    HealthRegenConfig config_;
};

class SpeedPerk final : public IPerk {
public:
    SpeedPerk(Character& hero, const SpeedConfig& config);
    const char* AnalyticsName() const override { return "speed"; }
    void Init() override;
    void Update(float) override {}
    void SetPauseState(PerkPauseState) override {}
    void Destroy() override;

private:
    Ref<Character> hero_;
    SpeedConfig config_;
};

}  // namespace game::survival
