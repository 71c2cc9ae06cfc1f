#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class EnemyFSM;

// The rifle: when the player looks through its scope, when it fires, and whom it hits.
class SniperShooter final : public SingletonMono<SniperShooter> {
public:
    using Targets = std::vector<Ref<EnemyFSM>>;

    static inline Event<bool> EventShot;            // whether it hit a head
    static inline Event<float> EventReloadStarted;  // with the seconds that it takes
    static inline Event<> EventAllTargetsKilled;    // the fight is won; whoever shows it says so
    static inline Event<int> EventAmmoChanged;
    static inline Event<> EventSnipingEntered;
    static inline Event<> EventSnipingExited;

    const Template* gunEffectPrefab = nullptr;  // where a shot meets something hard

    void Build(Targets targets);  // with a full magazine
    static bool IsGameplayActive() { return instance && instance->isGameplayActive_; }
    static bool IsTargeting() { return instance && instance->isTargeting_; }
    static bool AnyAlive(const Targets& targets);
    void SetAmmo(int rounds);
    void Disable();
    void ResetSniper();

    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnApplicationPause(bool paused) override { shootTimer_ = 0; }  // he lets go, but not to shoot

private:
    void OnPressed() { isReleased_ = false; }
    void OnReleased();
    void EnterScope();
    void LeaveScope();
    void SetGameplayActive(bool active);
    void Shoot();
    void HitThings(Vec3 from, Vec3 way, float reach);
    bool HitTarget(Vec3 from, Vec3 way, float reach);
    void PlayImpact(Vec3 point, Vec3 normal);
    void Reload();

    bool isGameplayActive_ = false;
    bool isTargeting_ = false;  // looks through the scope
    bool isReleased_ = false;   // has lifted his finger since
    bool reloading_ = false;
    float shootTimer_ = 0;   // seconds in the scope since the last shot
    float aimingTimer_ = 0;  // seconds since the finger was lifted
    int ammo_ = 0;
    Targets targetsToKill_;
};

}  // namespace game
