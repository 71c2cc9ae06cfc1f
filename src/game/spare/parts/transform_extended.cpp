#include "game/spare/parts/transform_extended.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
Vec3 Angles(Quat rotation) {
    const Vec3 angles = ToEuler(rotation);
    return {To360Deg(angles.x), To360Deg(angles.y), To360Deg(angles.z)};
}
}  // namespace

void TransformExtended::OnFrame() {
    using enum UpdaterStyle;
    SceneObject& object = Object();
    if (updPosition == SetGlobal) object.SetPosition(position);
    if (updPosition == SetLocal) object.SetLocalPosition(position);
    if (updPosition == ReadGlobal) position.SetValue(object.Position());
    if (updPosition == ReadLocal) position.SetValue(object.LocalPosition());

    if (updRotation == SetGlobal) object.SetRotation(FromEuler(rotation));
    if (updRotation == SetLocal) object.SetLocalRotation(FromEuler(rotation));
    if (updRotation == ReadGlobal) rotation.SetValue(Angles(object.Rotation()));
    if (updRotation == ReadLocal) rotation.SetValue(Angles(object.LocalRotation()));

    if (updScale == SetGlobal)
        object.SetLocalScale(object.LocalScale() / object.WorldScale() * scale.Value());
    if (updScale == SetLocal) object.SetLocalScale(scale.Value());
    if (updScale == ReadGlobal) scale.SetValue(object.WorldScale());
    if (updScale == ReadLocal) scale.SetValue(object.LocalScale());
}

}  // namespace game
