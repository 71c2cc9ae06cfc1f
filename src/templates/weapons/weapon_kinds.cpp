#include "templates/weapons/weapon_kinds.h"

#include <algorithm>
#include <deque>

namespace game {

// Each weapon has a function that returns its WeaponKind, in the file of the same name.
// clang-format off
#define WEAPONS(Weapon) \
    Weapon(Katana) \
    Weapon(AgentPistols) \
    Weapon(ShadowBlades) \
    Weapon(SleekhandAwp) \
    Weapon(DroneBaton) \
    Weapon(DuskWing) \
    Weapon(Bow) \
    Weapon(Jaws) \
    Weapon(Chain) \
    Weapon(SnowyBomb) \
    Weapon(Fries) \
    Weapon(MindRemote) \
    Weapon(Symbiont) \
    Weapon(Claws) \
    Weapon(Stomp) \
    Weapon(Pistol) \
    Weapon(Ak47) \
    Weapon(QuannKatana) \
    Weapon(Rpg) \
    Weapon(Demolition) \
    Weapon(Knives) \
    Weapon(Shuriken) \
    Weapon(Glowbrand) \
    Weapon(BlinkDagger) \
    Weapon(Hammer) \
    Weapon(Mustard) \
    Weapon(Fireball) \
    Weapon(Frostball) \
    Weapon(Potion) \
    Weapon(ShrinkRay)
// clang-format on

namespace weapons {
#define DECLARE(name) WeaponKind name();
WEAPONS(DECLARE)
#undef DECLARE
}  // namespace weapons

const std::vector<WeaponKind>& WeaponKinds() {
#define MAKE(name) weapons::name(),
    static const std::vector<WeaponKind> kinds{WEAPONS(MAKE)};
#undef MAKE
    return kinds;
}

const WeaponKind& WeaponKindOf(std::string_view id) {
    const auto found = std::ranges::find(WeaponKinds(), id, &WeaponKind::id);
    if (found == WeaponKinds().end()) throw OutOfRangeError("id");
    return *found;
}
const WeaponKind& DefaultWeaponOf(HeroType hero) {
    const auto find = [](HeroType owner) {
        return std::ranges::find_if(
            WeaponKinds(), [=](const WeaponKind& kind) { return kind.isDefault && kind.hero == owner; });
    };
    const auto own = find(hero);
    return own != WeaponKinds().end() ? *own : *find(kFirstHero);
}

const Template& WeaponTemplate(const WeaponKind& kind) {
    static const std::deque<Template> templates = [] {
        std::deque<Template> all;
        for (const WeaponKind& weapon : WeaponKinds()) all.push_back({weapon.id, weapon.build});
        return all;
    }();
    return templates[static_cast<size_t>(&kind - WeaponKinds().data())];
}

}  // namespace game
