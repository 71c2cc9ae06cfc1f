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

// Marks a prop or a character whose look can depend on the location.
class LocationSpecific final : public Component {
public:
    enum class ChangeType { Prefab = 0, MeshMat = 1, CanBeBoth = 2, SkinnedMeshMat = 3 };

    // Raised with the old prop and the one that replaces it, so that whatever refers to the prop can follow.
    // Both are the same when only the prop's look has changed.
    static inline Event<SceneObject&, SceneObject&> ObjectChanged;

    std::string uniqueString;  // the id by which LocationSettings finds its change
    ChangeType changeType = ChangeType::Prefab;
    Ref<MeshRenderer> matRenderer;
    std::vector<Ref<MeshRenderer>> additionalMatRenderer;

    Ref<SkinHost> skin;  // of a character whose clothes change

    // Returns the object that took this one's place; null when it stayed.
    SceneObject* Apply(const LocationSettings& settings);
};

}  // namespace game
