#pragma once
#include "engine/animation/curve.h"
#include "game/player/inventory/player_perk.h"

namespace engine {
class TrailRenderer;
}

namespace game {

// The less health the hero has, the faster he runs, with a trail that grows.
class EnragePerk final : public PlayerPerk {
public:
    Curve runSpeedFromHealthCurve{{{0, 1.5f}, {1, 1}}};  // speed factor by the fraction of health left
    float trailHeight = 0.9f;
    const Template* enrageTrail = nullptr;  // with a TrailRenderer

    std::string GetPerkValue() const override { return "20"; }
    void OnStarted() override;
    void OnFrame() override;

private:
    Ref<TrailRenderer> trail_;
    float power_ = 1;  // the factor that the perk has put on the hero's speed
};

}  // namespace game
