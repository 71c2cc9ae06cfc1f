#include "engine/render/render_settings.h"

#include <algorithm>

#include "engine/render/render_system.h"
#include "engine/scene/world.h"

namespace engine {
namespace {
int qualityLevel = 2;
int frameRateCap = 0;
bool verticalSync = true;
}  // namespace

RenderSettings& RenderSettings::Current() { return World::Current().System<RenderSystem>().settings; }

int GraphicsSettings::QualityLevel() { return qualityLevel; }
void GraphicsSettings::SetQualityLevel(int level) { qualityLevel = std::clamp(level, 0, 2); }
int GraphicsSettings::FrameRateCap() { return frameRateCap; }
void GraphicsSettings::SetFrameRateCap(int framesPerSecond) { frameRateCap = std::max(framesPerSecond, 0); }
void GraphicsSettings::SetVerticalSync(bool wait) { verticalSync = wait; }
int GraphicsSettings::RefreshesPerPicture(int screenRate) {
    if (!verticalSync) return 0;
    return frameRateCap > 0 ? std::max((screenRate + frameRateCap - 1) / frameRateCap, 1) : 1;
}

}  // namespace engine
