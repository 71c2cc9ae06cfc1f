#pragma once
#include "engine/core/ref.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// Shows a mesh at the place of its object.
class MeshRenderer final : public Renderer {
public:
    const std::shared_ptr<Mesh>& GetMesh() const { return mesh_; }
    void SetMesh(std::shared_ptr<Mesh> mesh) { mesh_ = std::move(mesh); }
    void Set(std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material) {
        SetMesh(std::move(mesh));
        SetSharedMaterial(std::move(material));
    }
    Bounds WorldBounds() const override;

private:
    void Collect(DrawList& list) override;
    std::shared_ptr<Mesh> mesh_;
};

}  // namespace engine
