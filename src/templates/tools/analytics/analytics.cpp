#include "templates/tools/analytics/analytics.h"

#include "engine/scene/scene.h"
#include "game/tools/analytics/analytics_tracker.h"
#include "game/tools/analytics/level_snapshot.h"
#include "game/tools/analytics/tutorial_funnel.h"

namespace game {
namespace {
constexpr int kLastWatchedPack = 3;  // by then most players stay
}

void AddAnalytics(Scene& scene) {
    SceneObject& reports = scene.Create("Reports");
    reports.AddComponent<AnalyticsTracker>();
    reports.AddComponent<ChunksManager>();
    scene.Create("First steps").AddComponent<TutorialStepsSender>([](TutorialStepsSender& steps) {
        steps.maxTutorStepsPack = kLastWatchedPack;
    });
}

}  // namespace game
