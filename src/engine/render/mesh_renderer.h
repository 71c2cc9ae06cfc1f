#pragma once
#include "engine/render/drawing/moving_place.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

class StaticBatch;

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
    friend class StaticBatch;
    void Collect(DrawList& list) override;
    void RememberPlaces() override;

    MovingPlace place_;
    uint32_t shape_ = 0;                  // version of the mesh one tick ago
    std::shared_ptr<StaticBatch> batch_;  // holds a copy of the mesh; null if there is none
    int batchPart_ = 0;                   // number of the mesh's first submesh in the batch
    std::shared_ptr<Mesh> mesh_;
};

}  // namespace engine
