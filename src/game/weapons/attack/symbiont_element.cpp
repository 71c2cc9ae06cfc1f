#include "game/weapons/attack/symbiont_element.h"

#include <cmath>

#include "engine/animation/ragdoll.h"
#include "engine/core/time.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/character/visual_disabler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/level_exit.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/run_away.h"
#include "game/weapons/attack/cheat_player_jumps.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/targeting/hittable_targeter.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/overhead_text.h"

namespace game {
namespace {
constexpr float kGooTime = 1;  // seconds that the goo's effects last, except for its trail
constexpr int kTextPriority = 5;

SceneObject& Host() { return Character::instance->Object(); }
bool HeroLives() { return !PlayerStatsHandler::instance->Dead(); }

// The hero can't take the bodies of zombies, of enemies who only run away, or of bosses, except for robots
// and the Tesla boss.
bool CanTransformToEnemy(const EnemyFSM& enemy) {
    return !enemy.IsBoss() && !dynamic_cast<const MiniBossFSM*>(&enemy) &&
           !dynamic_cast<const ZombieFSM*>(&enemy) && !enemy.GetComponent<RunAwayModFSM>();
}
}  // namespace

void WeaponSymbiontAttackElement::Init(float) {
    CheatPlayerJumpsUtility::Prepare();
    elementUtil_.emplace(hitImpulse, damage);
}

void WeaponSymbiontAttackElement::Start(std::function<Routine()> routine) {
    Character::instance->StartRoutine(
        [self = shared_from_this(), run = std::move(routine)] { return run(); });
}

void WeaponSymbiontAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    if (transformedEnemy_) return;
    WeaponJumpAttackElementUtil::CreateEffect(onLandEffect, initialPosition, kGooTime);
    Start([=, this, held = InterfaceRef(&target)] { return AttackRoutine(initialPosition, held); });
}

// --- the leap

Routine WeaponSymbiontAttackElement::AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target) {
    Vec3 targetPos;
    if (!HittableTargeter::TryGetTransformPosition(target.Get(), targetPos)) co_return;
    CharacterVisualDisabler::instance->HideRenderers();
    const Vec3 way = elementUtil_->PrepareJump(targetPos, onJumpEffect, true, kGooTime);
    co_await elementUtil_->JumpRoutine(way, leap);
    AudioManager::PlayAtPosition(AudioPlace::Blackgoo_JumpIn, Host().Position());
    elementUtil_->PrepareLand(onLandEffect, Host().Position(), kGooTime);

    auto* enemy = dynamic_cast<EnemyFSM*>(target.Get());
    if (!target || enemy || !elementUtil_->Landed()) CharacterVisualDisabler::instance->ShowRenderers();
    if (!target || !elementUtil_->Landed()) co_return;
    if (enemy) {
        LandOnEnemy(*enemy, initialPosition, targetPos);
    } else {
        LandOn(*target, initialPosition, targetPos, Normalized(way));
        Start([this] { return JumpOutOfHittable(); });
    }
}

void WeaponSymbiontAttackElement::LandOnEnemy(EnemyFSM& enemy, Vec3 initialPosition, Vec3 targetPos) {
    constexpr float kSlide = 2, kSlideTime = 1;
    const Vec3 direction = WeaponJumpAttackElementUtil::CalculateEnemyHitDirection(enemy);
    EnemyCollection::RetainEnemy(enemy);
    elementUtil_->HitEnemy(enemy, targetPos, direction, direction);
    ReportHit(enemy, initialPosition, targetPos);
    if (!enemy.Died()) {
        Vec3 end = enemy.Position() + kForward * kSlide;
        // The enemy must not slide through a wall, where the hero could not reach him.
        if (NavigationEdge wall; !Navigation::Current().IsStraightWay(enemy.Position(), end, &wall))
            end = SetY(wall.point, end.y);
        tween::Move(enemy.Object(), end, kSlideTime);
    } else {
        if (EnemySkinHost* skin = enemy.GetSkinHost()) skin->ToggleRenderers(false);
        if (CanTransformToEnemy(enemy)) TransformToEnemy(enemy);
    }
    EnemyCollection::ReleaseEnemy(enemy);
}

