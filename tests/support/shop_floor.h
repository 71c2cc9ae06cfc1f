#pragma once
#include "game/core/config/remote_config.h"
#include "game/core/config/shop_settings.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/level_shop/proposal_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/level_shop/proposal_screen.h"
#include "game/player/inventory/items_collection.h"
#include "support/hero_test.h"
#include "support/road_place.h"
#include "templates/level_shop/level_shop.h"
#include "templates/ui/icons/game_icons.h"

namespace game {

// A hero at the beginning of a contract, and the shop that opens there.
class ShopFloor : public HeroTest {
protected:
    ShopFloor() {
        LevelProgress::current = &road;
        RegisterGameIcons();
        RemoteConfigInitter::FirstShopSettings = nullptr;
        AddLevelShop(world.ActiveScene());
        PlayerInventory::instance->SetDefaultWeapon(ItemsCatalogue().GetWeaponById("weapon_katana"), true);
        ProposalController::Closed.Add(&hero, [this] { ++closed; });
        world.Tick(2);
    }
    ~ShopFloor() override { LevelProgress::current = nullptr; }

    void SetMoney(int money) {
        CurrencyManager& wallet = *CurrencyManager::instance;
        wallet.ChangeAmount(RewardType::Money, money - wallet.GetCurrency(RewardType::Money), "test");
    }
    static int Money() { return CurrencyManager::instance->GetCurrency(RewardType::Money); }
    // Opens the shop and waits until its reels stand.
    void Open() {
        ProposalController::ShowScreen();
        for (int ticks = 0; ticks < 900 && !Stands(); ++ticks) world.Tick();
        ASSERT_TRUE(Stands());
    }
    static bool Stands() {
        for (const Ref<ProposalSlot>& slot : UIProposalScreen::instance->slots)
            if (slot->Object().ActiveSelf() && slot->IsRolling()) return false;
        return true;
    }
    static ProposalSlot& Slot(int index) {
        return *UIProposalScreen::instance->slots[static_cast<size_t>(index)];
    }
    static void Press(int slot) { Slot(slot).adaptiveButton->costButton->Click(); }
    static PlayerItem* Offered(int slot) {
        const UIProposalCardShop* card = Slot(slot).rollingCards->CentralCard();
        return card ? card->Item() : nullptr;
    }

    RoadPlace road;
    int closed = 0;
};

}  // namespace game
