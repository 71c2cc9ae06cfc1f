#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/touch_dispatcher.h"

namespace engine {

class Canvas;
class CanvasRenderer;
class World;

// All canvases of the world: hands them the touches of each tick and has them drawn.
class CanvasSystem {
public:
    explicit CanvasSystem(World& world);
    ~CanvasSystem();

    // The topmost thing that takes touches there; null where a touch goes through to the world.
    SceneObject* Hit(Vec2 screenPoint) const;
    // The widget that the finger went down on and still holds, also after sliding off it; null once the
    // widget is gone or hidden, or when the finger drags a list instead.
    const SceneObject* PressedBy(int finger) const { return touches_.PressedBy(finger); }
    // Whether the finger went down on something that can be dragged, such as a list. If that was hidden
    // since, only if the finger had already dragged it.
    bool Drags(int finger) const { return touches_.Drags(finger); }

    // Both say how many there were in the last frame.
    int DrawCalls() const;
    int PaintedAgain() const;  // widgets that had changed and were painted anew

private:
    friend class Canvas;
    // Canvases that are drawn together: all overlays, or one that belongs to a camera.
    struct Layer {
        std::vector<Canvas*> canvases;  // from the lowest to the topmost
        std::unique_ptr<CanvasRenderer> renderer;
        int number = 0;  // its layer number in the render system
    };

    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    void Refresh();
    static void Draw(Layer& layer);

    World& world_;
    TouchDispatcher touches_;
    std::vector<std::unique_ptr<Layer>> layers_;  // the overlays come first
};

}  // namespace engine
