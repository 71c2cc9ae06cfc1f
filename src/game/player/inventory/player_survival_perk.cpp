#include "game/player/inventory/player_survival_perk.h"

namespace game {

bool PlayerSurvivalPerk::IsMaximized() const {
    return SurvivalPerkLevels::current && SurvivalPerkLevels::current->IsPerkMaximized(id);
}

const PlayerItemStarsInfo* PlayerSurvivalPerk::GetStarsInfo() const {
    stars_.Level = SurvivalPerkLevels::current ? SurvivalPerkLevels::current->GetPerkLevel(id) : -1;
    return &stars_;
}

void PlayerSurvivalPerk::Click(Vec3, Vec3) {
    if (SurvivalPerkLevels::current)
        SurvivalPerkLevels::current->UpgradePerk(id, GetStarsInfo()->Level > 0 ? "Ads" : "Free");
}

}  // namespace game
