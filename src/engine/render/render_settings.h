#pragma once
#include "engine/math/math.h"

namespace engine {

// The ambient light and the fog of the whole scene.
struct RenderSettings {
    Color ambientSky = Color::Hex(0xb0bfe8);      // on surfaces that face up
    Color ambientEquator = Color::Hex(0xa29eb8);  // on surfaces that face sideways
    Color ambientGround = Color::Hex(0x7c6a68);   // on surfaces that face down
    // Strength of the sky's shine on the edges of objects. The three colours above don't depend on it.
    float ambientIntensity = 1;

    bool fog = true;
    Color fogColor = Color::Hex(0xa8c4dc);
    float fogDensity = 0;  // of the exponential fog, for each metre; adds to the linear fog
    float fogStart = 25;   // distance from the camera at which the linear fog begins
    float fogEnd = 90;     // distance at which only fog is seen

    static RenderSettings& Current();  // those of the current world
};

// Quality and frame rate of what is drawn. They outlive every scene.
class GraphicsSettings {
public:
    // 0: no shadows, no smoothing of edges; 1: some of both; 2: all. Takes effect with the next frame.
    static int QualityLevel();
    static void SetQualityLevel(int level);
    // Frames a second at most; 0 for no limit.
    static int FrameRateCap();
    static void SetFrameRateCap(int framesPerSecond);
    // Whether a frame waits for the screen's next refresh.
    static void SetVerticalSync(bool wait);
    // For how many refreshes of the screen each frame stays, so that frames come evenly and no faster than
    // the cap; 0 without vertical sync. `screenRate` is 0 for a screen that doesn't report its rate.
    static int RefreshesPerPicture(int screenRate);
};

}  // namespace engine
