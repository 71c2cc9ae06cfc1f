#include "templates/tools/debug/debug_enemies.h"

#include "game/tools/debug/enemy_spawner.h"
#include "templates/enemies/enemy_kinds.h"

namespace game {

const DebugEnemyCollection& DebugEnemies() {
    using enum DebugEnemyType;
    struct Entry {
        DebugEnemyType type;
        const char *name, *kind;
    };
    static constexpr Entry kEntries[]{
        {enemy, "enemy", "enemy_johnny"},
        {enemy_keyholder, "enemy_keyholder", "enemy_keyholder"},
        {enemy_sniper, "enemy_sniper", "enemy_sniper"},
        {enemy_visor, "enemy_visor", "enemy_visor"},
        {enemy_withshield, "enemy_withshield", "enemy_withshield"},
        {enemy_heavyarmor, "enemy_heavyarmor", "enemy_heavyjohnny"},
        {enemy_melee, "enemy_melee", "enemy_melee"},
        {enemy_demolition, "enemy_demolition", "enemy_demolition"},
        {enemy_mortar, "enemy_mortar", "enemy_mortar"},
        {enemy_zombie, "enemy_zombie", "enemy_zombie"},
        {enemy_zombiebrute, "enemy_zombiebrute", "enemy_zombiebrute"},
        {boss_shotgun, "boss_shotgun", "boss_shotgun"},
        {boss_ak, "boss_ak", "boss_ak"},
        {boss_tompson, "boss_tompson", "boss_tompson"},
        {boss_grenades, "boss_grenades", "boss_grenades"},
        {boss_toxic, "boss_toxic", "boss_toxic"},
        {boss_ice, "boss_ice", "boss_ice"},
        {boss_mini, "boss_mini", "boss_mini"},
        {boss_tesla, "boss_tesla", "boss_tesla"},
    };
    static const DebugEnemyCollection collection([] {
        DebugEnemyCollection::Enemies enemies;
        for (const Entry& entry : kEntries) {
            const EnemyKind* kind = FindEnemyKind(entry.kind);
            if (!kind) throw Error(std::string("There is no enemy '") + entry.kind + "'");
            enemies.push_back({entry.type, entry.name, &kind->prefab});
        }
        return enemies;
    }());
    return collection;
}

}  // namespace game
