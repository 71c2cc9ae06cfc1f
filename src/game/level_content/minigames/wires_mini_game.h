#pragma once
#include <memory>
#include <vector>

#include "game/level_content/minigames/mini_game.h"
#include "game/level_content/minigames/mini_game_overlay.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

class Wire;

// Sockets that show colours, and plugs on cables to be dragged into them.
class UIWiresMiniGame final : public MiniGameOverlay {
public:
    enum class PlugColors { Pink = 0, Green = 1, Yellow = 2, None = 3 };
    static constexpr const char* MINIGAME_WIRES_FIRST_LAUNCH = "mg_wires_first";

    struct Plug {
        PlugColors color = PlugColors::None;
        Ref<Collider> collider;  // its object is the plug
        Ref<SceneObject> nest;   // where the plug rests
        Ref<Wire> wire;

        Vec3 Position() const;
        void SetPosition(Vec3 position) const;
        void ReturnToNest() const;
    };
    struct Socket {
        Ref<Collider> collider;
        Ref<MeshRenderer> renderer;

        Vec3 Centre() const;
        bool HasConnectionWith(const Plug& plug) const;
        bool HasAnyConnection(const std::vector<Plug>& plugs) const;
        bool IsOverlapping(const Plug& plug) const;
    };
    struct SocketLook {
        std::shared_ptr<Material> material;
        std::shared_ptr<Mesh> mesh;
    };

    static inline Ref<UIWiresMiniGame> instance;
    Event<const Plug&, int> EventPlugConnected;  // the plug, and the index of its socket
    Event<const Plug&> EventPlugReturned;

    Ref<SceneObject> winIcon;
    std::vector<Socket> sockets;
    SocketLook pink, green, yellow;
    std::vector<Plug> plugs;  // the pink one first
    float minDragLimitX = -450, maxDragLimitX = 450, minDragLimitY = -600, maxDragLimitY = 600;
    Ref<SceneObject> tutorialHand;
    float handXOffset = 15, handYOffset = -40;

    void Appear(const std::vector<PlugColors>& colorSequence);
    void SetSocketsVisual(const std::vector<PlugColors>& colorSequence);
    // Whether every socket holds a plug of its colour.
    bool AllHold(const std::vector<PlugColors>& colorSequence) const;
    const Socket* GetMatchedSocket(Color color) const;  // the first socket that shows the colour, or null
    void AnimateWin();
    void Quit() override;

    void OnEnabled() override { instance = this; }

protected:
    void Play() override;

private:
    const SocketLook& LookOf(PlugColors color) const;
    void ResetPlugs();
    void FindCurrentDraggingPlug();
    void DragCurrentPlug(Vec2 place);
    void ManageConnections();
    int FindNearestFreeSocket() const;  // -1 for none
    Routine Teach();
    Routine MoveHand(Vec3 plug, Vec3 socket);
    Routine Win();

    int currentPlug_ = -1;  // index of the plug that is held; -1: none
    int finger_ = 0;        // id of the finger that holds the plug
    RoutineHandle handRoutine_;
};

class WiresMiniGame final : public MiniGame {
public:
    using PlugColors = UIWiresMiniGame::PlugColors;
    std::vector<PlugColors> winColorSequence;  // what each socket shows and needs, three at most

    void Appear() override;

protected:
    void StopHearing() override;

private:
    void OnPlugConnectedEvent(const UIWiresMiniGame::Plug& plug, int socketIndex);

    Ref<UIWiresMiniGame> ui_;
};

}  // namespace game
