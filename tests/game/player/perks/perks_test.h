#pragma once
#include "game/player/inventory/items_collection.h"
#include "support/guarded_floor.h"

namespace game {

// A hero who has one perk and nothing else, and guards to try it on.
class PerksTest : public GuardedFloor {
protected:
    // As if it were bought now. The copy that works is returned, so that chances can be made sure.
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
        PlayerInventory::instance->SaveCheatDeathMark(true);  // no mercy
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
