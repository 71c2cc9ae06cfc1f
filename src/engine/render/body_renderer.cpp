#include "engine/render/body_renderer.h"

#include "engine/render/drawing/draw_list.h"
#include "engine/render/drawing/joined_meshes.h"
#include "engine/scene/scene_object.h"

namespace engine {

void BodyRenderer::SetParts(std::vector<Part> parts) {
    std::erase_if(parts, [](const Part& part) { return !part.mesh; });
    parts_ = std::move(parts);
    places_.assign(parts_.size(), {});
    joined_.reset();
}

void BodyRenderer::AddPart(std::shared_ptr<Mesh> mesh, SceneObject& bone) {
    if (!mesh) return;
    parts_.push_back({std::move(mesh), &bone});
    places_.emplace_back();
    joined_.reset();
}

Bounds BodyRenderer::WorldBounds() const {
    Bounds all{Object().Position(), Object().Position()};
    bool first = true;
    for (const Part& part : parts_) {
        if (!part.bone) continue;
        const Bounds bounds = Moved(part.mesh->LocalBounds(), part.bone->LocalToWorld());
        if (first) all = bounds;
        all.Include(bounds.min);
        all.Include(bounds.max);
        first = false;
    }
    return all;
}

void BodyRenderer::RememberPlaces() {
    for (size_t i = 0; i < parts_.size(); ++i)
        if (const SceneObject* bone = parts_[i].bone.Get()) places_[i].Remember(*bone);
}

void BodyRenderer::Collect(DrawList& list) {
    const Bounds bounds = WorldBounds();
    if (parts_.empty() || !list.Sees(bounds, castsShadows)) return;
    thread_local std::vector<Mat4> places;
    places.clear();
    for (size_t i = 0; i < parts_.size(); ++i) {
        const SceneObject* bone = parts_[i].bone.Get();
        // A part whose bone is gone shrinks to a point. It can't be left out, since bodies made of the same
        // meshes are drawn together.
        places.push_back(bone ? places_[i].Between(*bone, list.Part()) : Mat4(0));
    }
    if (!joined_) {
        std::vector<std::shared_ptr<Mesh>> meshes;
        for (const Part& part : parts_) meshes.push_back(part.mesh);
        joined_ = JoinedMeshes::Of(meshes);
    }
    MeshGeometry& geometry = joined_->Updated();
    const auto& materials = SharedMaterials();
    const int submeshes = geometry.SubmeshCount();
    for (int i = 0; i < std::ssize(materials); ++i)
        if (materials[i])
            list.AddMesh(
                *this, *materials[i],
                {.geometry = geometry, .submesh = i < submeshes ? i : -1, .additional = i >= submeshes},
                places, bounds);
}

}  // namespace engine
