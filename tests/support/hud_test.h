#pragma once
#include "engine/render/camera.h"
#include "game/base/timer_service.h"
#include "support/canvas_test.h"
#include "templates/ui/hud/hud.h"
#include "templates/ui/icons/game_icons.h"

// The HUD over an empty level. A camera looks down on it from 20 metres above its middle.
class HudTest : public CanvasTest {
protected:
    HudTest() {
        game::RegisterGameIcons();
        Create("services").AddComponent<game::SingletonTimer>();
        engine::SceneObject& eye = Create("eye");
        eye.SetPose({{0, 20, 0}, engine::FromEuler({90, 0, 0})});
        eye.AddComponent<engine::Camera>();
        game::BuildHud(world.ActiveScene());
        world.Tick();
    }
};