void WeaponSymbiontAttackElement::LandOn(IHittable& target, Vec3 initialPosition, Vec3 targetPos,
                                         Vec3 toTargetDir) {
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), damage,
                  WeaponAttackElementUtil::CalculateHitImpulse(toTargetDir, hitImpulse), -toTargetDir);
    ReportHit(target, initialPosition, targetPos);
}

void WeaponSymbiontAttackElement::ReportHit(IHittable& target, Vec3 initialPosition, Vec3 targetPos) {
    EventAttackedInstant(&target, initialPosition, targetPos);
    EventHittedTarget(nullptr, &target);
}

// --- in an enemy's body

std::string WeaponSymbiontAttackElement::GetStolenWeaponId(const std::string& enemyId) {
    constexpr std::pair<std::string_view, const char*> kWeapons[] = {
        {"enemy_johnny_icebase", "weapon_ak47"}, {"enemy_heavyjohnny", "weapon_ak47"},
        {"enemy_mortar", "weapon_rpg_blackgoo"}, {"enemy_melee", "weapon_quannkatana"},
        {"enemy_withshield", "weapon_pistol"},   {"enemy_sniper", "weapon_sleekhandawp"},
        {"enemy_johnny", "weapon_ak47"},         {"enemy_demolition", "weapon_demolition_blackgoo"},
        {"enemy_visor", "weapon_ak47"},
    };
    for (const auto& [enemy, weapon] : kWeapons)
        if (enemy == enemyId) return weapon;
    return kSymbiontWeaponId;
}

void WeaponSymbiontAttackElement::TransformToEnemy(EnemyFSM& killed) {
    transformedEnemy_ = &killed;
    form_ = ++lastForm_;
    EnemyCollection::RetainEnemy(killed);

    PlayerSkinHost& host = Character::instance->SkinHost();
    if (const EnemySkinHost* skin = killed.GetSkinHost(); skin && skin->look) {
        host.ChangeMeshAndMaterials(*skin->look);
        if (symbiontMaterial) host.SetNormalBodyMaterial(symbiontMaterial);
    }
    WeaponJumpAttackElementUtil::CreateEffect(symbiontTrail, Host().Position(), transformLifeTime, &Host());
    if (hasWeaponUpgrade()) Burst();

    // The next level must begin with the hero's own weapon, even when he leaves this one, or dies, in the
    // enemy's body.
    if (LevelExit::current)
        LevelExit::current->EventPlayerEnterStarted.Add<&WeaponSymbiontAttackElement::RestoreSymbiontWeapon>(
            this);
    PlayerStatsHandler::instance->EventDeath.Add<&WeaponSymbiontAttackElement::RestoreSymbiontWeapon>(this);
    Start([this] { return FormRoutine(); });
    takeWeapon(GetStolenWeaponId(killed.id));
}

void WeaponSymbiontAttackElement::Burst() {
    if (SceneObject* burst =
            WeaponJumpAttackElementUtil::CreateEffect(explosionVfx, Host().Position(), kGooTime))
        burst->SetLocalScale(explosionRadius);
    for (EnemyFSM* enemy :
         EnemyCollection::instance->GetEnemies(Host().Position(), explosionRadius, false, true))
        if (!enemy->IsBoss()) enemy->GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), 1, kZero);
}

