#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/widgets/button.h"
#include "support/menu_test.h"

namespace game {
namespace {

class EventChests : public MenuTest {
protected:
    EventChests() { StartLevel(); }
    UIChestInfo& Show(EventType event, int chest, int price = 0) {
        EventChestInfoPopupController::instance->ShowChestInfo(event, chest, price);
        Pass(1);
        return *Get<UIEventChestInfoPopup>().Info();
    }
};

TEST_F(EventChests, HoldWhatIsToldOfThem) {
    for (const EventType event : {EventType::Tesla, EventType::IceBase})
        for (const int chest : {0, 1}) {
            const ChestContents told = ChestSettings::Of(event, chest).ChestVisualData;
            for (int n = 0; n < 200; ++n) {
                const RewardPtr reward =
                    RewardGeneratorChooser::GenerateEventChestReward(event, chest).reward;
                const auto amount = [&](RewardType type) {
                    const RewardItem* item = RewardExtensions::GetItemOfType(*reward, type);
                    return item ? item->amount : 0;
                };
                ASSERT_GE(amount(RewardType::Money), told.MinMoney);
                ASSERT_LE(amount(RewardType::Money), told.MaxMoney);
                ASSERT_GE(amount(RewardType::Tokens), told.MinTokens);
                ASSERT_LE(amount(RewardType::Tokens), told.MaxTokens);
                if (!EventHeroes::Get().CanGiveShards(event)) break;
                ASSERT_GE(amount(RewardType::Shards), told.MinShards);
                ASSERT_LE(amount(RewardType::Shards), told.MaxShards);
            }
        }
}

TEST_F(EventChests, TellAMasterOfAllTheirGems) {
    const HeroType hero = EventHeroes::Get().GetHeroType(EventType::Tesla);
    while (!HeroManager::instance->IsMaster(hero)) HeroManager::instance->IncreaseLevel(hero);
    const std::string told = Show(EventType::Tesla, 1).shardsText->text;
    const int least = std::stoi(told), most = std::stoi(told.substr(told.find('-') + 1));
    for (int n = 0; n < 200; ++n) {
        const RewardPtr reward = RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla, 1).reward;
        const int gems = RewardExtensions::GetItemOfType(*reward, RewardType::Gems)->amount;
        ASSERT_GE(gems, least);
        ASSERT_LE(gems, most);
    }
}

TEST_F(EventChests, ThePriceBelongsToTheQuestionAndNotToTheChest) {
    UIChestInfo& forSale = Show(EventType::Tesla, 1, 120);
    EXPECT_TRUE(forSale.unlockButton->Object().ActiveSelf());
    EXPECT_EQ(forSale.unlockPriceText->text, "120");
    const float chance = ChestSettings::Of(EventType::Tesla, 1).ChestVisualData.RollChance;
    EXPECT_NEAR(std::stof(forSale.rollChanceText->text), 100 * chance, 1);
    int bought = 0;
    Tracked listener;
    UIChestInfo::UnlockClicked.Add(&listener, [&] { ++bought; });
    Tap(*forSale.unlockButton);
    EXPECT_EQ(bought, 1);
    forSale.Close();
    Pass(0.5f);
    EXPECT_FALSE(IsOpen<UIEventChestInfoPopup>());

    const UIChestInfo& again = Show(EventType::Tesla, 1);
    EXPECT_EQ(&again, &forSale) << "the widget serves again";
    EXPECT_FALSE(again.unlockButton->Object().ActiveSelf());
    again.Object().GetComponent<UIChestInfo>()->Close();
    Pass(0.5f);
    EXPECT_NE(&Show(EventType::IceBase, 0), &again);
}

}  // namespace
}  // namespace game
