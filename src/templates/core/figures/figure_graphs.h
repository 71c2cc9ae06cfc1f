#pragma once
#include <memory>

#include "game/base/game.h"

namespace engine {
class AnimatorGraph;
class ClipLibrary;
}  // namespace engine

namespace game {

// All clips of content/animations.
const ClipLibrary& FigureClips();

// How a hero's weapon is used: the values of the animator's "Hit Style". A weapon that hits with one of two
// blows at random names the first; the other is the next value.
enum class HitStyle {
    Slash,
    SlashBack,
    Smash,
    Uppercut,
    PunchRight,
    PunchLeft,
    Stab,
    Throw,
    ShootPistol,
    ShootRifle,
    DrawBow,
    Cast,
    Snipe,
    ShootBoth,  // a gun in each hand
    Count
};

// The animator graphs. Above each function stand the graph's parameters, and the clip events that it raises.
// All graphs also have the parameter "Ground", which Gait sets, and raise "Step" with each step. All but the
// zombies' have the states "Die" and "Die Forwards", to be played by name.

// Run, Speed, Hit, Hit Style, Crawl, Two Handed, Landed, Jumped, Zombie spawn, IsCarrying, Upgrade 1 and 2.
// Blows and shots raise "Strike".
std::shared_ptr<const AnimatorGraph> HeroGraph();
// The same for a hero who is shown in a window: he stands more calmly.
std::shared_ptr<const AnimatorGraph> ShownHeroGraph();

enum class GuardWeapon { None, Pistol, PistolAndShield, Rifle, Grenade, Mortar, Blade, InEachHand };
// Walking, Go Idle, Aiming, NoAiming, Fire, PrepareHit, Hit, Dodging, Rotate L, Rotate R, InPanic, and for
// robots Dash and BlowUp. Turns raise "Rotated", and turn the character if its animator has turnsRoot; throws
// and mortar shots raise "Release".
std::shared_ptr<const AnimatorGraph> GuardGraph(GuardWeapon weapon);

// Spawn (a state), Walking, Speed, Offset, Hit, Dodging, Go Idle.
std::shared_ptr<const AnimatorGraph> ZombieGraph();

// NormalState (a state), Release, Running, Walking, Panic, Terrified.
std::shared_ptr<const AnimatorGraph> HostageGraph();

}  // namespace game
