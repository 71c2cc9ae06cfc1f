#include "engine/render/drawing/joined_meshes.h"

#include <map>

namespace engine {

std::shared_ptr<JoinedMeshes> JoinedMeshes::Of(const std::vector<std::shared_ptr<Mesh>>& meshes) {
    static std::map<std::vector<const Mesh*>, std::weak_ptr<JoinedMeshes>> all;
    std::vector<const Mesh*> key;
    for (const auto& mesh : meshes) key.push_back(mesh.get());
    if (std::shared_ptr<JoinedMeshes> known = all[key].lock()) return known;
    std::erase_if(all, [](const auto& entry) { return entry.second.expired(); });
    const auto made = std::make_shared<JoinedMeshes>(meshes);
    all[key] = made;
    return made;
}

JoinedMeshes::JoinedMeshes(std::vector<std::shared_ptr<Mesh>> meshes) : meshes_(std::move(meshes)) {
    for (const auto& mesh : meshes_) plain_.push_back(mesh.get());
}

MeshGeometry& JoinedMeshes::Updated() {
    geometry_.Update(plain_);
    return geometry_;
}

}  // namespace engine
