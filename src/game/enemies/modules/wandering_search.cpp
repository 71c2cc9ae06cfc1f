#include "engine/core/random.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/units/smoke_cover.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/body_ping.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/modules/wandering.h"

// Where a wandering enemy looks next, and the corpses he finds.
namespace game {
namespace {
constexpr float kWalkRadius = 10;              // metres, of the random search
constexpr float kNearest = 5, kFarthest = 17;  // metres from the search's middle; other places are avoided
constexpr float kVisionReduction = 0.95f;  // factor on the enemy's distance and angle of sight, for corpses
constexpr float kLookHeight = 1;           // metres
constexpr float kCorpseSearch = 4;  // times the enemy's sight, as a body may have flown far from its object
constexpr float kHimself = 0.1f;    // metres; a nearer enemy is this one himself
}  // namespace

// --- where the enemy goes next

Vec3 WanderingModFSM::LookupMoveTargetPosition(Vec3 center) const {
    const ITarget* chased = NearestChased();
    return chased ? chased->Position() : LookupRandomMoveTargetPosition(center);
}

ITarget* WanderingModFSM::NearestChased() const {
    if (!chasingTargetsRequester_ || !UnitsManager::instance) return nullptr;
    const std::vector<ITarget*> targets =
        UnitsManager::instance->GetTargets(chasingTargetsRequester_.Get(), targeting_->TargetsRoleMask,
                                           Object().Position(), std::numeric_limits<float>::infinity());
    if (targets.empty()) return nullptr;
    return *std::ranges::min_element(targets, {}, [&](const ITarget* target) {
        return TargetExtensions::SqrXzDistanceTo(*target, Object().Position());
    });
}

Vec3 WanderingModFSM::LookupRandomMoveTargetPosition(Vec3 center) const {
    constexpr int kTries = 21;
    const AreaMask safe = agent_->AreaMask() & kSafeAreas;
    Vec3 candidate = center;
    for (int i = 0; i < kTries; ++i) {
        const Vec3 query = SetY(center + Random::InsideUnitSphere() * kWalkRadius, 0);
        const std::optional<Vec3> onMesh = Navigation::Current().SamplePosition(query, kWalkRadius, safe);
        candidate = onMesh.value_or(query);
        if (!onMesh) continue;
        const float distance = glm::length(candidate - center);
        if (distance >= kNearest && distance <= kFarthest && IsAlertPositionValid(candidate)) break;
    }
    return candidate;
}

bool WanderingModFSM::IsAlertPositionValid(Vec3 position) const {
    if (SmokeCover::IsPositionOnPlatform(position)) return false;
    const Vec3 me = Object().Position();
    const Vec2 toHero = ToXZ(HeroPlace() - me);
    return glm::dot(toHero, ToXZ(position - me)) >= 0 || Random::Value() < 0.5f;
}

EnemyFSM* WanderingModFSM::FindNearestEnemy(float radius) const {
    EnemyFSM* nearest = nullptr;
    float best = std::numeric_limits<float>::infinity();
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(Object().Position(), radius, false, true)) {
        const float distance = glm::length(enemy->Position() - Object().Position());
        if (distance > kHimself && distance < best) nearest = enemy, best = distance;
    }
    return nearest;
}

// --- corpses

bool WanderingModFSM::CheckCorpses() {
    if (!Enabled() || !data_.canSeeCorpse || alertSource_ || seenCorpse_ || hearingRangeBase == 0)
        return false;
    EnemyCollection::instance->GetEnemies(Object().Position(), kCorpseSearch * targeting_->GetDistance(),
                                          false, false, around_);
    for (const EnemyFSM* enemy : around_) {
        if (enemy->Enabled() || !enemy->Died() || !IsCorpseVisible(*enemy)) continue;
        EnemyRagdoll* body = enemy->TryGetRagdoll();
        if (!body || !body->CanBodyBeSeen() || EnemyCollection::instance->IsBodySeen(*body)) continue;
        seenCorpse_ = body;
        const CharacterSkinHost& skin = *enemy->GetSkinHost();
        if (BodyPing* ping = enemy->GetComponent<BodyPing>()) ping->PingDeadBody();
        BecomeAlertSource((skin.RootBone().Object().Position() + skin.HitBone().Position()) * 0.5f);
        return true;
    }
    return false;
}

bool WanderingModFSM::IsCorpseVisible(const EnemyFSM& corpse) const {
    const std::vector<SceneObject*> pieces = SlicedEnemiesController::GetSlicedParts(corpse);
    if (!pieces.empty())
        return std::ranges::any_of(pieces,
                                   [&](SceneObject* piece) { return CanSeePoint(piece->Position()); });
    const CharacterSkinHost* skin = corpse.GetSkinHost();
    return skin &&
           (CanSeePoint(skin->HitBone().Position()) || CanSeePoint(skin->RootBone().Object().Position()));
}

bool WanderingModFSM::CanSeePoint(Vec3 point) const {
    const ConeTargeting* cone = dynamic_cast<const ConeTargeting*>(targeting_.Get());
    const Vec3 eye = Object().Position() + kUp * kLookHeight;
    const Vec3 way = point - eye;
    return InConeXZ(way, kVisionReduction * targeting_->GetDistance(),
                    cone ? kVisionReduction * cone->VisionAngle() : 0, Object().Forward()) &&
           !Physics::Current().Raycast(eye, way, kVisionReduction * glm::length(way), wallsMask);
}

// The alarm begins when the enemy sets off towards the corpse, not when he finds it.
void WanderingModFSM::TransitAlert() {
    if (seenCorpse_) EnemyCollection::instance->AddToBodySeen(*seenCorpse_);
    seenCorpse_ = nullptr;
    if (AlertEnabler::instance) AlertEnabler::instance->Alert(Object().Position());
}

}  // namespace game
