#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "support/fair_game.h"

namespace game {
namespace {

// Each hero plays four levels with ten or twelve stars. In every second one he gets another weapon, its
// upgrade and two perks, and he keeps them in the next. Items that don't go together log an error, which
// fails the test.
class EquipmentInLevels : public FairGame, public testing::WithParamInterface<HeroType> {
protected:
    void Equip(int level) {
        const ItemsCollection2& items = ItemsCatalogue();
        PlayerInventory& bag = *PlayerInventory::instance;
        // Step by step, so that the heroes together carry the whole catalogue.
        const size_t turn = static_cast<size_t>(GetParam()) * 2 + static_cast<size_t>(level / 2);
        const auto pick = [](const auto& all, size_t place) { return all[place % all.size()]; };
        bag.TakeItem(*pick(items.GetAllWeapons(true), turn), true, true);
        if (PlayerWeaponUpgrade* upgrade = items.GetWeaponUpgrade(bag.CurrentWeapon()))
            bag.TakeItem(*upgrade, true, true);
        for (size_t perk : {turn * 2, turn * 2 + 1})
            bag.TakeItem(*pick(items.GetAllPerks(true), perk), true, true);
    }
};

TEST_P(EquipmentInLevels, GoesTogether) {
    constexpr int kLevels = 4, kStars = 12, kTime = 90 * 240;  // ticks
    Random::Seed(1);
    KeyValueStore::Shared().Set("G_SelectedOutfit", HeroTypeExtensions::GetId(GetParam()));
    Start("night_shift_1");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    for (int star = 0; star < kStars; ++star) HeroManager::instance->IncreaseLevel(GetParam());

    FairPlayer player(1);
    int level = 0;
    bool equipped = false;
    for (int tick = 0; tick < kTime && level < kLevels; ++tick) {
        PlayOn(player, Style::Fair);
        if (Playing() && level % 2 == 0 && !std::exchange(equipped, true)) Equip(level);
        if (!Ended()) continue;
        ++level;
        equipped = false;
    }
    EXPECT_EQ(level, kLevels);
}

INSTANTIATE_TEST_SUITE_P(Heroes, EquipmentInLevels,
                         testing::ValuesIn(HeroTypeExtensions::All().begin() + 1,
                                           HeroTypeExtensions::All().end()),
                         [](const auto& info) { return HeroTypeExtensions::GetId(info.param); });

}  // namespace
}  // namespace game