Routine WeaponSymbiontAttackElement::FormRoutine() {
    OverheadText* text = PlayerStatsHandler::instance->overheadText.Get();
    Ref<UITimer> clock;
    const auto hideTime = [&] {
        if (text) text->Clear();
        if (clock) Destroy(clock->Object());
        clock = nullptr;
    };
    for (float elapsed = 0; elapsed <= transformLifeTime; co_await NextTick()) {
        const float left = transformLifeTime - elapsed;
        // The time in the body stands still while the hero uses a sniper rifle or a mech, and while play is
        // stopped, for example by a puzzle.
        const bool lasts = Gameplay::atGuns || (Gameplay::begun && !Gameplay::going);
        if (!lasts) elapsed += Time::Delta();
        // No countdown after the level's end or the hero's death.
        if (lasts || !Gameplay::begun || !HeroLives()) {
            if (clock) hideTime();
            continue;
        }
        if (!clock && UITimerManager::instance) {
            const Vec3 offset = text ? text->GetIconTransform().Position() - Host().Position() : kUp * 2.0f;
            clock = &UITimerManager::AddTimer<UITimer>(Host(), offset, SingletonTimer::AddTimer(left, [] {}));
            clock->SetupVisual(true, false, true, timerBarColor);
        }
        if (text)
            text->SetText(kTextPriority, std::to_string(static_cast<int>(std::ceil(left))) + " ", timerColor,
                          transformLifeTime + 0.3f);
    }
    hideTime();
    co_await JumpOutOfTransformedEnemy();
}

// --- back to the hero's own body

Routine WeaponSymbiontAttackElement::JumpOutOfTransformedEnemy() {
    const bool lives = HeroLives();
    if (lives) {
        EventCharacterJumpedOut(true);
        co_await JumpOut();
    }
    if (form_ == lastForm_) co_await TransformBack();  // otherwise the hero has taken another body since
    if (transformedEnemy_) EnemyCollection::ReleaseEnemy(*transformedEnemy_);
    transformedEnemy_ = nullptr;
    if (lives) EventCharacterJumpedOut(false);
    if (form_ == lastForm_) RestoreSymbiontWeapon();
}

Routine WeaponSymbiontAttackElement::TransformBack() {
    // Metres a second, which throw the enemy's body a metre up; seconds that the hero waits for it.
    constexpr float kHop = 4.4f, kHopTime = 1;
    wearOwnSkin(Character::instance->SkinHost());
    WeaponJumpAttackElementUtil::CreateEffect(onLandEffect, Host().Position(), kGooTime);
    if (LevelExit::current)
        LevelExit::current->EventPlayerEnterStarted
            .Remove<&WeaponSymbiontAttackElement::RestoreSymbiontWeapon>(this);
    PlayerStatsHandler::instance->EventDeath.Remove<&WeaponSymbiontAttackElement::RestoreSymbiontWeapon>(
        this);
    EnemySkinHost* skin = transformedEnemy_ ? transformedEnemy_->GetSkinHost() : nullptr;
    if (!skin) co_return;
    // The dead enemy's body was thrown metres away from its object, and may be falling still, so its hips are
    // placed over the hero. From there physics moves it: a body that is moved down by code is pressed into
    // the floor.
    SceneObject& body = transformedEnemy_->Object();
    const Vec3 hips = skin->RootBone().Object().Position();
    skin->Ragdoll().Freeze();
    body.SetPosition(body.Position() + Host().Position() + kUp - hips);
    skin->Ragdoll().GoLimp(kUp * kHop);
    skin->ToggleRenderers(true);
    co_await Seconds(kHopTime);
}

Routine WeaponSymbiontAttackElement::JumpOutOfHittable() {
    const bool lives = HeroLives();
    if (lives) {
        EventCharacterJumpedOut(true);
        co_await JumpOut();
    }
    CharacterVisualDisabler::instance->ShowRenderers();
    if (lives) EventCharacterJumpedOut(false);
}

Routine WeaponSymbiontAttackElement::JumpOut() {
    constexpr float kRiseTime = 0.3f, kFallTime = 0.2f;  // seconds
    AudioManager::PlayAtPosition(AudioPlace::Blackgoo_JumpOut, Host().Position());
    SceneObject* goo =
        WeaponJumpAttackElementUtil::CreateEffect(onJumpEffect, Host().Position(), kGooTime, &Host());
    if (!goo) co_return;
    co_await tween::MoveLocal(*goo, goo->LocalPosition() + jumpPos, kRiseTime);
    co_await tween::Move(*goo, Host().Position(), kFallTime);
}

void WeaponSymbiontAttackElement::RestoreSymbiontWeapon() { takeWeapon(kSymbiontWeaponId); }

}  // namespace game
