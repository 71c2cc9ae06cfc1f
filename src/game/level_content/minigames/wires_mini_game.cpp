#include "game/level_content/minigames/wires_mini_game.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/store/key_value_store.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/level_content/minigames/wire.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kSamePlace = 9.99999944e-11f;  // squared distance

bool IsSame(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) < kSamePlace; }
}  // namespace

// --- plugs and sockets

Vec3 UIWiresMiniGame::Plug::Position() const { return collider->Object().Position(); }
void UIWiresMiniGame::Plug::SetPosition(Vec3 position) const { collider->Object().SetPosition(position); }
void UIWiresMiniGame::Plug::ReturnToNest() const {
    wire->SetVisibility(false);
    SetPosition(nest->Position());
}

Vec3 UIWiresMiniGame::Socket::Centre() const { return collider->WorldBounds().Center(); }
bool UIWiresMiniGame::Socket::HasConnectionWith(const Plug& plug) const {
    return IsSame(plug.Position(), Centre());
}
bool UIWiresMiniGame::Socket::HasAnyConnection(const std::vector<Plug>& plugs) const {
    return std::any_of(plugs.begin(), plugs.end(), [&](const Plug& plug) { return HasConnectionWith(plug); });
}
bool UIWiresMiniGame::Socket::IsOverlapping(const Plug& plug) const {
    const Bounds box = collider->WorldBounds();
    const std::vector<Collider*> inside = Physics::Current().OverlapBox(box.Center(), box.Size() / 2.0f);
    return std::find(inside.begin(), inside.end(), plug.collider.Get()) != inside.end();
}

// --- the board

void UIWiresMiniGame::Appear(const std::vector<PlugColors>& colorSequence) {
    Open();
    ResetPlugs();
    winIcon->SetActive(false);
    SetSocketsVisual(colorSequence);
    StartRoutine(RiseAndTeach(MINIGAME_WIRES_FIRST_LAUNCH, Teach()));
}

void UIWiresMiniGame::ResetPlugs() {
    currentPlug_ = -1;
    for (const Plug& plug : plugs) plug.ReturnToNest();
}

void UIWiresMiniGame::SetSocketsVisual(const std::vector<PlugColors>& colorSequence) {
    for (size_t i = 0; i < colorSequence.size(); ++i) {
        const SocketLook& look = LookOf(colorSequence[i]);
        sockets.at(i).renderer->Set(look.mesh, look.material);
    }
}

const UIWiresMiniGame::SocketLook& UIWiresMiniGame::LookOf(PlugColors color) const {
    switch (color) {
        case PlugColors::Pink:
            return pink;
        case PlugColors::Green:
            return green;
        case PlugColors::Yellow:
            return yellow;
        case PlugColors::None:
            throw Error("Color cannot be None!");
    }
    throw OutOfRangeError("color");
}

bool UIWiresMiniGame::AllHold(const std::vector<PlugColors>& colorSequence) const {
    for (size_t i = 0; i < colorSequence.size(); ++i)
        if (std::none_of(plugs.begin(), plugs.end(), [&](const Plug& plug) {
                return plug.color == colorSequence[i] && sockets[i].HasConnectionWith(plug);
            }))
            return false;
    return true;
}

const UIWiresMiniGame::Socket* UIWiresMiniGame::GetMatchedSocket(Color color) const {
    for (const Socket& socket : sockets) {
        const std::shared_ptr<Material> material = socket.renderer->SharedMaterial();
        if (material && material->GetColor() == color) return &socket;
    }
    return nullptr;
}

void UIWiresMiniGame::Play() {
    if (currentPlug_ < 0) {
        if (Input::MouseDown()) FindCurrentDraggingPlug();
        return;
    }
    const auto finger = std::ranges::find(Input::Touches(), finger_, &Touch::finger);
    const bool lost = finger == Input::Touches().end();
    // A quick finger still moves in the tick in which it lets go.
    if (!lost) DragCurrentPlug(finger->position);
    if (lost || finger->phase >= TouchPhase::Ended) ManageConnections();
}

void UIWiresMiniGame::FindCurrentDraggingPlug() {
    const Ref<Collider> pressed = UnderFinger();
    for (size_t i = 0; pressed && i < plugs.size(); ++i) {
        if (plugs[i].collider != pressed) continue;
        currentPlug_ = static_cast<int>(i);
        finger_ = Input::Touches().back().finger;
        PlayUiSound(AudioPlace::Wire_Pick);
        return;
    }
}

