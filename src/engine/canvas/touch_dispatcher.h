#pragma once
#include <vector>

#include "engine/canvas/pointer.h"
#include "engine/core/ref.h"

namespace engine {

class CanvasSystem;
class SceneObject;
struct Touch;

// Turns the touches of a tick into the pointer events of widgets.
class TouchDispatcher {
public:
    explicit TouchDispatcher(CanvasSystem& canvases) : canvases_(canvases) {}
    void Dispatch();
    const SceneObject* PressedBy(int finger) const;  // see CanvasSystem
    bool Drags(int finger) const;

private:
    // One finger from its touch to its lifting.
    struct Press {
        PointerEvent event;
        Ref<SceneObject> pressed, dragged;  // objects that get the pointer events and the drag events
        bool inside = true;                 // over `pressed`
        bool canClick = true;
    };
    void Begin(const Touch& touch);
    void Follow(Press& press);
    void End(Press& press, bool cancelled);
    bool IsOver(const Press& press) const;

    CanvasSystem& canvases_;
    std::vector<Press> presses_;
};

}  // namespace engine
