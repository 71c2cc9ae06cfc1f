#pragma once
#include "game/player/inventory/player_item.h"

namespace game {

// Holds the copies of all perks that work in the level.
class PerksHolder final : public Component {};

// An ability of the hero for the rest of the run. Its copy does the work, from its first frame on.
class PlayerPerk : public PlayerPersistentItem {
public:
    bool IsOfUse() const override;
    // The number in the description of a hero's ability; empty where it has none.
    virtual std::string GetPerkValue() const { return ""; }
    virtual bool WillRevive() const { return false; }  // it brings the hero back from his next death
    virtual bool IsReviving() const { return false; }  // it is about to

protected:
    virtual bool FindsWork() const { return true; }  // something to do in the running level
    virtual bool NeedsWeapon() const { return false; }
    SceneObject* GetParent() const override;
    // "25" for a factor of 1.25.
    static std::string PercentText(float fraction);
};

}  // namespace game
