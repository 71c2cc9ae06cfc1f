#include "game/modes/survival/damage_throttler.h"

#include "engine/core/time.h"
#include "game/character/player_stats_handler.h"

namespace game {

void CharacterDamageThrottler::OnStarted() {
    PlayerStatsHandler::instance->EventPreDamage.Add<&CharacterDamageThrottler::OnPreDamage>(this);
}

void CharacterDamageThrottler::OnFrame() {
    if (timer_ > 0) timer_ -= Time::Delta();
}

void CharacterDamageThrottler::OnPreDamage(HitType, Component*, float& damage) {
    if (timer_ > 0) {
        damage = 0;
    } else if (damage > 0) {
        timer_ = Duration;
    }
}

}  // namespace game
