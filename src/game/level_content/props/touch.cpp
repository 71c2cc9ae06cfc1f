#include "game/level_content/props/touch.h"

#include "engine/physics/layers.h"
#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/core/play/noise_silencer.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/enemies/harm/sliced_enemy.h"

namespace game {

Touch BreakableExtensions::ShouldCollideWithAliveCharacter(const Breakable& breakable,
                                                           const SceneObject& other) {
    if (other.Layer() != layers::kCharacters && other.Layer() != layers::kLivingBodies) return {};
    if (breakable.ShouldBreak(BreakSource::FromCharacterCollision) && other.GetComponent<Character>())
        return {true, !NoiseSilencer::silentWalking};
    if (breakable.ShouldBreak(BreakSource::FromEnemyCollision) && other.GetComponent<EnemyFSM>())
        return {true, false};
    return {};
}

Touch BreakableExtensions::ShouldCollideWithFallingCorpse(const Breakable& breakable,
                                                          const SceneObject& other) {
    if (!breakable.ShouldBreak(BreakSource::FromCorpseFalling) || other.Layer() != layers::kCorpses)
        return {};
    return {BelongsToCorpse(other), !NoiseSilencer::silentWalking};
}

bool BelongsToCorpse(const SceneObject& object) {
    if (const auto* hero = object.GetComponentInParents<Character>()) return !hero->Enabled();
    if (const auto* enemy = object.GetComponentInParents<EnemyFSM>()) return !enemy->Enabled();
    return object.GetComponentInParents<SlicedEnemy>() != nullptr;
}

void BreakableExtensions::BreakByCollision(Breakable& breakable, const Collision& collision) {
    breakable.Break(collision.point, Normalized(-collision.impulse));
}

void BreakableExtensions::BreakByTouch(Breakable& breakable, const Collision& collision, Touch touch) {
    if (!touch.breaks || breakable.Broken()) return;
    BreakByCollision(breakable, collision);
    if (touch.withNoise) NoiseTransmitter::RaiseNoise(breakable.Object().Position());
}

}  // namespace game
