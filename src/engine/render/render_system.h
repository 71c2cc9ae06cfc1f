#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/render_settings.h"

namespace engine {

class Camera;
class DirectionalLight;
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
    using Layer = std::function<void(Vec2 pixelSize)>;
    int AddLayer(float depth, Layer draw);  // returns a number to remove it by
    void RemoveLayer(int number);

    // Joins the meshes of all static objects that exist now, so that they cost next to nothing. Objects may
    // still be moved, changed and destroyed afterwards. Done by itself after a scene load.
    void BatchStaticObjects();

    struct Statistics {
        int drawCalls = 0;
        int triangles = 0;
        int parts = 0;  // meshes in view
    };
    const Statistics& LastPicture() const { return statistics_; }

    RenderSettings settings;

private:
    friend class Camera;
    friend class DirectionalLight;
    friend class Renderer;
    struct Drawing;

    World& world_;
    Statistics statistics_;
    std::vector<Renderer*> renderers_;
    std::vector<Camera*> cameras_;
    std::vector<DirectionalLight*> lights_;
    std::unique_ptr<Drawing> drawing_;  // made for the first picture
};

}  // namespace engine
