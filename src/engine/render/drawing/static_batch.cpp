#include "engine/render/drawing/static_batch.h"

#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"

namespace engine {

void StaticBatch::Join(std::span<MeshRenderer* const> renderers) {
    constexpr size_t kLargest = 20000;  // vertices; a larger mesh is worth a draw call of its own
    const auto batch = std::make_shared<StaticBatch>();
    std::vector<Mesh> parts;
    for (MeshRenderer* renderer : renderers) {
        const std::shared_ptr<Mesh>& mesh = renderer->mesh_;
        if (!mesh || mesh->positions.empty() || mesh->positions.size() > kLargest) continue;
        renderer->batch_ = batch;
        renderer->batchPart_ = static_cast<int>(parts.size());
        for (const std::vector<uint32_t>& submesh : mesh->submeshes) {
            Mesh& part = parts.emplace_back(*mesh);
            part.submeshes = {submesh};
            batch->sources_.push_back({mesh.get(), mesh->Version()});
        }
    }
    std::vector<const Mesh*> plain;
    for (const Mesh& part : parts) plain.push_back(&part);
    batch->geometry_.Update(plain);
}

bool StaticBatch::Holds(const Mesh& mesh, int part) const {
    return sources_[part].mesh == &mesh && sources_[part].version == mesh.Version() && !geometry_.Empty();
}

}  // namespace engine
