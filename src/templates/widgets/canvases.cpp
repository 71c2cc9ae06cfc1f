#include "templates/widgets/canvases.h"

#include "engine/canvas/canvas.h"
#include "engine/scene/scene.h"

namespace game {

RectTransform& AddCanvas(Scene& scene, std::string name, CanvasOrder order) {
    SceneObject& object = scene.Create(std::move(name));
    return object.AddComponent<Canvas>([=](Canvas& canvas) { canvas.order = static_cast<int>(order); })
        .Rectangle();
}

RectTransform& AddSafeColumn(RectTransform& screen) {
    RectTransform& column = AddRect(screen, "Column");
    column.Object().AddComponent<SafeColumn>();
    return column;
}

}  // namespace game
