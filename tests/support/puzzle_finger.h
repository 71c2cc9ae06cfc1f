#pragma once
#include <algorithm>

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
        Input::Press(kFinger, OnScreen(overlay, thing));
        world_.Tick(5);
        Input::Release(kFinger);
        world_.Tick(5);
    }
    void Type(const std::string& code) const {
        for (const char digit : code) Touch(*UICodeMiniGame::instance, KeyOf(digit));
    }
    // Each key is down before the last one is up.
    void TypeWithTwoThumbs(const std::string& code) const {
        for (size_t i = 0; i <= code.size(); ++i) {
            const int odd = static_cast<int>(i % 2);
            if (i < code.size())
                Input::Press(kFinger + odd, OnScreen(*UICodeMiniGame::instance, KeyOf(code[i])));
            world_.Tick(5);
            Input::Release(kFinger + 1 - odd);
            world_.Tick(5);
        }
    }
    void Plug(int plug, int socket) const {
        constexpr Vec3 kBeside{20, 10, 0};  // nobody hits the very middle of a socket
        const UIWiresMiniGame& board = *UIWiresMiniGame::instance;
        Drag(OnScreen(board, board.plugs[static_cast<size_t>(plug)].Position()),
             OnScreen(board, board.sockets[static_cast<size_t>(socket)].Centre() + kBeside));
    }
    // Turns the dial on and on: the divisions to be found come by in any order, each within four drags.
    void TurnTheDial(int drags = 12) const {
        const UISafeMiniGame& dial = *UISafeMiniGame::instance;
        for (int drag = 0; drag < drags && dial.IsOpen(); ++drag) Drag({0.2f, 0.5f}, {0.85f, 0.5f});
    }

private:
    static constexpr int kFinger = 1;  // fingers on a touch screen count from 1; 0 is the mouse

    static const Collider& KeyOf(char digit) {
        const auto& keys = UICodeMiniGame::instance->buttons;
        return *std::ranges::find(keys, std::string(1, digit), &UICodeMiniGame::Button::digit)->collider;
    }
    static Vec2 OnScreen(const MiniGameOverlay& overlay, const Collider& thing) {
        return OnScreen(overlay, thing.WorldBounds().Center());
    }
    static Vec2 OnScreen(const MiniGameOverlay& overlay, Vec3 place) {
        const Vec3 pixel = overlay.camera->WorldToScreenPoint(place);
        const Vec2 spot{pixel.x / Input::ScreenSize().x, 1 - pixel.y / Input::ScreenSize().y};
        EXPECT_TRUE(spot.x > 0.01f && spot.x < 0.99f && spot.y > 0.01f && spot.y < 0.99f)
            << "out of view: " << spot.x << " " << spot.y;
        return spot;
    }
    // Drags as quickly as a hand does, which lets go while it still moves. Meanwhile the ball of the hand
    // touches the screen.
    void Drag(Vec2 from, Vec2 to) const {
        constexpr int kMoves = 5;
        Input::Press(kFinger, from);
        for (int i = 1; i <= kMoves; ++i) {
            world_.Tick(2);  // about one drawn frame
            Input::Move(kFinger, from + (to - from) * (static_cast<float>(i) / kMoves));
            if (i == 2) Input::Press(kFinger + 1, {0.9f, 0.95f});
            if (i == 4) Input::Release(kFinger + 1);
        }
        Input::Release(kFinger);
        world_.Tick(2);
    }

    World& world_;
};

}  // namespace game
