#pragma once
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "engine/tweens/tween.h"
#include "game/character/key_on_character.h"
#include "game/core/play/power.h"

namespace engine {
class Material;
class MeshRenderer;
class NavigationObstacle;
class ParticleSystem;
class Rigidbody;
}  // namespace engine

namespace game {

// Throws loose pieces away from the middle between them.
void BurstApart(const std::vector<Ref<Rigidbody>>& parts, float speed);  // metres a second

// A door with a lock that a key blows off.
class DoorScript final : public KeyDoor {
public:
    bool opensInside = false;
    float openTime = 0.5f, openDelay = 0.1f;  // seconds
    float lockExplodeImpulse = 3;             // metres a second
    std::vector<Ref<Rigidbody>> lockParts;
    Ref<SceneObject> movingPart;  // turns about its own origin
    Ref<Collider> movingPartCollider;
    Ref<NavigationObstacle> obstacle;
    Ref<ParticleSystem> openEffect, idleEffect;

    void Open() override;

private:
    void SwingOpen();
};

// Two leaves that slide apart when their power is cut.
class ElectricDoor final : public Component, public IPowered {
public:
    struct Door {
        Ref<SceneObject> moved;
        Ref<NavigationObstacle> obstacle;

    private:
        friend class ElectricDoor;
        float closedX = 0;  // local x of the closed leaf
    };

    Event<> EventDoorOpened;  // each time the power is cut

    float doorsOpenTime = 0.5f, doorsOpenDelay = 0;  // seconds
    float doorsShiftRange = 0.9f;                    // metres that each leaf slides
    Door doorL, doorR;
    std::vector<Ref<MeshRenderer>> tubeRenderers;
    std::shared_ptr<Material> powerOffMat, powerOnMat;

    bool IsOpened() const { return isOpened_; }
    void PowerOff() override;
    void PowerOn() override { Open(false); }
    void Open(bool reversePower);

    void OnCreated() override;

private:
    void Slide(Door& door, float x);

    bool isOpened_ = false;
};

// A door that other things open and close.
class SimpleDoor final : public Component {
public:
    Ref<SceneObject> doorTransform;
    Ref<NavigationObstacle> obstacle;
    Vec3 openOffset{0};                    // local position of the open door
    Vec3 rotation{0};                      // degrees in the world, when it is open
    float openTime = 0.5f, openDelay = 0;  // seconds

    void OpenDoor();
    void CloseDoor();
    void EnableObstacle();
    void DisableObstacle();

private:
    Tween MoveTo(Vec3 position, Vec3 angles);
};

}  // namespace game
