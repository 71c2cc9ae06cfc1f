#pragma once
#include <memory>

#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Material;
}

namespace game {

class CharacterSkinHost;
class FieldOfView;
class ITarget;
class Targeting;

struct ConeAttackModData : AttackModData {};

// Base of attacks that can show the enemy's cone of sight.
class ConeAttackModFSM : public AttackModFSM {
public:
    bool showCone = true;                   // while the enemy is calm
    bool ShowConeAgroed = true;             // while the enemy attacks
    std::shared_ptr<Material> calm, aggro;  // how the cone looks
    Ref<FieldOfView> cone;                  // null: no cone is shown

    void Enable() override { ResetFieldOfView(); }
    void Disable() override;
    void ResetFieldOfView() override;
    void ActivateVisual(bool active) override;
    void ShowCone(bool show) override;

    void OnCreated() override;
    void OnStarted() override;

protected:
    void SetConeVisible(bool visible);
    void SetConeMaterial(const std::shared_ptr<Material>& material);
    void ShowCalm();
    // The enemy's weapon follows the target, after the animation has moved his arms.
    void StartAiming(const ITarget& target);
    void StopAiming();
    // Animations and routines go on during a stun, and must ask before they strike.
    bool OwnerStunned() const;

    Ref<Targeting> targeting_;
    Ref<CharacterSkinHost> skinHost_;

private:
    Routine InitCone();

    bool isDisabled_ = false;  // set by ActivateVisual(false)
    RoutineHandle calming_;
};

}  // namespace game
