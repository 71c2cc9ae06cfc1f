#pragma once
#include <array>

#include "engine/animation/body_measures.h"
#include "engine/animation/body_pose.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

// The bones of a character: scene objects below the character, so that parts, weapons and effects can hang on
// them. The component sits on the hips, the root of the bones, and goes with them when a skin is exchanged.
class Skeleton final : public Component {
public:
    // Makes the bones and sockets below the character, at rest.
    static Skeleton& Build(SceneObject& character, const BodyMeasures& measures = {});

    SceneObject& operator[](Bone bone) const { return *bones_[static_cast<int>(bone)]; }
    SceneObject& operator[](Socket socket) const { return *sockets_[static_cast<int>(socket)]; }
    const BodyMeasures& Measures() const { return measures_; }
    // Where the bone is in its parent while the body rests.
    Vec3 RestPosition(Bone bone) const { return rest_[static_cast<int>(bone)]; }

    // Puts the bones into this pose. A bone that was torn off stays where it is.
    void Take(const BodyPose& pose);
    // Whether Take has put the bones in place in this tick.
    bool AnimatedNow() const;
    // The pose the bones are in now, whoever put them there.
    BodyPose CurrentPose() const;

private:
    BodyMeasures measures_;
    std::array<Vec3, kBoneCount> rest_{};
    int64_t animatedTick_ = -1;
    std::array<Ref<SceneObject>, kBoneCount> bones_;
    std::array<Ref<SceneObject>, kSocketCount> sockets_;
};

}  // namespace engine
