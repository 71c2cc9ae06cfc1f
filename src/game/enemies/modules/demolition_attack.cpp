#include "game/enemies/modules/demolition_attack.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/character/player_target_unit.h"
#include "game/core/units/hero_companion.h"
#include "game/enemies/body/damageable.h"
#include "game/projectiles/grenades.h"

namespace game {

void DemolitionAttackModData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    row.Read("DemolitionDamage", Damage);
    row.Read("DemolitionSmallDamage", SmallDamage);
    row.Read("DemolitionGrenadeSpeed", GrenadeSpeed);
}

void DemolitionAttackModFSM::Setup(IDataProvider& data) {
    demolition_ = DataProvider::GetData<DemolitionAttackModData>(data, *this);
    TakeTiming(demolition_);
}

void DemolitionAttackModFSM::OnStarted() {
    GrenadesAttackModFSM::OnStarted();
    Damageable& health = *GetComponent<Damageable>();
    health.EventDamage.Add<&DemolitionAttackModFSM::OnHit>(this);
    health.EventDeath.Add<&DemolitionAttackModFSM::OnHit>(this);
}

void DemolitionAttackModFSM::OnHit(Component* source, IHittable*, float, Vec3) {
    if (!dynamic_cast<PlayerTargetUnit*>(source) && !dynamic_cast<IHeroCompanion*>(source)) return;
    const Vec3 here = Object().Position();
    const float turn = Random::Value() * 360;
    for (int i = 0; i < droppedBombCount; ++i) {
        GrenadeBase& bomb =
            *Instantiate(*smallBombPrefab, nullptr, Object().WorldPose()).GetComponent<GrenadeBase>();
        LaunchGrenade(bomb, here, here + GetCirclePosition(i, turn) + kUp * groundOffsetY,
                      demolition_.SmallDamage, 2 * demolition_.GrenadeSpeed);
    }
}

Vec3 DemolitionAttackModFSM::GetCirclePosition(int bomb, float turn) const {
    const float angle =
        Radians(360.0f / static_cast<float>(droppedBombCount) * static_cast<float>(bomb + 1) + turn);
    return Vec3(std::cos(angle), 0, std::sin(angle)) * droppedBombRadius;
}

}  // namespace game
