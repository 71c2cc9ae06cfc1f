#pragma once
#include "game/base/singletons.h"
#include "game/core/types/hero_type.h"

namespace game {

// Equips the hero when a level begins, and again when another hero is chosen.
class PlayerHeroLoadout final : public SingletonMono<PlayerHeroLoadout> {
public:
    void InitHero(bool withDefaultWeapon);

    void OnCreated() override;

private:
    void OnHeroChanged(HeroType, HeroType);
    void OnHeroUpgraded(HeroType);
    void Dress();
};

}  // namespace game
