#include "engine/core/time.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {
struct Clock {
    int64_t tick = 0;
    double now = 0;
    double levelLoad = 0;
    float scale = 1;
    float tickDelta = Time::kTick;
    float delta = Time::kTick;
} clock;
int levelLoads = 0, worlds = 0;
}  // namespace

float Time::Delta() { return clock.delta; }
float Time::UnscaledDelta() { return kTick; }
double Time::Now() { return clock.now; }
double Time::UnscaledNow() { return static_cast<double>(clock.tick) / kTicksPerSecond; }
double Time::SinceLevelLoad() { return clock.now - clock.levelLoad; }
int64_t Time::Tick() { return clock.tick; }
int Time::LevelLoads() { return levelLoads; }
int Time::Worlds() { return worlds; }
float Time::Scale() { return clock.scale; }
void Time::SetScale(float scale) { clock.scale = std::isfinite(scale) ? std::max(scale, 0.0f) : 1; }

void Time::Restart() {
    clock = Clock();
    ++levelLoads;
    ++worlds;
}
void Time::BeginTick() {
    ++clock.tick;
    clock.tickDelta = clock.delta = kTick * clock.scale;
    clock.now += clock.delta;
}
void Time::BeginPhysicsStep() { clock.delta = kPhysicsStep; }
void Time::EndPhysicsSteps() { clock.delta = clock.tickDelta; }
void Time::MarkLevelLoad() {
    ++levelLoads;
    clock.levelLoad = clock.now;
    clock.scale = 1;
}

}  // namespace engine
