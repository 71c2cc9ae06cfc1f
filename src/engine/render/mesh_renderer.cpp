#include "engine/render/mesh_renderer.h"

#include "engine/render/drawing/draw_list.h"
#include "engine/render/drawing/static_batch.h"
#include "engine/scene/scene_object.h"

namespace engine {

Bounds MeshRenderer::WorldBounds() const {
    const Vec3 position = Object().Position();
    return mesh_ ? Moved(mesh_->LocalBounds(), Object().LocalToWorld()) : Bounds{position, position};
}

void MeshRenderer::RememberPlaces() {
    place_.Remember(Object());
    shape_ = mesh_ ? mesh_->Version() : 0;
}

void MeshRenderer::Collect(DrawList& list) {
    if (!mesh_ || mesh_->positions.empty()) return;
    const Mat4 between = place_.Between(Object(), list.Part());
    // A mesh that changed in this tick, such as a cone of sight that walls cut off, was made for the object's
    // present rotation, so only the position is taken from between the ticks.
    Mat4 place = mesh_->Version() == shape_ ? between : Object().LocalToWorld();
    place[3] = between[3];
    const Bounds bounds = Moved(mesh_->LocalBounds(), place);
    if (!list.Sees(bounds, castsShadows)) return;

    const auto& materials = SharedMaterials();
    const int submeshes = static_cast<int>(mesh_->submeshes.size());
    const bool batched = batch_ && batch_->Holds(*mesh_, batchPart_);
    for (int i = 0; i < std::ssize(materials); ++i) {
        // An empty part is left out: where one comes first in a batch, some drivers draw none of the others.
        if (!materials[i] || (i < submeshes && mesh_->submeshes[i].empty())) continue;
        if (batched && i < submeshes) {
            list.AddMesh(*this, *materials[i], {batch_->Geometry(), 0, batchPart_ + i}, {&place, 1}, bounds);
            continue;
        }
        list.AddMesh(
            *this, *materials[i],
            {.geometry = mesh_->Geometry(), .submesh = i < submeshes ? i : -1, .additional = i >= submeshes},
            {&place, 1}, bounds);
    }
}

}  // namespace engine
