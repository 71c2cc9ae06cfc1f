#include "game/modes/infection/zombies_group_spawner.h"

#include "engine/scene/world.h"
#include "game/enemies/body/damageable.h"

namespace game {

ZombiesGroupSpawner::ZombieType ZombiesGroupSpawner::GetZombieTypeBySex(ZombieClass zombieClass, Sex sex) {
    const bool female = sex == Sex::Female;
    if (zombieClass == ZombieClass::Brut) return female ? ZombieType::Brut_Female : ZombieType::Brut_Male;
    return female ? ZombieType::Female : ZombieType::Male;
}

EnemyFSM& ZombiesGroupSpawner::CreateEnemy(const EnemyGroup& members, Vec3 position, Sex sex,
                                           size_t index) const {
    const SpawnedEnemy& member = AtOrLast(members, index);
    SceneObject& zombie =
        Instantiate(GetZombiePrefab(GetZombieTypeBySex(member.Class, sex)), nullptr, {position});
    EnemyFSM& enemy = *zombie.GetComponent<EnemyFSM>();
    enemy.GetDamageable().SetHealth(static_cast<float>(member.Health));
    return enemy;
}

}  // namespace game
