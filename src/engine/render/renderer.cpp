#include "engine/render/renderer.h"

#include "engine/core/error.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"

namespace engine {

std::shared_ptr<Material> Renderer::SharedMaterial(int index) const {
    return index >= 0 && index < std::ssize(materials_) ? materials_[index] : nullptr;
}

void Renderer::SetSharedMaterial(std::shared_ptr<Material> material, int index) {
    if (index < 0) throw OutOfRangeError("index", "A renderer has no such material");
    if (index >= std::ssize(materials_)) {
        materials_.resize(index + 1);
        own_.resize(index + 1);
    }
    materials_[index] = std::move(material);
    own_[index] = false;
}

void Renderer::SetSharedMaterials(std::vector<std::shared_ptr<Material>> materials) {
    materials_ = std::move(materials);
    own_.assign(materials_.size(), false);
}

std::shared_ptr<Material> Renderer::OwnMaterial(int index) {
    if (!SharedMaterial(index)) throw OutOfRangeError("index", "A renderer has no such material");
    if (!own_[index]) {
        materials_[index] = std::make_shared<Material>(*materials_[index]);
        own_[index] = true;
    }
    return materials_[index];
}

std::vector<std::shared_ptr<Material>> Renderer::OwnMaterials() {
    for (int i = 0; i < std::ssize(materials_); ++i)
        if (materials_[i]) OwnMaterial(i);
    return materials_;
}

void Renderer::AddMaterial(std::shared_ptr<Material> material) {
    materials_.push_back(std::move(material));
    own_.push_back(false);
}

void Renderer::RemoveMaterial(const Material* material) {
    for (size_t i = materials_.size(); i-- > 0;) {
        if (materials_[i].get() != material) continue;
        materials_.erase(materials_.begin() + static_cast<std::ptrdiff_t>(i));
        own_.erase(own_.begin() + static_cast<std::ptrdiff_t>(i));
        return;
    }
}

void Renderer::OnEnabled() {
    std::vector<Renderer*>& all = World::Current().System<RenderSystem>().renderers_;
    listPlace_ = static_cast<int>(all.size());
    all.push_back(this);
}

void Renderer::OnDisabled() {
    std::vector<Renderer*>& all = World::Current().System<RenderSystem>().renderers_;
    all[listPlace_] = all.back();
    all[listPlace_]->listPlace_ = listPlace_;
    all.pop_back();
    listPlace_ = -1;
}

}  // namespace engine
