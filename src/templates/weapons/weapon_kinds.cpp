#include "templates/weapons/weapon_kinds.h"

#include <algorithm>
#include <deque>

namespace game {

const std::vector<WeaponKind>& WeaponKinds() {
#define MAKE(name) weapons::name(),
    static const std::vector<WeaponKind> kinds{WEAPONS(MAKE)};
#undef MAKE
    return kinds;
}

namespace {
template <typename Condition>
const WeaponKind& Find(Condition condition, const char* what) {
    const auto found = std::ranges::find_if(WeaponKinds(), condition);
    if (found == WeaponKinds().end()) throw OutOfRangeError(what);
    return *found;
}
}  // namespace

const WeaponKind& WeaponKindOf(std::string_view id) {
    return Find([&](const WeaponKind& kind) { return kind.id == id; }, "id");
}
const WeaponKind& DefaultWeaponOf(HeroType hero) {
    return Find([&](const WeaponKind& kind) { return kind.isDefault && kind.hero == hero; }, "hero");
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
