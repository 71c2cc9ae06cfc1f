#include "templates/level_content/devices/terminal_zone.h"

#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"

namespace game {

SceneObject& AddMat(SceneObject& object, Color color) {
    PropModel mat;
    mat.Box(Color::Hex(0x353c52), {1.1f, 0.03f, 0.9f}, kZero).Shining();
    mat.Box(color, {1, 0.035f, 0.8f}, kZero).Dull().Box(Color::Hex(0x353c52), {0.86f, 0.04f, 0.66f}, kZero);
    mat.Shining();
    for (const float side : {-0.16f, 0.16f})
        mat.Box(color, {0.17f, 0.045f, 0.2f}, {side, 0, 0.08f})
            .Box(color, {0.14f, 0.045f, 0.1f}, {side, 0, -0.13f});
    SceneObject& visual = AddPart(object, "mat", mat);
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({0.8f, 1, 0.6f});
        box.SetCenter({0, 0.5f, 0});
    });
    return visual;
}

CharacterEnterZone& AddZone(SceneObject& object, Color color) {
    SceneObject& visual = AddMat(object, color);
    return object.AddChild("zone").AddComponent<CharacterEnterZone>(
        [&](CharacterEnterZone& zone) { zone.enterZoneVisual = &visual; });
}

}  // namespace game
