#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/weapons/modifications/weapon_stats_mod.h"

namespace engine {
struct Template;
}

// The effects of weapons on enemies, for weapons and their upgrades. Each call makes a new modification,
// which the caller must keep for as long as the game runs. `upgrade` makes the stronger form, which replaces
// the weapon's own.
namespace game::modifications {

using Modification = std::shared_ptr<WeaponModificationSO>;

// Changes numbers of the weapon and of its projectiles.
Modification Stats(std::vector<WeaponStatsModSO::ModifyElement> changes);

// --- blasts
Modification Explodes(float radius);                   // an explosion at every hit
Modification StickyBomb();                             // sticks to the enemy, and explodes a little later
Modification PanicBomb();                              // the enemy runs to others before the bomb explodes
Modification Shards(int count, bool explode = false);  // a fan of shards at every hit

// --- changes to an enemy who was hit by a certain projectile, which does no damage itself
Modification Fattens(bool upgrade = false);                  // by fries
Modification Poisons(bool upgrade = false);                  // by potions
Modification Frost();                                        // by frostballs
Modification IceBomb();                                      // by snowy bombs
Modification Charms(bool upgrade = false);                   // by mind darts
Modification Shrinks();                                      // by shrink rays
Modification Shocks();                                       // by shock bullets
Modification ChainLightning(int enemies);                    // by shock bullets
Modification ChainPull(float armor = 0, bool eats = false);  // by chain hooks

// --- changes to a killed enemy
Modification Burns();
Modification Zombifies(bool upgrade = false);

// --- other ways to strike
Modification ForceWhirlwind();                        // for a weapon that sends out waves
Modification WideSwing(float distance, float angle);  // for a weapon that hits several enemies at once
Modification MasterSkin();                            // the hero shows his look as a master at every attack
Modification SymbiontBurst();  // a burst around each enemy whom the symbiont takes over

// Modifications to try on the test range, each with a projectile that suits it.
struct Kind {
    std::string name;
    const Template* projectile;
    Modification modification;
};
std::vector<Kind> OneOfEach();

}  // namespace game::modifications
