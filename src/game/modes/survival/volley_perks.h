#pragma once
#include <vector>

#include "game/modes/survival/perk.h"
#include "game/modes/survival/perks_config.h"

namespace game {
class IHittable;
class PlayerProjectile;
class PlayerProjectileBoomerang;
}  // namespace game

namespace game::survival {

// A perk that acts again and again, each time after its cooldown.
class CoolingPerk : public IPerk {
public:
    explicit CoolingPerk(float coolDown) : coolDown_(coolDown), timer_(coolDown) {}

    void Update(float deltaTime) override;
    void SetPauseState(PerkPauseState state) override { isPaused_ = state != PerkPauseState::Disabled; }

protected:
    virtual void Act() = 0;
    bool isPaused_ = false;

private:
    float coolDown_;
    float timer_;  // seconds
};

// Sends one projectile in each direction of the volley.
template <typename Config>
class VolleyPerk : public CoolingPerk {
public:
    VolleyPerk(SceneObject& hero, const Config& config)
        : CoolingPerk(config.CoolDownInSeconds), hero_(&hero), config_(config) {}

protected:
    void Act() override {
        for (size_t i = 0; i < config_.ProjectileAngles.size(); ++i)
            Launch(ProjectileDirectionCalculator::Calculate(config_.LaunchMode, *hero_,
                                                            static_cast<float>(config_.ProjectileAngles[i])),
                   static_cast<int>(i));
    }
    virtual void Launch(Vec3 direction, int index) = 0;

    Ref<SceneObject> hero_;
    Config config_;
};

class RpgPerk final : public VolleyPerk<RpgConfig> {
public:
    using VolleyPerk::VolleyPerk;
    const char* AnalyticsName() const override { return "rpg"; }

protected:
    void Launch(Vec3 direction, int index) override;
};

class GrenadePerk final : public VolleyPerk<GrenadeConfig> {
public:
    using VolleyPerk::VolleyPerk;
    const char* AnalyticsName() const override { return "grenade"; }

protected:
    void Launch(Vec3 direction, int index) override;
};

class ShurikenPerk final : public VolleyPerk<ShurikenConfig> {
public:
    using VolleyPerk::VolleyPerk;
    const char* AnalyticsName() const override { return "shuriken"; }

protected:
    void Launch(Vec3 direction, int index) override;
};

// Throws blades that come back. Those in the air disappear when the perks are paused completely.
class SwirlfinPerk final : public VolleyPerk<SwirlfinConfig>, public Tracked {
public:
    using VolleyPerk::VolleyPerk;
    const char* AnalyticsName() const override { return "swirlfin"; }
    void SetPauseState(PerkPauseState state) override;
    void Destroy() override;

protected:
    void Launch(Vec3 direction, int index) override;

private:
    struct Flight {
        Ref<PlayerProjectileBoomerang> blade;
        Ref<SceneObject> fakeTarget;  // what the blade flies to, until its first hit
    };
    void OnHit(PlayerProjectile* blade, IHittable*);
    void OnReturned(PlayerProjectileBoomerang* blade);
    Flight* Find(const PlayerProjectile* blade);

    std::vector<Flight> launched_;
};

class MinePerk final : public CoolingPerk {
public:
    MinePerk(SceneObject& hero, const MineConfig& config)
        : CoolingPerk(config.CoolDownInSeconds), hero_(&hero), config_(config) {}
    const char* AnalyticsName() const override { return "mine"; }
    // The hero goes on laying mines between the waves.
    void SetPauseState(PerkPauseState state) override {
        isPaused_ = state == PerkPauseState::PausedCompletely;
    }

protected:
    void Act() override;

private:
    Ref<SceneObject> hero_;
    MineConfig config_;
};

}  // namespace game::survival
