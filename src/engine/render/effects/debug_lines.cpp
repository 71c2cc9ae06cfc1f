#include "engine/render/effects/debug_lines.h"

#include <vector>

#include "engine/core/time.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/effects/band.h"
#include "engine/render/material.h"

namespace engine {
namespace {

struct Line {
    Vec3 from, to;
    Color color;
    double until;  // scaled seconds; 0 for a line that is gone after its tick
    int64_t tick;
};
bool on = false;
std::vector<Line> lines;
int64_t lastCleaned = -1;

}  // namespace

bool DebugLines::On() { return on; }
void DebugLines::SetOn(bool value) {
    on = value;
    if (!on) Clear();
}
void DebugLines::Clear() { lines.clear(); }

void DebugLines::Draw(Vec3 from, Vec3 to, Color color, float seconds) {
    if (!on || seconds < 0) return;
    if (lastCleaned != Time::Tick()) {
        lastCleaned = Time::Tick();
        std::erase_if(lines,
                      [](const Line& line) { return line.tick != lastCleaned && line.until <= Time::Now(); });
    }
    lines.push_back({from, to, color, seconds > 0 ? Time::Now() + seconds : 0, Time::Tick()});
}

void DebugLines::Collect(DrawList& list) {
    if (lines.empty()) return;
    static const Material material("debug_line");
    static const Curve even;
    list.BeginShape(material, list.View().position, 500);
    for (const Line& line : lines) {
        if (line.tick != Time::Tick() && line.until <= Time::Now()) continue;
        const Vec3 points[] = {line.from, line.to};
        constexpr float kAlong[] = {0, 1};
        const float distance =
            glm::dot((line.from + line.to) * 0.5f - list.View().position, list.View().forward);
        Band{points, kAlong, std::max(distance, 1.0f) * 0.002f, even, Gradient(line.color)}.Add(list);
    }
}

}  // namespace engine
