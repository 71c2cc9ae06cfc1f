#include "game/level_content/devices/alert_camera.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/body_ping.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/kinds/melee_johnny.h"

namespace game {
namespace {
constexpr float kLitTime = 3, kDarkTime = 0.21f;  // seconds of the blinking lamp
constexpr int kSearchPause = 5;                   // once in so many ticks the camera doesn't look for corpses

// Returns null for zombies and other enemies who ignore the cameras.
HearingEnemyFSM* AsGuard(EnemyFSM& enemy) {
    const bool listens = dynamic_cast<JohnnyFSM*>(&enemy) || dynamic_cast<MeleeJohnnyFSM*>(&enemy) ||
                         dynamic_cast<WalkingBossFSM*>(&enemy);
    return listens ? dynamic_cast<HearingEnemyFSM*>(&enemy) : nullptr;
}
}  // namespace

Vec3 AlertCamera::Circle() const { return visionCircle->Object().Position(); }
void AlertCamera::PlaceCircle(Vec3 position) {
    visionCircle->Object().SetPosition(SetY(position, visionCircleY0_));
}

void AlertCamera::OnStarted() {
    visionCircle->Object().SetLocalScale(R / kReferenceRadius);
    camMat_ = cameraMesh->SharedMaterial();
    const Vec3 way = Circle() - Object().Position();
    visionCircleDist0_ = glm::length(ToXZ(way));
    visionCircleY0_ = Circle().y;
    angle0_ = Degrees(std::atan2(way.z, way.x));
}

void AlertCamera::SetActive(bool active) {
    if (std::exchange(active_, active) == active) return;
    visionCircle->SetEnabled(active);
    if (glow) glow->SetActive(active);
}

// --- what it sees

void AlertCamera::OnFrame() {
    if (!Gameplay::going || !active_ || !Character::instance) return;
    // The corpse may have been destroyed meanwhile.
    if (hasCorpse_ && (!enemyCorpse_ || !enemyCorpseTransform_)) {
        StopAllRoutines();
        ForgetCorpse();
    }
    LookForPlayer();
    const bool aggro = hasPlayerInside_ || hasCorpse_;
    if (aggro != aggroed_) SetAggro(aggro);

    const float delta = Time::Delta();
    if (!aggroed_) {
        alertTimer_ = std::max(alertTimer_ - 2 * delta, 0.0f);
        MoveVisionCircle(delta);
        PingUpdate(delta);
        return;
    }
    alertTimer_ = std::min(alertTimer_ + delta, alertDelay);
    if (alerted_ || alertTimer_ < alertDelay) return;
    alerted_ = true;
    AlertEnemies(CalculateAlertPosition());
    if (hasCorpse_) StartCorpseAlert();
}

// A hidden or disguised hero has no role, and the camera ignores him.
bool AlertCamera::IsPlayerInvisible() {
    return PlayerTargetUnit::instance && PlayerTargetUnit::instance->Role() == UnitRole::None;
}

void AlertCamera::LookForPlayer() {
    const Vec3 hero = HeroPlace();
    hasPlayerInside_ = !IsPlayerInvisible() && IsPointInsideVisionCircle(hero);
    if (hasPlayerInside_ && hasCorpse_) {
        StopAllRoutines();
        StartRoutine(ReturnVisionCircle(hero));
        ForgetCorpse();
    } else if (!hasPlayerInside_ && !hasCorpse_) {
        LookForCorpse();
    }
}

void AlertCamera::LookForCorpse() {
    if (Time::Tick() % kSearchPause != 0) TryGetCorpse();
}

bool AlertCamera::IsPointInsideVisionCircle(Vec3 point, float radiusIncrease) const {
    return glm::length(ToXZ(point - Circle())) <= R + radiusIncrease;
}

void AlertCamera::TryGetCorpse() {
    const EnemyCollection* enemies = EnemyCollection::instance.Get();
    if (!enemies) return;
    for (EnemyFSM* enemy : enemies->GetEnemies(Circle(), alertRadius, false, false)) {
        const EnemyRagdoll* body = enemy->Died() ? enemy->TryGetRagdoll() : nullptr;
        if (!body || !body->CanBodyBeSeen() || enemies->IsBodySeen(*body)) continue;
        SceneObject* part = TryGetCorpseTransform(*enemy);
        if (!part) continue;
        enemyCorpse_ = enemy;
        enemyCorpseTransform_ = part;
        hasCorpse_ = true;
        alerted_ = false;  // the last alarm may only have been for the hero
        return;
    }
}

SceneObject* AlertCamera::TryGetCorpseTransform(EnemyFSM& enemy) const {
    const std::vector<SceneObject*> slices = SlicedEnemiesController::GetSlicedParts(enemy);
    for (SceneObject* part : slices)
        if (IsPointInsideVisionCircle(part->Position(), corpseDeltaRadius)) return part;
    if (!slices.empty() || !enemy.GetSkinHost()) return nullptr;
    SceneObject& root = enemy.GetSkinHost()->RootBone().Object();
    return IsPointInsideVisionCircle(root.Position(), corpseDeltaRadius) ? &root : nullptr;
}

void AlertCamera::ForgetCorpse() {
    if (EnemyRagdoll* body = enemyCorpse_ ? enemyCorpse_->TryGetRagdoll() : nullptr)
        EnemyCollection::instance->AddToBodySeen(*body);
    enemyCorpse_ = nullptr;
    enemyCorpseTransform_ = nullptr;
    hasCorpse_ = false;
}

// --- the alarm

Vec3 AlertCamera::CalculateAlertPosition() const {
    return hasPlayerInside_ ? HeroPlace() : enemyCorpseTransform_->Position();
}

void AlertCamera::SetAggro(bool aggro) {
    aggroed_ = aggro;
    visionCircle->color = aggro ? agroColor : kWhite;
    if (!aggro) return;
    SwitchPing(true);
    AudioManager::PlayAtPosition(AudioPlace::Projector_On, CalculateAlertPosition());
    alerted_ = false;
}

// Guards near the camera come to look; the level's alarm is for the enemies farther away.
void AlertCamera::AlertEnemies(Vec3 source) {
    if (!EnemyCollection::instance) return;
    const std::vector<EnemyFSM*> near =
        EnemyCollection::instance->GetEnemies(Object().Position(), alertRadius, false, true);
    for (EnemyFSM* enemy : near)
        if (HearingEnemyFSM* guard = AsGuard(*enemy)) guard->HearGuaranteed(source);
    if (AlertEnabler::instance) AlertEnabler::instance->AlertEveryoneExcept(source, near);
}

void AlertCamera::StartCorpseAlert() {
    if (BodyPing* ping = enemyCorpse_->GetComponent<BodyPing>()) ping->PingDeadBody();
    StartRoutine(EndCorpseAlert());
    StartRoutine(FollowCorpse());
}

Routine AlertCamera::EndCorpseAlert() {
    co_await Seconds(alertCorpse);
    alerted_ = false;
    ForgetCorpse();
}

Routine AlertCamera::FollowCorpse() {
    for (float left = alertCorpse; left > 0; left -= Time::Delta()) {
        if (enemyCorpseTransform_) {
            const Vec3 way = Normalized(enemyCorpseTransform_->Position() - Circle());
            PlaceCircle(Circle() + way * (2 * moveSpeed * Time::Delta()));
        }
        co_await NextTick();
    }
    if (enemyCorpseTransform_) co_await ReturnVisionCircle(enemyCorpseTransform_->Position());
}

Routine AlertCamera::ReturnVisionCircle(Vec3 from) {
    for (float weight = 1; weight > 0; weight -= Time::Delta()) {
        PlaceCircle(Lerp(Circle(), from, weight));
        co_await NextTick();
    }
}

// --- how it sweeps the floor

void AlertCamera::MoveVisionCircle(float delta) {
    switch (movePattern) {
        case MovePattern::Arc:
            return PlaceCircle(CalculateVisionCircleArcPosition(delta));
        case MovePattern::Points:
        case MovePattern::PointsCycled:
            return MoveVisionCirclePointsPosition(delta);
    }
    throw OutOfRangeError("movePattern");
}

Vec3 AlertCamera::CalculateVisionCircleArcPosition(float delta) {
    arcMotionTime_ += delta;
    const float swing = arcAngle * std::sin(kPi * arcMotionTime_ / arcPeriod) * 0.5f;
    const Vec2 way = AngleVec(angle0_ + swing, visionCircleDist0_);
    return SetY(Object().Position() + Vec3(way.x, 0, way.y), visionCircleY0_);
}

void AlertCamera::MoveVisionCirclePointsPosition(float delta) {
    const int count = pointsParent ? static_cast<int>(pointsParent->Children().size()) : 0;
    if (count < 2) return;
    const Vec3 target = pointsParent->Children()[static_cast<size_t>(pointIndex_)]->Position();
    const Vec3 way = SetY(target - Circle(), 0);
    const float step = moveSpeed * delta;
    if (glm::length(way) < step * 2) {
        pointIndex_ = CalculateNextPointMoveParameters(movePattern, reversed_, pointIndex_, count);
    } else {
        PlaceCircle(Circle() + Normalized(way) * step);
    }
}

int AlertCamera::CalculateNextPointMoveParameters(MovePattern pattern, bool& reversed, int index, int count) {
    const int next = reversed ? index - 1 : index + 1;
    if (next >= 0 && next < count) return next;
    if (pattern == MovePattern::PointsCycled) return next < 0 ? count - 1 : 0;
    reversed = !reversed;
    return reversed ? index - 1 : index + 1;
}

void AlertCamera::PingUpdate(float delta) {
    const bool lit = nPing_ % 2 != 0;
    camPingTimer_ += delta;
    if (camPingTimer_ <= (lit ? kLitTime : kDarkTime)) return;
    SwitchPing(!lit);
    camPingTimer_ = 0;
    ++nPing_;
}

void AlertCamera::SwitchPing(bool on) { cameraMesh->SetSharedMaterial(on ? camMat_ : emptyMat); }

void AlertCamera::RotateCamera() {
    const Vec3 way = Circle() - cameraObject->Position();
    visionCircle->Object().SetRotation(FromEuler({90, -Degrees(std::atan2(way.z, way.x)) - 90, 0}));
    cameraObject->SetRotation(LookRotation(way));
}

}  // namespace game
