#pragma once
#include <vector>

#include "game/base/singletons.h"
#include "game/widgets/world/marker_factory.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace game {

class AudioEmitter;
class Damageable;
class IHittable;
class TeslaBoss;
class TeslaGenerator;
class UIBossHpBarTesla;

// The boss fight at the top of the tower. Whenever the boss has lost a certain part of his health, he retires
// behind a shield, until the hero has found and destroyed the generator that feeds it.
class TeslaController final : public SingletonMono<TeslaController> {
public:
    struct TeslaState {
        float ActivationHealth = 0;  // fraction of the boss's full health
        Ref<game::TeslaGenerator> TeslaGenerator;
    };

    std::vector<TeslaState> states;
    Ref<ParticleSystem> shieldFx;  // around the boss
    Ref<SceneObject> shieldPosition;
    Ref<SceneObject> protection;    // a wall around the boss while the shield stands
    Ref<SceneObject> dome;          // the shield as the player sees it
    float protectionRadius = 1.5f;  // metres; a hero within this radius would be locked in with the boss

    static TeslaGenerator* ActiveGenerator();  // null while the boss can be hurt

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void FindBoss();
    void OnIntroEnded();
    void CheckHealth(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void RaiseShield();
    void DropShield();
    void StopHum();
    void OnBossDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void SetVulnerable(bool vulnerable);
    void ShowShield(bool shown);
    Routine Protect();
    void Mark(SceneObject& target, UIMarkerIcon icon);
    void RemoveMarker();

    TeslaState curState_;
    Ref<TeslaBoss> tesla_;
    Ref<Damageable> teslaDamageable_;
    Ref<UIBossHpBarTesla> hpBar_;
    Ref<AudioEmitter> audioEmitter_;
    RoutineHandle protecting_;
    Ref<UIMarker> marker_;
};

}  // namespace game
