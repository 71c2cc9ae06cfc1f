#include "game/enemies/bosses/toxic_trails.h"

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/modules/spray_attack.h"

namespace game {
namespace {

void SpawnZone(const Template* prefab, Vec3 position, Vec3 direction, const std::shared_ptr<Buff>& modifier) {
    if (!prefab) return;
    SceneObject& spot = Instantiate(*prefab, nullptr, {position, LookRotation(direction)});
    if (IModifierZone* zone = spot.GetComponent<IModifierZone>()) zone->SetAppliedModifier(modifier);
}

}  // namespace

void BossToxicTrail::Spawn(Vec3 position, Vec3 direction) {
    SpawnZone(toxicSpotPrefab, position, direction, toxicShootMod ? toxicShootMod->SprayModifier : nullptr);
}

void BulletToxicTrail::Spawn(Vec3 position, Vec3 direction) {
    constexpr float kHeight = 0.1f;
    SpawnZone(toxicSpotPrefab, SetY(position, kHeight), direction, bulletBuff);
}

}  // namespace game
