#pragma once
#include <functional>

#include "game/base/singletons.h"

namespace game {

class CharacterAnimations;
class PlayerSkinHost;
class PlayerWeapon;
class WeaponVisual;

// The lid of the rifle's case. It is open while the component is enabled.
class RifleCaseLid final : public Component {
public:
    float openAngle = 105;  // degrees
    float openTime = 0.6f;  // seconds

    void OnCreated() override { SetEnabled(false); }
    void OnEnabled() override { Turn(openAngle); }
    void OnDisabled() override { Turn(0); }

private:
    void Turn(float angle);
};

// Animates the hero: he takes the rifle out of its case, raises it, reloads it and puts it away.
class SniperAnimation final : public SingletonMono<SniperAnimation> {
public:
    struct Data {
        Ref<SceneObject> OpeningCaseTransform;  // where the hero stands to open the case
        Ref<SceneObject> AfterOpeningCaseTransform;
        Ref<RifleCaseLid> CaseAnimator;
        Ref<SceneObject> SniperRifle;  // the rifle in the case
    };

    const PlayerWeapon* sniperRiflePrefab = nullptr;

    void Build(const Data& data) { data_ = data; }
    void OnZoneEnter(std::function<void()> onArmed);  // `onArmed` is called when the hero holds the rifle
    void OnZoneExit();

    void OnStarted() override;

private:
    Routine Enter(std::function<void()> onArmed);
    void StepTo(const SceneObject& place);
    void HoldOwnWeapon(bool held);
    void TakeRifle();
    void Play(const char* state);
    void RaiseRifle();
    void LowerRifle();
    void Recharge(float);
    void Run();
    void OnHeroDeath();

    Ref<CharacterAnimations> characterAnimations_;
    Ref<PlayerSkinHost> skinHost_;
    Ref<WeaponVisual> curWeapon_;  // the rifle in the hero's hands
    RoutineHandle entering_;
    Data data_;
};

}  // namespace game
