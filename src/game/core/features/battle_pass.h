#pragma once
#include "game/core/features/feature.h"
#include "game/core/types/hero_id.h"

namespace game {

// What the heroes' menu asks of the tower event's battle pass.
class BattlePass : public Feature<BattlePass> {
public:
    virtual bool IsBattlePassHero(HeroType) const { return false; }  // the hero is a prize of the battle pass
    virtual void OpenBattlePassScreen() {}                           // to be called only in the tower's hub
};

}  // namespace game
