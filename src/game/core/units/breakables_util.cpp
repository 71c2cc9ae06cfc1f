#include "game/core/units/breakables_util.h"

#include <array>

#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"

namespace game {
namespace {
constexpr size_t kMostAtOnce = 256;  // colliders of one break
constexpr float kSinkTime = 3;       // seconds
}  // namespace

// Breaking one thing may break others in turn, so every call has its own list.
void BreakablesUtil::AoeBreak(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                              float impulseMultiplier) {
    std::array<Collider*, kMostAtOnce> colliders;
    const int count = Physics::Current().OverlapSphere(epicenter, radius, colliders, layerMask);
    for (int i = 0; i < count; ++i) {
        auto* breakable = colliders[static_cast<size_t>(i)]->GetComponent<Breakable>();
        if (!breakable || !breakable->ShouldBreak(breakSource)) continue;
        const Vec3 away = Normalized(breakable->Object().Position() - epicenter);
        breakable->Break(epicenter, away * impulseMultiplier);
    }
}

void BreakablesUtil::RayBreak(Vec3 origin, Vec3 direction, float maxDistance, LayerMask layerMask,
                              BreakSource breakSource, float impulseMultiplier) {
    std::array<RayHit, kMostAtOnce> hits;
    const int count = Physics::Current().RaycastAll(origin, direction, hits, maxDistance, layerMask);
    for (int i = 0; i < count; ++i) {
        const RayHit& hit = hits[static_cast<size_t>(i)];
        auto* breakable = hit.collider ? hit.collider->GetComponent<Breakable>() : nullptr;
        if (breakable) breakable->BreakIfAllowed(hit.point, direction * impulseMultiplier, breakSource);
    }
}

BrokenParts BreakablesUtil::CollectParts(SceneObject& brokenParent) {
    BrokenParts parts;
    for (Rigidbody* part : brokenParent.GetComponentsInChildren<Rigidbody>(true)) parts.push_back(part);
    return parts;
}

void BreakablesUtil::PushParts(const BrokenParts& parts, Vec3 position, Vec3 impulse, float power) {
    for (const Ref<Rigidbody>& part : parts)
        if (part)
            part->AddImpulseAt(
                CalculatePartImpulseDirection(position, impulse, part->Object().Position()) * power,
                position);
}

Vec3 BreakablesUtil::CalculatePartImpulseDirection(Vec3 mainBreakPosition, Vec3 mainImpulse,
                                                   Vec3 partPosition) {
    const float up = 0.3f + 0.5f * Random::Value();
    return mainImpulse + Normalized(mainBreakPosition - partPosition) * 0.5f + kUp * up;
}

void BreakablesUtil::DisablePartsCharacterCollision(const BrokenParts& parts) {
    for (const Ref<Rigidbody>& part : parts)
        if (part) part->Object().SetLayer(layers::kLooseParts);
}

void BreakablesUtil::SchedulePartsUndergroundDestroy(const BrokenParts& parts) {
    for (const Ref<Rigidbody>& part : parts) {
        if (!part) continue;
        if (Collider* collider = part->GetComponent<Collider>()) collider->SetTrigger(true);
        part->WakeUp();
        engine::Destroy(part->Object(), kSinkTime);
    }
}

}  // namespace game
