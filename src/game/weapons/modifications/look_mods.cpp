#include "game/weapons/modifications/look_mods.h"

#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_change.h"
#include "game/character/skin_host.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {
constexpr float kMasterTime = 1;  // seconds
}

void ChangeSkinOnEatSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    transformed_ = false;  // the last level may have ended before the look changed back
    skins_ = selectedSkins();
    if (skins_.master) weapon.attacker.AttackStarted.AddOnce<&ChangeSkinOnEatSO::OnAttackStart>(this);
}

void ChangeSkinOnEatSO::OnAttackStart(IHittable*) {
    if (std::exchange(transformed_, true)) return;
    Wear(*skins_.master);
    SingletonTimer::AddTimer(kMasterTime, this, [this] {
        Wear(*skins_.normal);
        transformed_ = false;
    });
}

// A disguised hero keeps his disguise, whatever he eats.
void ChangeSkinOnEatSO::Wear(const SkinChange& skin) {
    if (!PlayerTargetUnit::instance->Disguised) skin.ChangeSkinOf(Character::instance->SkinHost());
}

void MeleeSplashChangeSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    if (auto* visual = weapon.GetComponent<WeaponVisual>()) {
        if (newEffect) visual->ChangeAttackStartedEffect(newEffect);
        visual->SetAttackAnimationStyle(newAnimStyle);
    }
    weapon.ApplyStatsModification(WeaponModifyType::SplashDistance, newDistance);
    weapon.ApplyStatsModification(WeaponModifyType::SplashAngle, newSplashAng);
}

}  // namespace game
