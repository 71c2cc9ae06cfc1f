#include "templates/tools/analytics/analytics.h"

#include "engine/scene/scene.h"
#include "game/tools/analytics/analytics_tracker.h"
#include "game/tools/analytics/level_snapshot.h"
#include "game/tools/analytics/tutorial_funnel.h"

namespace game {
namespace {
// The last pack of levels whose steps are reported; players who get further mostly stay.
constexpr int kLastWatchedPack = 3;
}  // namespace

void AddAnalytics(Scene& scene) {
    SceneObject& reports = scene.Create("Reports");
    reports.AddComponent<AnalyticsTracker>();
    reports.AddComponent<ChunksManager>();
    scene.Create("First steps").AddComponent<TutorialStepsSender>([](TutorialStepsSender& steps) {
        steps.maxTutorStepsPack = kLastWatchedPack;
    });
}

}  // namespace game
