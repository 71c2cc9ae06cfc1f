#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class EnemyFSM;

// The sniper rifle: decides when the player looks through the scope, when it fires, and whom it hits.
class SniperShooter final : public SingletonMono<SniperShooter> {
public:
    using Targets = std::vector<Ref<EnemyFSM>>;

    static inline Event<bool> EventShot;            // true for a headshot
    static inline Event<float> EventReloadStarted;  // the seconds that reloading takes
    // The fight is won; raised a while after the last target's death.
    static inline Event<> EventAllTargetsKilled;
    static inline Event<int> EventAmmoChanged;
    static inline Event<> EventSnipingEntered;
    static inline Event<> EventSnipingExited;

    const Template* gunEffectPrefab = nullptr;  // shown where a shot hits something solid

    void Build(Targets targets);  // begins a fight with a full magazine
    static bool IsGameplayActive() { return instance && instance->isGameplayActive_; }
    static bool IsTargeting() { return instance && instance->isTargeting_; }
    static bool AnyAlive(const Targets& targets);
    void SetAmmo(int rounds);
    void Disable();
    void ResetSniper();

    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    // The finger is lifted when the app is paused, which must not fire a shot.
    void OnApplicationPause(bool paused) override { shootTimer_ = 0; }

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
    bool isTargeting_ = false;  // the player looks through the scope
    bool isReleased_ = false;   // the finger was lifted while in the scope
    bool reloading_ = false;
    float shootTimer_ = 0;   // seconds in the scope since the last shot
    float aimingTimer_ = 0;  // seconds since the finger was lifted
    int ammo_ = 0;
    Targets targetsToKill_;
};

}  // namespace game
