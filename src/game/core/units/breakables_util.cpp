#include "game/core/units/breakables_util.h"

#include <array>

#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"

namespace game {
namespace {
constexpr size_t kMostAtOnce = 256;                               // colliders of one break
constexpr float kInTheWay = 1, kSinkTime = 3, kLongestLife = 10;  // seconds

// The point where a blow from `from` hits a piece: on the side that it comes from, however far away it began.
Vec3 StruckAt(const Rigidbody& part, Vec3 from) {
    const Collider* shape = part.GetComponent<Collider>();
    if (!shape) return part.CenterOfMass();
    const Bounds box = shape->WorldBounds();
    return glm::clamp(from, box.min, box.max);
}
}  // namespace

void BreakablesUtil::AoeBreak(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                              float impulseMultiplier) {
    ForEachAround(epicenter, radius, layerMask, breakSource, [=](Breakable& breakable, Vec3 away) {
        breakable.Break(epicenter, away * impulseMultiplier);
    });
}

// Breaking one thing may break others in turn, so every call has its own list.
void BreakablesUtil::ForEachAround(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                                   const std::function<void(Breakable&, Vec3 away)>& action) {
    std::array<Collider*, kMostAtOnce> colliders;
    const int count = Physics::Current().OverlapSphere(epicenter, radius, colliders, layerMask);
    for (int i = 0; i < count; ++i) {
        auto* breakable = colliders[static_cast<size_t>(i)]->GetComponent<Breakable>();
        if (breakable && breakable->ShouldBreak(breakSource))
            action(*breakable, Normalized(breakable->Object().Position() - epicenter));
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
                StruckAt(*part, position));
}

Vec3 BreakablesUtil::CalculatePartImpulseDirection(Vec3 mainBreakPosition, Vec3 mainImpulse,
                                                   Vec3 partPosition) {
    const float up = 0.3f + 0.5f * Random::Value();
    return mainImpulse + Normalized(mainBreakPosition - partPosition) * 0.5f + kUp * up;
}

void BreakablesUtil::ShowBroken(SceneObject* brokenParent, SceneObject* clear, Quat turn) {
    if (brokenParent) {
        brokenParent->SetParent(nullptr);  // so that it stays when the intact thing is destroyed
        if (clear) brokenParent->SetPose({clear->Position(), clear->Rotation() * turn});
        brokenParent->SetActive(true);
        engine::Destroy(*brokenParent, kLongestLife);
    }
    if (clear) clear->SetActive(false);
}

void BreakablesUtil::CleanUpLater(BrokenParts parts, float sinkDelay, bool letCharactersThrough) {
    if (letCharactersThrough)
        SingletonTimer::AddTimer(kInTheWay, [parts] { DisablePartsCharacterCollision(parts); });
    SingletonTimer::AddTimer(sinkDelay,
                             [parts = std::move(parts)] { SchedulePartsUndergroundDestroy(parts); });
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
