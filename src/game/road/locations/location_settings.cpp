#include "game/road/locations/location_settings.h"

#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/base/random_ext.h"
#include "game/character/skin_host.h"
#include "game/core/units/breakable.h"

namespace game {
namespace {
template <typename Element>
const Element* FindChange(const std::vector<Element>& changes, const std::string& id) {
    const auto found = std::find_if(changes.begin(), changes.end(),
                                    [&](const Element& change) { return change.original == id; });
    return found == changes.end() ? nullptr : &*found;
}

SceneObject& PutInPlaceOf(SceneObject& old, const Template& replacement) {
    return Instantiate(replacement, old.Parent(), {}, [&](SceneObject& object) {
        object.SetPose(old.WorldPose());
        object.SetLocalScale(old.LocalScale());
    });
}
}  // namespace

bool LocationSettings::TryChangePrefab(const std::string& id, SceneObject& object,
                                       SceneObject*& newObject) const {
    newObject = nullptr;
    const PrefabChangeElement* change = FindChange(prefabChange, id);
    if (!change) return false;
    if (change->newPrefab) newObject = &PutInPlaceOf(object, *change->newPrefab);
    if (!change->alternativePrefabs.empty())
        newObject = &PutInPlaceOf(object, *ReturnRandom(change->alternativePrefabs));
    object.SetActive(false);
    Destroy(object);
    return true;
}

bool LocationSettings::TryChangeMeshMat(const std::string& id, MeshRenderer* renderer,
                                        const std::vector<MeshRenderer*>& additional) const {
    const MeshMatChangeElement* change = FindChange(meshMatChange, id);
    if (!change) return false;
    if (renderer) {
        if (change->newMat && renderer->SharedMaterials().size() <= 1)
            renderer->SetSharedMaterial(change->newMat);
        if (!change->alternativeMeshes.empty()) renderer->SetMesh(ReturnRandom(change->alternativeMeshes));
        if (change->newMesh) renderer->SetMesh(change->newMesh);
        Breakable* breakable = renderer->GetComponent<Breakable>();
        if (breakable && change->soundWhenBroken != AudioPlace::None)
            breakable->audioPlace = change->soundWhenBroken;
    }
    for (MeshRenderer* other : additional) other->SetSharedMaterial(change->matForAdditional);
    return true;
}

bool LocationSettings::TryChangeSkinnedMeshMat(const std::string& id, SkinHost* host) const {
    const SkinnedMeshMatChangeElement* change = FindChange(skinnedMeshMatChange, id);
    if (!change || !change->newLook || !host) return false;
    host->ChangeMeshAndMaterials(*change->newLook);
    return true;
}

}  // namespace game
