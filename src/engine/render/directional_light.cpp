#include "engine/render/directional_light.h"

#include "engine/render/render_system.h"
#include "engine/scene/world.h"

namespace engine {

DirectionalLight* DirectionalLight::Current() {
    const std::vector<DirectionalLight*>& lights = World::Current().System<RenderSystem>().lights_;
    return lights.empty() ? nullptr : lights.back();
}

void DirectionalLight::OnEnabled() { World::Current().System<RenderSystem>().lights_.push_back(this); }
void DirectionalLight::OnDisabled() { std::erase(World::Current().System<RenderSystem>().lights_, this); }

}  // namespace engine
