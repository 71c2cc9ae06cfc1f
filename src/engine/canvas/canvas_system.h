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
    // For a widget that comes up under a finger which is already dragging: gives it that finger, from where
    // it last lay still, if it holds no other widget and this one lies topmost under it. False when it does
    // not, or only shifts a little, like the hand that holds the screen. One that held the widget before, or
    // its like in the level before, may go on from where it began.
    bool TakeOver(const Touch& finger, SceneObject& widget, bool goesOn = false) {
        return touches_.TakeOver(finger, widget, goesOn);
    }
    // What the fingers that lie there now do until TakeOver asks for them is no drag: they turn a dial, say.
    void ForgetDrags() { touches_.ForgetDrags(); }

    // Of the last picture.
    int DrawCalls() const;
    int PaintedAgain() const;  // widgets that had changed

private:
    friend class Canvas;
    // Canvases that are drawn together: all overlays, or one that belongs to a camera.
    struct Layer {
        std::vector<Canvas*> canvases;  // from the lowest to the topmost
        std::unique_ptr<CanvasRenderer> renderer;
        int number = 0;  // in the render system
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
