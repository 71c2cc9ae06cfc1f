#include "game/weapons/targeting/hittable_targeter.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {
namespace {
constexpr Vec3 kAboveBone = kUp * 0.15f;

SceneObject* ObjectOf(const IHittable* hittable) {
    const auto* component = dynamic_cast<const Component*>(hittable);
    return component && !component->Expired() ? &component->Object() : nullptr;
}
}  // namespace

bool HittableTargeter::TryGetTransformPosition(const IHittable* hittable, Vec3& position) {
    const SceneObject* object = ObjectOf(hittable);
    position = object ? object->Position() : kZero;
    return object;
}

Vec3 HittableTargeter::GetTransformPosition(const IHittable* hittable) {
    Vec3 position;
    if (!TryGetTransformPosition(hittable, position)) throw Error("HITTABLE ALREADY DESTROYED");
    return position;
}

SceneObject* HittableTargeter::GetTransformAndShift(const IHittable* hittable, Vec3& shift) {
    SceneObject* object = ObjectOf(hittable);
    const auto* enemy = dynamic_cast<const EnemyFSM*>(hittable);
    const bool atBone = object && enemy && enemy->GetSkinHost();
    shift = atBone ? kAboveBone : kZero;
    return atBone ? &hittable->HitBone() : object;
}

Vec3 HittableTargeter::GetShootPosition(const IHittable* hittable) {
    Vec3 shift;
    const SceneObject* object = GetTransformAndShift(hittable, shift);
    if (!object) throw Error("HITTABLE ALREADY DESTROYED");
    return object->Position() + shift;
}

}  // namespace game
