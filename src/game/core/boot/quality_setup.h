#pragma once
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// How fast the device draws; the number is the engine's level of quality.
enum class BenchmarkResult { Low = 0, Medium = 1, High = 2 };

// A prop whose look depends on the location: its replacement or, where there is none, the prop itself.
struct LocationChangeInfo {
    std::string id;
    Ref<SceneObject> obj;
};

class QualityLevelSetup {
public:
    // Whether this device was never measured, or only a few times and never with the best result: something
    // else may have kept it busy.
    static bool BenchmarkNeeded();
    static void StoreBenchmark(BenchmarkResult result);  // the best result so far counts
    // Sets the measured quality; before the first measurement, the best.
    static void ApplyStoredQuality();

    // On a slow device, switches off what takes long to draw and is hardly missed.
    static void SetQuality(const std::vector<LocationChangeInfo>& changedObjects);
};

}  // namespace game
