#pragma once
#include "game/player/inventory/player_item.h"

namespace game {

// Holds the copies of all perks that work in the level.
class PerksHolder final : public Component {};

// An ability of the hero for the rest of the run. The perk's copy in the level does the work.
class PlayerPerk : public PlayerPersistentItem {
public:
    bool IsOfUse() const override;
    // The number that replaces {0} in the description of a hero's ability; empty for a perk without a number.
    virtual std::string GetPerkValue() const { return ""; }
    // The perk will bring the hero back from his next death.
    virtual bool WillRevive() const { return false; }
    virtual bool IsReviving() const { return false; }  // the perk is bringing the hero back now

protected:
    virtual bool FindsWork() const { return true; }  // the perk could do something in the running level
    virtual bool NeedsWeapon() const { return false; }
    SceneObject* GetParent() const override;
    // Returns "25" for 0.25.
    static std::string PercentText(float fraction);
};

}  // namespace game
