#pragma once
#include <array>
#include <vector>

#include "game/modes/survival/projectile_direction.h"
#include "game/weapons/player_projectiles/hero_explosion.h"

// The numbers of the survival mode's perks, one record for each level of a perk, from
// content/modes/zombies/perks.json. The prefabs aren't in that file: the templates set them.
namespace game::survival {

inline constexpr int kPerkLevels = 3;

// The numbers that all shooting and throwing perks share. Each angle launches one projectile.
struct VolleyConfig {
    const Template* ProjectilePrefab = nullptr;
    float Damage = 1;
    float CoolDownInSeconds = 3;
    game::survival::LaunchMode LaunchMode = LaunchMode::NearestTarget;
    std::vector<int> ProjectileAngles{0};  // degrees to the right of LaunchMode's direction

    template <typename Visit>
    void Fields(Visit&& field) {
        field("damage", Damage);
        field("cooldown", CoolDownInSeconds);
        field("launch", LaunchMode);
        field("angles", ProjectileAngles);
    }
};

struct RpgConfig : VolleyConfig {
    HeroExplosion Explosion;

    template <typename Visit>
    void Fields(Visit&& field) {
        VolleyConfig::Fields(field);
        field("radius", Explosion.explosionRadius);
        field("blast", Explosion.damage);
    }
};

struct GrenadeConfig : RpgConfig {
    float ThrowRange = 1;  // metres; with LaunchMode::NearestTarget a factor on the enemy's distance

    template <typename Visit>
    void Fields(Visit&& field) {
        RpgConfig::Fields(field);
        field("range", ThrowRange);
    }
};

struct SwirlfinConfig : VolleyConfig {
    float ThrowRange = 1;  // as in GrenadeConfig

    template <typename Visit>
    void Fields(Visit&& field) {
        VolleyConfig::Fields(field);
        field("range", ThrowRange);
    }
};

struct ShurikenConfig : VolleyConfig {
    int WallBounceN = 0;

    template <typename Visit>
    void Fields(Visit&& field) {
        VolleyConfig::Fields(field);
        field("wallBounces", WallBounceN);
    }
};

struct SawConfig {
    const Template* ProjectilePrefab = nullptr;  // with a SawProjectile
    float Damage = 1;
    std::vector<int> ProjectileAngles{0};  // degrees; one saw at each angle
    float SpinRadius = 2;                  // metres
    float AngleSpeed = 180;                // degrees a second
    float HitImpulse = 6;                  // push on whoever is hit, in metres a second

    template <typename Visit>
    void Fields(Visit&& field) {
        field("damage", Damage);
        field("angles", ProjectileAngles);
        field("radius", SpinRadius);
        field("turn", AngleSpeed);
        field("push", HitImpulse);
    }
};

struct MineConfig {
    const Template* Prefab = nullptr;  // with a Mine
    HeroExplosion Explosion;
    float CoolDownInSeconds = 4;
    std::vector<float> Offsets{-0.6f};  // metres before the hero; negative ones lie behind him

    template <typename Visit>
    void Fields(Visit&& field) {
        field("cooldown", CoolDownInSeconds);
        field("offsets", Offsets);
        field("radius", Explosion.explosionRadius);
        field("blast", Explosion.damage);
    }
};

struct HealthRegenConfig {
    const Template* HealEffect = nullptr;
    float CoolDownInSeconds = 6;
    float HealPercentage = 5;  // percent of the hero's full health

    template <typename Visit>
    void Fields(Visit&& field) {
        field("cooldown", CoolDownInSeconds);
        field("percent", HealPercentage);
    }
};

struct SpeedConfig {
    float SpeedK = 1.15f;  // factor on the hero's speed

    template <typename Visit>
    void Fields(Visit&& field) {
        field("factor", SpeedK);
    }
};

struct PerksConfig {
    template <typename Config>
    using Levels = std::array<Config, kPerkLevels>;

    Levels<RpgConfig> rpgConfigs;
    Levels<GrenadeConfig> grenadeConfigs;
    Levels<SwirlfinConfig> swirlfinConfigs;
    Levels<SawConfig> sawConfigs;
    Levels<ShurikenConfig> shurikenConfigs;
    Levels<MineConfig> mineConfigs;
    Levels<HealthRegenConfig> healthRegenConfigs;
    Levels<SpeedConfig> speedConfigs;

    const RpgConfig& GetRpgConfig(int level) const { return At(rpgConfigs, level); }
    const GrenadeConfig& GetGrenadeConfig(int level) const { return At(grenadeConfigs, level); }
    const SwirlfinConfig& GetSwirlfinConfig(int level) const { return At(swirlfinConfigs, level); }
    const SawConfig& GetSawConfig(int level) const { return At(sawConfigs, level); }
    const ShurikenConfig& GetShurikenConfig(int level) const { return At(shurikenConfigs, level); }
    const MineConfig& GetMineConfig(int level) const { return At(mineConfigs, level); }
    const HealthRegenConfig& GetHealthRegenConfig(int level) const { return At(healthRegenConfigs, level); }
    const SpeedConfig& GetSpeedConfig(int level) const { return At(speedConfigs, level); }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("rpg", rpgConfigs);
        field("grenade", grenadeConfigs);
        field("swirlfin", swirlfinConfigs);
        field("saw", sawConfigs);
        field("shuriken", shurikenConfigs);
        field("mine", mineConfigs);
        field("healthRegen", healthRegenConfigs);
        field("speed", speedConfigs);
    }

private:
    template <typename Config>
    static const Config& At(const Levels<Config>& levels, int level) {
        return levels.at(static_cast<size_t>(level));
    }
};

}  // namespace game::survival
