#pragma once
#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"

namespace game {

class PlayerItem;
class SkinHost;

// Equips the hero when a level begins, and again when the player chooses another hero: his look, the items
// that his stars give him, his own weapon, and what was taken in the run.
class PlayerHeroLoadout final : public SingletonMono<PlayerHeroLoadout> {
public:
    void InitHero(bool withDefaultWeapon);
    // With `withBought`, the items that the hero's stars give him have their full effect, as if just bought.
    void ChangeHero(HeroType newHero, bool withBought);

    void OnCreated() override;
    void OnStarted() override;

private:
    void Dress(HeroType hero);
    void SetAutoItems(HeroType hero, bool withBought);
    void SetDefaultWeapon(HeroType hero);

    // --- from hero to hero
    bool SaveHeroData(HeroType hero, const PlayerItem& item);
    void ClearHeroSpecificData(HeroType newHero);
    void LoadStoredWeapon(HeroType hero);
    void ClearAllHeroUnlockedWeapons();

    void OnGameplayStarted();
    void OnContractStarted();
    void OnHeroChanged(HeroType before, HeroType now);
    void OnHeroUpgraded(HeroType hero);
    void OnSkinChangeDone(SkinHost& host);

    HeroType currentHero_ = kNoHero;
    bool withDefaultWeapon_ = false;
};

}  // namespace game
