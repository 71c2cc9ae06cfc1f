#pragma once
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "game/level_content/minigames/safe_mini_game.h"
#include "game/level_content/minigames/wires_mini_game.h"
#include "support/world_test.h"

namespace game {

// Solves the puzzles of terminals and safes by touching the picture.
class PuzzleFinger {
public:
    explicit PuzzleFinger(World& world) : world_(world) {}

    void Touch(const MiniGameOverlay& overlay, const Collider& thing) const {
        Input::Press(0, OnScreen(overlay, thing.WorldBounds().Center()));
        world_.Tick(5);
        Input::Release(0);
        world_.Tick(5);
    }
    void Type(const std::string& code) const {
        const UICodeMiniGame& keypad = *UICodeMiniGame::instance;
        for (const char digit : code)
            for (const UICodeMiniGame::Button& button : keypad.buttons)
                if (button.digit[0] == digit) Touch(keypad, *button.collider);
    }
    void Plug(int plug, int socket) const {
        const UIWiresMiniGame& board = *UIWiresMiniGame::instance;
        Drag(OnScreen(board, board.plugs[static_cast<size_t>(plug)].Position()),
             OnScreen(board, board.sockets[static_cast<size_t>(socket)].Centre()));
    }
    // Round and round: the divisions come by in any order.
    void TurnTheDial() const {
        const UISafeMiniGame& dial = *UISafeMiniGame::instance;
        for (int drag = 0; drag < 40 && dial.IsOpen(); ++drag) Drag({0.2f, 0.5f}, {0.85f, 0.5f}, 60);
    }

private:
    static Vec2 OnScreen(const MiniGameOverlay& overlay, Vec3 place) {
        const Vec3 pixel = overlay.camera->WorldToScreenPoint(place);
        const Vec2 spot{pixel.x / Input::ScreenSize().x, 1 - pixel.y / Input::ScreenSize().y};
        EXPECT_TRUE(spot.x > 0.01f && spot.x < 0.99f && spot.y > 0.01f && spot.y < 0.99f)
            << "out of view: " << spot.x << " " << spot.y;
        return spot;
    }
    void Drag(Vec2 from, Vec2 to, int ticks = 20) const {
        Input::Press(0, from);
        world_.Tick();
        for (int i = 1; i <= ticks; ++i) {
            Input::Move(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(ticks)));
            world_.Tick();
        }
        world_.Tick();
        Input::Release(0);
        world_.Tick();
    }

    World& world_;
};

}  // namespace game
