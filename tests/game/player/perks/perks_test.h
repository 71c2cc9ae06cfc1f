#pragma once
#include "game/player/inventory/items_collection.h"
#include "support/guarded_floor.h"

namespace game {

// A hero who has only the perks that a test gives him, and guards to try them on.
class PerksTest : public GuardedFloor {
protected:
    PerksTest() {
        Stats().heroHealth = [] { return 10.0f; };
        Stats().TransferHealthProportions();
    }
    // Gives the hero a perk as if it were bought now. Returns the copy that works, so that a test can set its
    // chance to 1.
    template <typename T>
    T& Take(const std::string& id) {
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(id), true, false);
        world.Tick(2);
        return *PlayerInventory::instance->TryGetPerkInstance<T>();
    }
    void HurtHero(float damage, HitType type = HitType::Melee, Component* source = nullptr) {
        Stats().GetHit(type, source, damage, kForward);
    }
    void KillHero() {
        // The first deadly hit of a run is made lighter; this one isn't the first.
        PlayerInventory::instance->SaveCheatDeathMark(true);
        HurtHero(1000, HitType::Indirect);
        world.Tick(2);
        ASSERT_TRUE(Stats().Dead());
    }
    template <typename T>
    std::vector<T*> Find() {
        return world.FindAll<T>();
    }
};

}  // namespace game
