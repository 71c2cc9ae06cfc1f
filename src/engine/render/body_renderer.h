#pragma once
#include "engine/core/ref.h"
#include "engine/render/drawing/moving_place.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

class JoinedMeshes;
class SceneObject;

// Shows a body: meshes that each follow an object of their own, such as a bone, under one set of materials.
// Bodies with the same meshes, shaders and textures are drawn together.
class BodyRenderer final : public Renderer {
public:
    struct Part {
        std::shared_ptr<Mesh> mesh;
        Ref<SceneObject> bone;  // a part whose bone is gone is not drawn
    };
    BodyRenderer() { countsAsWall = false; }

    const std::vector<Part>& Parts() const { return parts_; }
    void SetParts(std::vector<Part> parts);
    void AddPart(std::shared_ptr<Mesh> mesh, SceneObject& bone);

    Bounds WorldBounds() const override;

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override;

    std::vector<Part> parts_;
    std::vector<MovingPlace> places_;
    std::shared_ptr<JoinedMeshes> joined_;
};

}  // namespace engine
