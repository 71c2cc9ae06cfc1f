#include "templates/enemies/enemy_kinds.h"

#include "templates/enemies/guards/guards.h"

namespace game {

const std::vector<const EnemyKind*>& EnemyKinds() {
    static const std::vector<const EnemyKind*> kinds{
        &kJohnny, &kIcebaseJohnny, &kSniper, &kShieldJohnny, &kHeavyJohnny,
    };
    return kinds;
}

const EnemyKind* FindEnemyKind(const std::string& name) {
    for (const EnemyKind* kind : EnemyKinds())
        if (kind->prefab.name == name) return kind;
    return nullptr;
}

}  // namespace game
