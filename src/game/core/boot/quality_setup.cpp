#include "game/core/boot/quality_setup.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/render_settings.h"
#include "engine/scene/scene_object.h"
#include "engine/store/key_value_store.h"

namespace game {
namespace {
constexpr const char* kNeeded = "G_Benchmark_Needed";
constexpr const char* kResult = "G_Benchmark_Result";
constexpr const char* kRepeated = "G_Benchmark_Repeated";  // how often the device was measured again
constexpr int kMostRepeats = 5;
constexpr int kBest = static_cast<int>(BenchmarkResult::High);

bool WasMeasured() { return KeyValueStore::Shared().Get(kNeeded, 1) == 0; }
int StoredResult() { return WasMeasured() ? KeyValueStore::Shared().Get(kResult, 0) : kBest; }
}  // namespace

bool QualityLevelSetup::BenchmarkNeeded() {
    return !WasMeasured() ||
           (StoredResult() < kBest && KeyValueStore::Shared().Get(kRepeated, 0) < kMostRepeats);
}

void QualityLevelSetup::StoreBenchmark(BenchmarkResult result) {
    KeyValueStore& store = KeyValueStore::Shared();
    const bool again = WasMeasured();
    store.Set(kResult, std::max(static_cast<int>(result), again ? StoredResult() : 0));
    store.Set(kNeeded, 0);
    if (again) store.Set(kRepeated, store.Get(kRepeated, 0) + 1);
}

void QualityLevelSetup::ApplyStoredQuality() { GraphicsSettings::SetQualityLevel(StoredResult()); }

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
