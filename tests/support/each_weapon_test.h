#pragma once
#include "game/weapons/modifications/weapon_modification_so.h"
#include "support/armed_hero_test.h"
#include "templates/enemies/enemy_kinds.h"

namespace game {

// Runs once with each weapon. The guards are real ones, but their hits do no damage.
class EachWeaponTest : public ArmedHeroTest, public testing::WithParamInterface<std::string> {
protected:
    EachWeaponTest() { ProtectHero(); }

    EnemyFSM& AddGuard(Vec3 place, const std::string& kind = "enemy_johnny") {
        EnemyFSM& guard =
            *Instantiate(FindEnemyKind(kind)->prefab, nullptr, {place}).GetComponent<EnemyFSM>();
        EnemyFSM* const added[] = {&guard};
        EnemyCollection::AddEnemies(added);
        return guard;
    }

    static std::vector<IWeaponModification*> AllUpgrades() {
        std::vector<IWeaponModification*> upgrades;
        for (const WeaponUpgradeKind& upgrade : WeaponKindOf(GetParam()).upgrades)
            for (const auto& modification : upgrade.modifications) upgrades.push_back(modification.get());
        return upgrades;
    }
};

inline std::vector<std::string> AllWeapons() {
    std::vector<std::string> ids;
    for (const WeaponKind& kind : WeaponKinds()) ids.push_back(kind.id);
    return ids;
}

}  // namespace game
