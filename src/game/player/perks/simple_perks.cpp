#include "game/player/perks/simple_perks.h"

#include "game/character/player_stats_handler.h"
#include "game/economy/reward_adder.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/inventory/player_inventory.h"

namespace game {

void AdditionalMoneyPerk::OnStarted() {
    RewardAdder::instance->RewardCoefficient *= moneyIncreaseCoefficient;
}

void CheaperShopPerk::OnTake() { PlayerInventory::instance->CostCoefficient = 1 - reducementAmount; }
void CheaperShopPerk::OnRemove() { PlayerInventory::instance->CostCoefficient = 1; }

void EngageArmorPerk::OnCreated() {
    EnemyCollection::instance->EventEnemyKill.Add<&EngageArmorPerk::OnEnemyKill>(this);
}

void EngageArmorPerk::OnEnemyKill(EnemyFSM&) {
    PlayerStatsHandler::instance->AddHealthArmor(0, armorPerEnemy);
    PlayerStatsHandler::instance->ShowHealthBar();
}

std::string ExtraHealPerLevelPerk::GetPerkValue() const {
    return PercentText((healthAmount > 0 ? healthAmount : armorAmount) / 10);
}

bool ExtraHealPerLevelPerk::FindsWork() const { return PlayerStatsHandler::instance->HealthPercentage() < 1; }

void ExtraHealPerLevelPerk::OnStarted() {
    PlayerStatsHandler::instance->AddHealthArmor(healthAmount, armorAmount);
}

bool FullArmorPerk::IsOfUse() const { return !PlayerStatsHandler::instance->IsMaxArmor(); }

void FullArmorPerk::Bought() {
    PlayerStatsHandler::instance->AddHealthArmor(0, armorAmount);
    PlayerStatsHandler::instance->SaveHealthArmor();  // saved at once, as the player has paid for it
}

}  // namespace game
