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

// An attack of somebody whose cone of sight can be seen.
class ConeAttackModFSM : public AttackModFSM {
public:
    bool showCone = true;                   // while he is calm
    bool ShowConeAgroed = true;             // while he attacks
    std::shared_ptr<Material> calm, aggro;  // how the cone looks
    Ref<FieldOfView> cone;                  // none: nobody sees where he looks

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
    // His weapon follows the target, after his arms' animation.
    void StartAiming(const ITarget& target);
    void StopAiming();

    Ref<Targeting> targeting_;
    Ref<CharacterSkinHost> skinHost_;

private:
    Routine InitCone();

    bool isDisabled_ = false;  // the visual is switched off from outside
    RoutineHandle calming_;
};

}  // namespace game
