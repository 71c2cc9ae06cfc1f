#include "engine/physics/collider.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/level_content/minigames/wire.h"
#include "game/level_content/minigames/wires_mini_game.h"
#include "templates/core/models.h"
#include "templates/level_content/minigames/overlay_parts.h"

// The wires puzzle: three sockets above, three plugs on cables below. Each colour has its own shape.
namespace game {
namespace {
using namespace overlay;
using PlugColors = UIWiresMiniGame::PlugColors;
constexpr float kColumn = 270, kSocketHeight = 260, kNestHeight = -300, kPlugSize = 150;
// Depth of both ends of a plugged cable; nearer to the board, the cable would swing into it.
constexpr float kCableDepth = -70;

Color ColorOf(PlugColors color) {
    constexpr Color kColors[] = {Color::Hex(0xff5cb8), Color::Hex(0x2fd07a), Color::Hex(0xffc21f)};
    return kColors[static_cast<int>(color)];
}

// The shape for a colour: round, square or triangular. It faces the player.
Mesh ShapeOf(PlugColors color, float size, float depth) {
    const int sides[] = {28, 4, 3};
    const float turns[] = {0, 45, 0}, scales[] = {1, 1.2f, 1.2f};
    const auto kind = static_cast<size_t>(color);
    return shapes::Cylinder(size / 2 * scales[kind], depth, sides[kind], 6)
        .Rotate({0, turns[kind], 0})
        .Rotate({-90, 0, 0});
}

UIWiresMiniGame::SocketLook LookOfSocket(PlugColors color) {
    return {std::make_shared<Material>("surface", ColorOf(color)), ShapeOf(color, kPlugSize, 30).Share()};
}

UIWiresMiniGame::Socket AddSocket(SceneObject& all, float x) {
    AddSlab(all, "mount", kEdge, {210, 210, 30}, {x, kSocketHeight, -25});
    SceneObject& socket = all.AddChild("socket");
    socket.SetLocalPosition({x, kSocketHeight, kCableDepth});
    MeshRenderer& look = socket.AddComponent<MeshRenderer>();
    return {&AddTouchBox(socket, {200, 200, 60}), &look};
}

UIWiresMiniGame::Plug AddPlug(SceneObject& all, PlugColors color, float x) {
    const Color own = ColorOf(color);
    SceneObject& nest = all.AddChild("nest");
    nest.SetLocalPosition({x, kNestHeight, -100});
    AddSlab(all, "holder", kEdge, {210, 210, 30}, {x, kNestHeight, -25});
    SceneObject& plug = all.AddChild("plug");
    plug.SetLocalPosition(nest.LocalPosition());
    AddShape(plug, "head", ShapeOf(color, kPlugSize * 0.9f, 60).Paint(own).Share(), SurfacePaint(), kZero);
    AddShape(plug, "grip", ShapeOf(color, kPlugSize * 0.5f, 40).Paint(kFace).Share(), SurfacePaint(),
             {0, 0, -40});

    SceneObject& cable = all.AddChild("cable");
    cable.SetLocalPosition({x, kNestHeight, kCableDepth});
    // The cable comes out of this.
    AddSlab(all, "inlet", kPanel, {50, 50, 20}, {x, kNestHeight, kCableDepth - 10});
    LineRenderer& line = cable.AddComponent<LineRenderer>([=](LineRenderer& look) { look.color = own; });
    Wire& wire = cable.AddComponent<Wire>([&](Wire& wire) {
        wire.endPoint = &plug;
        wire.cableLength = 150;  // the cable stretches when it has to reach further
        wire.totalSegments = 12;
        wire.solverIterations = 12;
        wire.gravityScale = 250;
        wire.cableWidth = 34;
        wire.line = &line;
    });
    return {color, &AddTouchBox(plug, {230, 230, 80}), &nest, &wire};
}

void BuildWires(SceneObject& object) {
    const Frame frame = AddFrame(object, 2, {400, 640});
    SceneObject& all = *frame.allVisual;
    AddSlab(all, "edge", kEdge, {940, 1290, 60}, {0, 0, 30}, 30);
    AddSlab(all, "panel", kPanel, {900, 1250, 60}, kZero, 30);
    SceneObject& tutorial = all.AddChild("tutorial");
    SceneObject& hand = AddIcon(tutorial, "hand", 200, {0, 0, -300}).Object();
    object.AddComponent<UIWiresMiniGame>([&](UIWiresMiniGame& board) {
        frame.GiveTo(board);
        board.pink = LookOfSocket(PlugColors::Pink);
        board.green = LookOfSocket(PlugColors::Green);
        board.yellow = LookOfSocket(PlugColors::Yellow);
        for (int i = 0; i < 3; ++i) {
            const float x = kColumn * static_cast<float>(i - 1);
            board.sockets.push_back(AddSocket(all, x));
            board.plugs.push_back(AddPlug(all, static_cast<PlugColors>(i), x));
        }
        board.winIcon = &AddIcon(all, "check", 420, {0, 0, -350}, Color::Hex(0x5dff9c)).Object();
        board.minDragLimitX = -400;
        board.maxDragLimitX = 400;
        board.minDragLimitY = -520;
        board.maxDragLimitY = 520;
        board.tutorial = &tutorial;
        board.tutorialHand = &hand;
    });
}
}  // namespace

void NeedWires(SceneObject& holder) {
    if (holder.Scene()->FindAll<UIWiresMiniGame>(true).empty()) BuildWires(holder.AddChild("wires"));
}

}  // namespace game
