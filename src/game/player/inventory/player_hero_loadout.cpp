#include "game/player/inventory/player_hero_loadout.h"

#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/player/character/skin_host.h"
#include "templates/player/character/hero_looks.h"

namespace game {

void PlayerHeroLoadout::OnCreated() {
    if (HeroManager* heroes = HeroManager::instance.Get()) {
        heroes->EventHeroChanged.Add<&PlayerHeroLoadout::OnHeroChanged>(this);
        heroes->EventHeroUpgraded.Add<&PlayerHeroLoadout::OnHeroUpgraded>(this);
    }
}

void PlayerHeroLoadout::InitHero(bool) { Dress(); }
void PlayerHeroLoadout::OnHeroChanged(HeroType, HeroType) { Dress(); }
void PlayerHeroLoadout::OnHeroUpgraded(HeroType) { Dress(); }

void PlayerHeroLoadout::Dress() {
    HeroSkins().GetSkinFromType(HeroManager::GetSelected()).SetWithoutWeapon(*GetComponent<PlayerSkinHost>());
}

}  // namespace game
