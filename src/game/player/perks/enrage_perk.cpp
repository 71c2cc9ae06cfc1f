#include "game/player/perks/enrage_perk.h"

#include "engine/render/effects/trail_renderer.h"
#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"

namespace game {
namespace {
constexpr float kLongestTrail = 0.25f;  // seconds
}

void EnragePerk::OnStarted() {
    Character& hero = *Character::instance;
    trail_ = Instantiate(*enrageTrail, &hero.Object(), {kUp * trailHeight, kNoRotation})
                 .GetComponent<TrailRenderer>();
}

void EnragePerk::OnFrame() {
    const float power = runSpeedFromHealthCurve(PlayerStatsHandler::instance->HealthPercentage());
    Character::instance->ForwardSpeedMultiplier *= power / std::exchange(power_, power);
    // The trail reaches its full length half way to the highest speed.
    const float most = runSpeedFromHealthCurve(0) - 1;
    if (trail_) trail_->time = most > 0 ? Clamp01((power - 1) / most * 2) * kLongestTrail : 0;
}

}  // namespace game
