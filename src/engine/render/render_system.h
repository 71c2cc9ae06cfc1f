#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/render_settings.h"

namespace engine {

class Camera;
class CameraDrawer;
class DirectionalLight;
class FrameTarget;
class Renderer;
class World;

// Draws the world: its cameras and what lies over them, in the order of their depths.
//
//     world.System<RenderSystem>().Draw();
class RenderSystem {
public:
    explicit RenderSystem(World& world);
    ~RenderSystem();

    // One picture into the window, of the moment that World::DrawPart() names between the last two ticks. It
    // changes nothing that the game can see. Does nothing without a window.
    void Draw();

    // Draws over all cameras of a lower depth, such as a canvas does. It finds the screen as target, alpha
    // blending on, depth test and culling off, and may leave them as it likes.
    using Layer = std::function<void()>;
    int AddLayer(float depth, Layer draw);  // returns a number to remove it by
    void RemoveLayer(int number);

    // Joins the meshes of all static objects before the next picture, so that they cost next to nothing. They
    // may still be moved, changed and destroyed afterwards. Done by itself after a scene load.
    void BatchStaticObjects() { batchedIn_ = 0; }

    struct Statistics {
        int drawCalls = 0;
        int triangles = 0;
        int parts = 0;  // meshes in view
    };
    const Statistics& LastPicture() const { return statistics_; }

    RenderSettings settings;

    // Those enabled, the lowest depth first.
    const std::vector<Camera*>& CamerasInOrder();
    void DrawOnce(Camera& camera);  // into its target texture

private:
    friend class Camera;
    friend class DirectionalLight;
    friend class Renderer;
    struct DrawnLayer {
        int number;
        float depth;
        Layer draw;
    };
    void RememberPlaces();
    void JoinStaticMeshes();
    void DrawCamera(Camera& camera, FrameTarget& target);

    World& world_;
    Statistics statistics_;
    std::vector<Renderer*> renderers_;
    std::vector<Camera*> cameras_;
    std::vector<DirectionalLight*> lights_;
    std::vector<DrawnLayer> layers_;
    int lastLayer_ = 0;
    std::unique_ptr<CameraDrawer> drawer_;  // made for the first picture
    std::unique_ptr<FrameTarget> screenTarget_, textureTarget_;
    int64_t lastBetween_ = -1000;  // tick of the last picture between two ticks
    uint32_t batchedIn_ = 0;       // generation of the graphics card that static objects were joined in
};

}  // namespace engine
