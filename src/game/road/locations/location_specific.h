#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class MeshRenderer;
}

namespace game {

class SkinHost;
struct LocationSettings;

// Marks a prop, or somebody, that looks different in each location.
class LocationSpecific final : public Component {
public:
    enum class ChangeType { Prefab = 0, MeshMat = 1, CanBeBoth = 2, SkinnedMeshMat = 3 };

    // The prop as it was, and what stands there now. Who refers to a prop follows it through this.
    static inline Event<SceneObject&, SceneObject&> ObjectChanged;

    std::string uniqueString;  // by which the location knows it
    ChangeType changeType = ChangeType::Prefab;
    Ref<MeshRenderer> matRenderer;
    std::vector<Ref<MeshRenderer>> additionalMatRenderer;

    Ref<SkinHost> skin;  // of who wears other clothes

    // Returns the object that took this one's place; null when it stayed.
    SceneObject* Apply(const LocationSettings& settings);
};

}  // namespace game
