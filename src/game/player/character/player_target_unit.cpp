#include "game/player/character/player_target_unit.h"

#include "engine/scene/scene_object.h"
#include "game/level/flow/level_end_functions.h"
#include "game/player/character/character.h"
#include "game/player/character/player_stats_handler.h"
#include "game/weapons/attack/units_manager.h"

namespace game {

void PlayerTargetUnit::OnStarted() {
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    stats.EventDeath.Add<&PlayerTargetUnit::OnDeath>(this);
    stats.EventRevive.Add<&PlayerTargetUnit::OnRevive>(this);
    if (LevelEndFunctions::instance)
        LevelEndFunctions::instance->EventGameplayFinished.Add<&PlayerTargetUnit::DisableTargeting>(this);
}

void PlayerTargetUnit::DisableTargeting() {
    if (UnitsManager::instance) UnitsManager::instance->RemoveUnit(*this);
}

void PlayerTargetUnit::OnDeath() {
    eventDeath_(this, *this, 1, kRight);
    Character::instance->SetInSmoke(false);
}

void PlayerTargetUnit::OnRevive() {
    if (UnitsManager::instance) UnitsManager::instance->AddUnit(*this);
}

Vec3 PlayerTargetUnit::Position() const { return Object().Position(); }
Vec3 PlayerTargetUnit::Velocity() const { return Character::instance->Velocity(); }
SceneObject& PlayerTargetUnit::HitBone() const { return GetComponent<CharacterSkinHost>()->HitBone(); }

void PlayerTargetUnit::GetHit(HitType hitType, Component* source, float damage, Vec3 impulse) {
    PlayerStatsHandler::instance->GetHit(hitType, source, damage, impulse);
}

void PlayerTargetUnit::SetInSmoke(bool inSmoke) {
    inSmoke_ = inSmoke;
    Character::instance->SetInSmoke(inSmoke);
}

}  // namespace game
