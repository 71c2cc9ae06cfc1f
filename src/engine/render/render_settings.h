#pragma once
#include "engine/math/math.h"

namespace engine {

// The light and air of the whole scene.
struct RenderSettings {
    Color ambientSky = Color::Hex(0xb0bfe8);      // on what looks up
    Color ambientEquator = Color::Hex(0xa29eb8);  // on what looks to the side
    Color ambientGround = Color::Hex(0x7c6a68);   // on what looks down
    // Of the sky's shine on the edges of things. The three colours above count in full whatever it is.
    float ambientIntensity = 1;

    bool fog = true;
    Color fogColor = Color::Hex(0xa8c4dc);
    float fogDensity = 0;  // thickness for each unit of distance, on top of the linear fog
    float fogStart = 25;   // distance from the camera at which the linear fog begins
    float fogEnd = 90;     // and at which nothing else is seen

    static RenderSettings& Current();  // of the world
};

// What the device can do and the player wants. It outlives every scene.
class GraphicsSettings {
public:
    // 0: no shadow, no smoothing of edges; 1: shadow; 2: all. Counts from the next picture on.
    static int QualityLevel();
    static void SetQualityLevel(int level);
    // Pictures a second at most; 0 for no limit.
    static int FrameRateCap();
    static void SetFrameRateCap(int framesPerSecond);
    // Whether a picture waits for the screen.
    static void SetVerticalSync(bool wait);
    // How many pictures of the screen each of the game's stays, so that they come evenly and no faster than
    // the cap; 0 when it does not wait. The rate of a screen that does not tell it is 0.
    static int RefreshesPerPicture(int screenRate);
};

}  // namespace engine
