#include "game/road/locations/location_specific.h"

#include "engine/render/mesh_renderer.h"
#include "game/character/skin_host.h"
#include "game/road/locations/location_settings.h"

namespace game {

SceneObject* LocationSpecific::Apply(const LocationSettings& settings) {
    SceneObject* placed = nullptr;
    bool changed = false;
    if (changeType == ChangeType::SkinnedMeshMat) {
        if (settings.TryChangeSkinnedMeshMat(uniqueString, skin.Get())) ObjectChanged(Object(), Object());
        return nullptr;
    }
    if (changeType != ChangeType::MeshMat) changed = settings.TryChangePrefab(uniqueString, Object(), placed);
    if (changeType == ChangeType::MeshMat || (changeType == ChangeType::CanBeBoth && changed)) {
        if (!matRenderer) Log::Error("I have no matRenderer!");
        std::vector<MeshRenderer*> additional;
        for (const Ref<MeshRenderer>& renderer : additionalMatRenderer)
            if (renderer) additional.push_back(renderer.Get());
        changed |= settings.TryChangeMeshMat(uniqueString, matRenderer.Get(), additional);
    }
    if (changed) ObjectChanged(Object(), placed ? *placed : Object());
    return placed;
}

}  // namespace game
