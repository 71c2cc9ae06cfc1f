#include "game/weapons/attack/teleport_element.h"

#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/visual_disabler.h"
#include "game/core/play/gameplay.h"
#include "game/weapons/attack/cheat_player_jumps.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/attack/hero_leap.h"
#include "game/weapons/targeting/enemy_hold.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {

void WeaponTeleportAttackElement::Init(float) { CheatPlayerJumpsUtility::Prepare(); }

void WeaponTeleportAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    Character::instance->StartRoutine(
        [self = shared_from_this(), this, initialPosition, held = InterfaceRef(&target)] {
            return AttackRoutine(initialPosition, held);
        });
}

Routine WeaponTeleportAttackElement::AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target) {
    constexpr float kAway = 0.2f;  // seconds
    Vec3 enemyPos;
    if (!HittableTargeter::TryGetTransformPosition(target.Get(), enemyPos)) co_return;
    Character& hero = *Character::instance;
    if (!playerStartPosY_) playerStartPosY_ = hero.Object().Position().y;

    const EnemyClaim claim(dynamic_cast<EnemyFSM*>(target.Get()));
    CharacterVisualDisabler::instance->HideRenderers();
    co_await Seconds(kAway);
    CharacterVisualDisabler::instance->ShowRenderers();
    if (!Gameplay::going || PlayerStatsHandler::instance->Dead()) co_return;

    Vec3 arrival = StandingPlace::FixInWallPosition(SetY(enemyPos, hero.Object().Position().y),
                                                    initialPosition, teleportShift);
    CheatPlayerJumpsUtility::CheatDoorOpen(hero.Object());
    CheatPlayerJumpsUtility::CheatBreakProps(hero.Object());
    if (target) {
        const Vec3 way = enemyPos - initialPosition;
        target->GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                       WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), -way);
        EventAttackedInstant(target.Get(), initialPosition, enemyPos);
        arrival.y = *playerStartPosY_;
        if (target) WeaponAttackElementUtil::RaiseHitNoise(enemyPos, *target);
    }
    hero.Body().Teleport(arrival);
}

}  // namespace game
