#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class SceneObject;
struct Sprite;
struct Template;
}  // namespace engine

namespace game {

class ColorScheme;
class SkinHost;
struct FigureLook;

// The look of a place: its colours, and what stands there instead of the neutral props that levels are built
// with. Props that differ carry a LocationSpecific with the id that is looked up here.
struct LocationSettings {
    struct PrefabChangeElement {
        std::string original;  // id of the prop that is replaced
        const Template* newPrefab = nullptr;
        std::vector<const Template*> alternativePrefabs;  // one of them is chosen at random
    };
    struct MeshMatChangeElement {
        std::string original;  // id of the prop whose look changes
        std::shared_ptr<Material> newMat;
        std::shared_ptr<Mesh> newMesh;
        std::shared_ptr<Material> matForAdditional;
        std::vector<std::shared_ptr<Mesh>> alternativeMeshes;  // one at random, unless newMesh is set
        AudioPlace soundWhenBroken = AudioPlace::None;         // None keeps the prop's own sound
    };

    struct SkinnedMeshMatChangeElement {
        std::string original;  // id of the character whose clothes change
        std::shared_ptr<const FigureLook> newLook;
    };

    std::string name;
    std::string locationSprite;  // name of its icon
    const ColorScheme* colorScheme = nullptr;
    std::vector<const ColorScheme*> additionalColorSchemes;  // contracts take turns; missions use the first
    std::vector<PrefabChangeElement> prefabChange;
    std::vector<MeshMatChangeElement> meshMatChange;
    std::vector<SkinnedMeshMatChangeElement> skinnedMeshMatChange;

    // Raises an error when there is no location of this name.
    static const LocationSettings& Named(const std::string& name);

    // Each returns whether the location has a change for the id and made it.
    bool TryChangePrefab(const std::string& id, SceneObject& object, SceneObject*& newObject) const;
    bool TryChangeMeshMat(const std::string& id, MeshRenderer* renderer,
                          const std::vector<MeshRenderer*>& additional) const;
    bool TryChangeSkinnedMeshMat(const std::string& id, SkinHost* host) const;
};

}  // namespace game
