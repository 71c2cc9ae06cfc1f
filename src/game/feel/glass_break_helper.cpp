#include "game/feel/glass_break_helper.h"

#include "game/level_content/props/glass.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_weapon.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {

void GlassBreakHelper::OnStarted() {
    PlayerInventory::EventWeaponAcquired.Add<&GlassBreakHelper::OnWeaponAcquired>(this);
    if (PlayerInventory* inventory = PlayerInventory::instance.Get())
        if (PlayerWeapon* weapon = inventory->CurrentWeaponInstance()) OnWeaponAcquired(*weapon);
}

void GlassBreakHelper::OnWeaponAcquired(PlayerWeapon& weapon) {
    if (lastWeapon_) {
        WeaponAttacker& last = lastWeapon_->Gameplay().attacker;
        last.ProjectileLaunched.Remove<&GlassBreakHelper::ConvertToRayThenBreak>(this);
        last.AttackedInstant.Remove<&GlassBreakHelper::BreakNearbyGlass>(this);
    }
    lastWeapon_ = &weapon;
    WeaponAttacker& attacker = weapon.Gameplay().attacker;
    attacker.ProjectileLaunched.Add<&GlassBreakHelper::ConvertToRayThenBreak>(this);
    attacker.AttackedInstant.Add<&GlassBreakHelper::BreakNearbyGlass>(this);
}

void GlassBreakHelper::ConvertToRayThenBreak(PlayerProjectile* projectile) {
    if (projectile) {
        const Vec3 from = projectile->Object().Position();
        BreakNearbyGlass(nullptr, from, from + projectile->GetFlightDirection());
    }
}

void GlassBreakHelper::BreakNearbyGlass(IHittable*, Vec3 from, Vec3 to) {
    GlassScript::BreakNearby(from, Normalized(to - from), backwardThreshold, forwardThreshold, glassLayer);
}

}  // namespace game
