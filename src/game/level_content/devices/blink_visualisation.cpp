#include "game/level_content/devices/blink_visualisation.h"

#include "engine/core/time.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {

void BlinkVisualisation::GetCycleData(float cyclePeriod, float& cyclePercentage, int& cycleNumber) {
    const float cycles = static_cast<float>(Time::SinceLevelLoad()) / cyclePeriod;
    cycleNumber = Whole(cycles);
    cyclePercentage = Fraction(cycles);
}

void BlinkVisualisation::OnStarted() {
    for (const Ref<MeshRenderer>& renderer : renderers)
        instancedBlinkMats_.push_back(renderer->OwnMaterial(1));
}

void BlinkVisualisation::OnLateFrame() {
    float percentage = 0;
    int cycle = 0;
    GetCycleData(cyclePeriod, percentage, cycle);
    const auto count = static_cast<float>(instancedBlinkMats_.size());
    for (size_t i = 0; i < instancedBlinkMats_.size(); ++i) {
        const bool runs = cycle % kCyclesBetween == 0;
        instancedBlinkMats_[i]->SetFloat("_Shift", runs ? percentage * count - static_cast<float>(i) : 0);
        if (renderers[i])
            instancedBlinkMats_[i]->SetVector("_Position", Vec4(renderers[i]->Object().Position(), 0));
    }
}

void BlinkVisualisation::OnDisabled() {
    for (const Ref<MeshRenderer>& renderer : renderers)
        if (renderer && renderer->SharedMaterials().size() > 1)
            renderer->SetSharedMaterials({renderer->SharedMaterial()});
    instancedBlinkMats_.clear();
}

}  // namespace game
