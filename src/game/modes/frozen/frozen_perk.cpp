#include "game/modes/frozen/frozen_perk.h"

#include "engine/render/effects/particle_system.h"
#include "game/character/character.h"
#include "game/character/color_changer.h"
#include "game/character/player_target_unit.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/perks/healing_perks.h"

namespace game {

void FrozenPerk::Init(float playerHitValue) {
    playerHitValue_ = playerHitValue;
    colorChanger_ = Character::instance->GetComponent<PlayerColorChanger>();
}

void FrozenPerk::SetTemperature(float temperature) {
    UpdateParticles(temperature);
    colorChanger_->ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Freezed, 1 - temperature);
}

void FrozenPerk::UpdateParticles(float temperature) {
    particlesFrozen->rate = Lerp(particlesFrozenRange.y, particlesFrozenRange.x, temperature);
}

void FrozenPerk::HitPlayer() {
    PlayerTargetUnit::instance->GetHit(HitType::UnreflectableDirect, this, playerHitValue_, kOne);
    // Otherwise the healing perk could heal the hero as fast as the cold hurts him, and the cold would never
    // kill him.
    if (auto* skin = PlayerInventory::instance->TryGetPerkInstance<HealthRegenPerk>()) skin->Interrupt();
}

}  // namespace game
