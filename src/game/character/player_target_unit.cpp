#include "game/character/player_target_unit.h"

#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/units_manager.h"

namespace game {

void PlayerTargetUnit::OnStarted() {
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    stats.EventDeath.Add<&PlayerTargetUnit::OnDeath>(this);
    stats.EventRevive.Add<&PlayerTargetUnit::OnRevive>(this);
    Gameplay::EventFinished.Add<&PlayerTargetUnit::DisableTargeting>(this);
}

void PlayerTargetUnit::DisableTargeting() {
    if (UnitsManager::instance) UnitsManager::instance->RemoveUnit(*this);
}

void PlayerTargetUnit::OnDeath() {
    eventDeath_(this, this, 1, kRight);
    Character::instance->SetInSmoke(false);
}

void PlayerTargetUnit::OnRevive() {
    if (UnitsManager::instance) UnitsManager::instance->AddUnit(*this);
}

Vec3 PlayerTargetUnit::Position() const { return Object().Position(); }
Vec3 PlayerTargetUnit::Velocity() const { return Character::instance->Velocity(); }
SceneObject& PlayerTargetUnit::HitBone() const { return GetComponent<CharacterSkinHost>()->HitBone(); }

void PlayerTargetUnit::TakeHit(const Hit& hit) {
    PlayerStatsHandler::instance->GetHit(hit.type, hit.source, hit.damage, hit.impulse);
}

void PlayerTargetUnit::SetInSmoke(bool inSmoke) {
    Unit::SetInSmoke(inSmoke);
    Character::instance->SetInSmoke(inSmoke);
}

}  // namespace game
