#pragma once
#include "engine/core/interface_ref.h"
#include "game/base/game.h"
#include "game/core/types/hero_id.h"

namespace game {

// What the heroes' menu asks of the tower event's battle pass.
class BattlePass {
public:
    virtual bool IsBattlePassHero(HeroType) const { return false; }  // he is won there
    virtual void OpenBattlePassScreen() {}                           // in the tower's hub

    static BattlePass& Get() {
        static BattlePass none;
        return current ? *current : none;
    }
    static inline InterfaceRef<BattlePass> current;

protected:
    BattlePass() = default;
    virtual ~BattlePass() = default;
};

}  // namespace game