void UIWiresMiniGame::DragCurrentPlug(Vec2 place) {
    const Plug& plug = plugs[static_cast<size_t>(currentPlug_)];
    plug.wire->SetVisibility(true);
    const Vec3 finger = FingerAt(place, plug.Position()), middle = Object().Position();
    plug.SetPosition({std::clamp(finger.x, middle.x + minDragLimitX, middle.x + maxDragLimitX),
                      std::clamp(finger.y, middle.y + minDragLimitY, middle.y + maxDragLimitY), finger.z});
}

int UIWiresMiniGame::FindNearestFreeSocket() const {
    const Plug& plug = plugs[static_cast<size_t>(currentPlug_)];
    for (size_t i = 0; i < sockets.size(); ++i)
        if (!sockets[i].HasAnyConnection(plugs) && sockets[i].IsOverlapping(plug)) return static_cast<int>(i);
    return -1;
}

void UIWiresMiniGame::ManageConnections() {
    const int socket = FindNearestFreeSocket();
    const Plug& plug = plugs[static_cast<size_t>(std::exchange(currentPlug_, -1))];
    if (socket >= 0) {
        plug.SetPosition(sockets[static_cast<size_t>(socket)].Centre());
        EventPlugConnected(plug, socket);
        SingletonHaptic::ForceHaptic(HapticType::Selection);
        PlayUiSound(AudioPlace::UI_Button_Click);
    } else {
        plug.ReturnToNest();
        EventPlugReturned(plug);
        PlayUiSound(AudioPlace::Button_Click);
    }
}

void UIWiresMiniGame::AnimateWin() {
    BeginWin();
    handRoutine_.Stop();
    StartRoutine(Win());
}

Routine UIWiresMiniGame::Win() {
    PlayUiSound(AudioPlace::Unlock_Door);
    winIcon->SetActive(true);
    if (winEffect) winEffect->Play();
    co_await Seconds(0.25f);
    for (const Plug& plug : plugs) plug.wire->SetVisibility(false);
    co_await SinkOut(0.35f);
}

void UIWiresMiniGame::Quit() {
    MiniGameOverlay::Quit();
    if (!IsOpen()) ResetPlugs();
}

// --- the hint for players who have never seen this puzzle

Routine UIWiresMiniGame::Teach() {
    const Socket* socket = GetMatchedSocket(pink.material->GetColor());
    if (!socket) co_return;
    const Vec3 plug = plugs.front().Position(), goal = socket->Centre();
    KeyValueStore::Shared().Set(MINIGAME_WIRES_FIRST_LAUNCH, 1);
    const auto show = [&](bool shown) {
        handRoutine_.Stop();
        tutorial->SetActive(shown);
        if (shown) handRoutine_ = StartRoutine(MoveHand(plug, goal));
    };
    show(true);
    co_await Seconds(0.6f);
    co_await Until([] { return Input::MouseHeld(); });
    show(false);
    co_await TeachAgain([&] { return socket->HasConnectionWith(plugs.front()); }, show);
}

Routine UIWiresMiniGame::MoveHand(Vec3 plug, Vec3 socket) {
    const Vec3 start = plug + Vec3(handXOffset, handYOffset, 0);
    const Vec3 end = socket + Vec3(-handXOffset, handYOffset, 0);
    SceneObject& hand = *tutorialHand;
    const auto at = [&](Vec3 place) { return Vec3(place.x, place.y, hand.Position().z); };
    while (IsOpen()) {
        tween::Kill(&hand);
        hand.SetPosition(at(start));
        hand.SetLocalScale(1);
        co_await Seconds(0.1f);
        tween::Scale(hand, 0.7f, 0.3f);
        co_await Seconds(0.4f);
        tween::Move(hand, at(end), 1);
        co_await Seconds(1);
        tween::Scale(hand, 1, 0.3f);
        co_await Seconds(0.5f);
    }
}

// --- the puzzle

void WiresMiniGame::Appear() {
    ui_ = UIWiresMiniGame::instance;
    ui_->Appear(winColorSequence);
    ui_->EventPlugConnected.AddOnce<&WiresMiniGame::OnPlugConnectedEvent>(this);
    ListenToEndOf(*ui_);
}

void WiresMiniGame::StopHearing() {
    ui_->EventPlugConnected.Remove<&WiresMiniGame::OnPlugConnectedEvent>(this);
}

void WiresMiniGame::OnPlugConnectedEvent(const UIWiresMiniGame::Plug&, int) {
    if (ui_->AllHold(winColorSequence)) ui_->AnimateWin();
}

}  // namespace game
