#pragma once
#include <memory>
#include <vector>

#include "engine/core/interface_ref.h"
#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/core/play/power.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
class Material;
class MeshRenderer;
struct RayHit;
struct Template;
}  // namespace engine

namespace game {

// One beam. It goes along its object's forward until something stops it.
class LaserElement final : public Component {
public:
    static constexpr float kHidden = 0.01f;  // metres that a switched off beam is long

    float laserMaxLen = 10;             // metres
    float referenceLaserLength = 3.5f;  // metres, length of the beam's model at scale 1
    Ref<SceneObject> laserTransform;    // the beam's model, stretched along its forward axis
    Ref<SceneObject> glow;              // tilted with the camera; may be null
    LayerMask collisionMask = masks::kUnlessIgnored;
    LayerMask noCharacterCollision = masks::kUnlessIgnored;  // used while the hero's Character is disabled

    void SetLaserLength(float length);
    float Length() const { return length_; }
    // Measures the beam's length anew. Returns what stops the beam, or null.
    Collider* GetCollisionAndUpdateLength();

private:
    bool Raycast(Vec3 origin, LayerMask mask, RayHit& hit) const;

    float length_ = kHidden;
};

// Beams that hurt the hero and call the alarm. They grow and shrink when their power changes, and hurt only
// when they are whole.
class LasersTrap final : public Component, public IPowered, public IJammerable {
public:
    static constexpr float kActivateTime = 0.17f;  // seconds in which the beams grow or shrink

    float damagePeriod = 0.5f;  // seconds between two hits on the same target
    float damageAmount = 2;     // multiplied by Gameplay::enemyDamage
    float hitImpulse = 2;       // of the push, metres a second along the beam
    // Roles of the enemies that the beams hurt; they always hurt the hero.
    UnitRole targetsMask = UnitRole::None;
    std::vector<Ref<MeshRenderer>> deactivatedWires;
    std::shared_ptr<Material> activatedMat, deactivatedMat;
    const Template* electrocuteEffect = nullptr;
    AudioPlace electrocuteSound = AudioPlace::MP5_Electrify;

    void PowerOn() override { Switch(powered_, true); }
    void PowerOff() override { Switch(powered_, false); }
    void JamOn() override { Switch(jammed_, false); }
    void JamOff() override { Switch(jammed_, true); }
    JammerableType GetJammerableType() const override { return JammerableType::Laser; }
    bool IsActive() const { return powered_ && !jammed_; }

    void OnStarted() override;
    void OnFrame() override;

private:
    void Switch(bool& flag, bool value);
    void UpdateActivation();
    void TimersUpdate(float delta);
    void UpdateLasers();
    void ProcessLaserElementCollision(const LaserElement& element, Collider& collider);
    void UnitCollision(ITarget& target, Vec3 impulse);

    std::vector<Ref<LaserElement>> lasers_;
    InterfaceRef<ITarget> lastTarget_;
    float damagedTimer_ = 0, alertedTimer_ = 0;
    bool powered_ = true, jammed_ = false, prevActive_ = true;
    float activatedPercentage_ = 0;
};

}  // namespace game
