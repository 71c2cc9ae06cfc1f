#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/weapons/modifications/weapon_stats_mod.h"

namespace engine {
struct Template;
}

// What weapons do to those they hit, ready to be carried by a weapon or by an upgrade. Each call makes one of
// its own; keep it for as long as the game runs. `upgrade` marks the stronger form, which takes the place of
// what the weapon does by itself.
namespace game::modifications {

using Modification = std::shared_ptr<WeaponModificationSO>;

// Numbers of the weapon and of what it launches.
Modification Stats(std::vector<WeaponStatsModSO::ModifyElement> changes);

// --- blasts
Modification Explodes(float radius);                   // every hit
Modification StickyBomb();                             // goes off a while later
Modification PanicBomb();                              // runs to the others first
Modification Shards(int count, bool explode = false);  // a fan of them at every hit

// --- what becomes of whom it hits; the projectile itself does no damage
Modification Fattens(bool upgrade = false);                  // fries
Modification Poisons(bool upgrade = false);                  // potions
Modification Frost();                                        // frostballs
Modification IceBomb();                                      // snowy bombs
Modification Charms(bool upgrade = false);                   // mind darts
Modification Shrinks();                                      // shrink rays
Modification Shocks();                                       // shock bullets
Modification ChainLightning(int enemies);                    // shock bullets
Modification ChainPull(float armor = 0, bool eats = false);  // chain hooks

// --- what becomes of whom it kills
Modification Burns();
Modification Zombifies(bool upgrade = false);

// --- other ways to strike
Modification ForceWhirlwind();                        // for a weapon that sends waves
Modification WideSwing(float distance, float angle);  // for one that hits several at once
Modification MasterSkin();                            // the hero's other self shows with every attack
Modification SymbiontBurst();                         // around each body that the symbiont takes

// One of each, for whoever tries them all out, with a projectile that it goes with.
struct Kind {
    std::string name;
    const Template* projectile;
    Modification modification;
};
std::vector<Kind> OneOfEach();

}  // namespace game::modifications
