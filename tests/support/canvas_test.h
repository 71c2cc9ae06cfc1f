#pragma once
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/input/input.h"
#include "support/world_test.h"

// A world with a canvas on a screen of 1080 x 1920 pixels, so that a unit is a pixel, and a finger to touch
// it.
class CanvasTest : public WorldTest {
protected:
    CanvasTest() {
        engine::Input::SetScreen({1080, 1920});
        canvasPart.Refresh();
    }

    // Adds an image of this size; `middle` is measured from the lower left corner of the parent.
    engine::Image& AddBox(engine::SceneObject& parent, const std::string& name, engine::Vec2 middle,
                          engine::Vec2 size) {
        engine::RectTransform& rect = AddRect(parent, name).SetAnchors({0, 0}).SetSizeDelta(size);
        rect.SetAnchoredPosition(middle);
        return rect.Object().AddComponent<engine::Image>();
    }

    static engine::Vec2 Place(engine::Vec2 pixels) {
        const engine::Vec2 part = pixels / engine::Input::ScreenSize();
        return {part.x, 1 - part.y};
    }
    void Press(engine::Vec2 pixels, int finger = 0) {
        engine::Input::Press(finger, Place(pixels));
        world.Tick();
    }
    void Move(engine::Vec2 pixels, int finger = 0) {
        engine::Input::Move(finger, Place(pixels));
        world.Tick();
    }
    void Release(int finger = 0) {
        engine::Input::Release(finger);
        world.Tick();
    }
    void Tap(engine::Vec2 pixels) {
        Press(pixels);
        Release();
    }

    engine::SceneObject& canvas = Create("canvas");
    engine::Canvas& canvasPart = canvas.AddComponent<engine::Canvas>();
};
