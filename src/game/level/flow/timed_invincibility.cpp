#include "game/level/flow/timed_invincibility.h"

#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"

namespace game {

void CharacterTimedInvincibility::AddTo(Character& character, float duration) {
    character.Object().AddComponent<CharacterTimedInvincibility>(
        [=](CharacterTimedInvincibility& added) { added.timeRemaining_ = duration; });
}

void CharacterTimedInvincibility::OnStarted() {
    PlayerStatsHandler::instance->EventPreDamage.Add<&CharacterTimedInvincibility::Cancel>(this);
}

void CharacterTimedInvincibility::OnFrame() {
    if (timeRemaining_ <= 0) return engine::Destroy(*this);
    timeRemaining_ -= Time::Delta();
}

}  // namespace game
