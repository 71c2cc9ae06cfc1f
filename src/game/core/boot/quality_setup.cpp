#include "game/core/boot/quality_setup.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/render_settings.h"
#include "engine/scene/scene_object.h"
#include "engine/store/key_value_store.h"

namespace game {
namespace {
constexpr const char* kNeeded = "G_Benchmark_Needed";
constexpr const char* kResult = "G_Benchmark_Result";
}  // namespace

bool QualityLevelSetup::BenchmarkNeeded() { return KeyValueStore::Shared().Get(kNeeded, 1) == 1; }

void QualityLevelSetup::StoreBenchmark(BenchmarkResult result) {
    KeyValueStore::Shared().Set(kResult, static_cast<int>(result));
    KeyValueStore::Shared().Set(kNeeded, 0);
}

void QualityLevelSetup::ApplyStoredQuality() {
    const int best = static_cast<int>(BenchmarkResult::High);
    GraphicsSettings::SetQualityLevel(BenchmarkNeeded() ? best : KeyValueStore::Shared().Get(kResult, 0));
}

void QualityLevelSetup::SetQuality(const std::vector<LocationChangeInfo>& changedObjects) {
    if (GraphicsSettings::QualityLevel() != static_cast<int>(BenchmarkResult::Low)) return;
    for (const LocationChangeInfo& changed : changedObjects) {
        if (changed.id.starts_with("fur")) {
            for (MeshRenderer* renderer : changed.obj->GetComponentsInChildren<MeshRenderer>(true))
                renderer->castsShadows = false;
        } else if (changed.id == "street_background") {
            changed.obj->SetActive(false);
        }
    }
}

}  // namespace game
