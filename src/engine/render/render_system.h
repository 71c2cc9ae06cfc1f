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

    // Draws one frame into the window: the world at the moment between the last two ticks that
    // World::DrawPart() names. It changes nothing that the game can see. Does nothing without a window.
    void Draw();

    // A callback that draws over all cameras of the same or a lower depth, as a canvas does. When it is
    // called, the screen is the render target, alpha blending is on, depth test and culling are off; it may
    // change all of that.
    using Layer = std::function<void()>;
    int AddLayer(float depth, Layer draw);  // returns a number to remove it by
    void RemoveLayer(int number);

    // Joins the meshes of static objects before the next frame, so that few calls draw them all. The objects
    // may still be moved, changed and destroyed afterwards. Happens by itself after a scene load.
    void BatchStaticObjects() { batchedIn_ = 0; }

    struct Statistics {
        int drawCalls = 0;
        int triangles = 0;
        int parts = 0;  // meshes and effects that were drawn; each counts once for every material
    };
    const Statistics& LastPicture() const { return statistics_; }

    RenderSettings settings;

    // The enabled cameras, the lowest depth first.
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
    std::unique_ptr<CameraDrawer> drawer_;  // created for the first frame
    std::unique_ptr<FrameTarget> screenTarget_, textureTarget_;
    int64_t lastBetween_ = -1000;  // tick of the last frame that was drawn between two ticks
    // Gpu::Generation() when static objects were last joined; 0 to join them anew.
    uint32_t batchedIn_ = 0;
};

}  // namespace engine
