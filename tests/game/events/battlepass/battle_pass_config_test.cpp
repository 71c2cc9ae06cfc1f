#include "game/events/battlepass/battle_pass_config.h"

#include "engine/data/record.h"
#include "game/core/types/reward.h"
#include "support/ui_test.h"

using namespace game;

// A player with a wallet, and a pass whose first levels take 10, 20 and 30 tags.
class BattlePassConfigTest : public UiTest {
protected:
    BattlePassConfigTest() {
        ReadRecord(R"({"tagsTillNextLevel": [10, 20, 30], "skipGemsAmount": [5, 7]})", "pass", config);
    }
    BattlePassConfig config;
};

TEST_F(BattlePassConfigTest, TagsInTheWalletSayHowFarThePlayerIs) {
    struct Case {
        int tags, level, progress, needed, gems;
    };
    for (const Case& c : {Case{0, 0, 0, 10, 5}, Case{9, 0, 9, 10, 5}, Case{10, 1, 0, 20, 7},
                          Case{30, 2, 0, 30, 7}, Case{65, 3, 5, 30, 7}, Case{90, 4, 0, 30, 7}}) {
        Wallet().ChangeAmount(RewardType::Tags, c.tags - Wallet().GetCurrency(RewardType::Tags), "test");
        SCOPED_TRACE(c.tags);
        EXPECT_EQ(config.GetCurrentLevel(), c.level);
        EXPECT_EQ(config.GetCurrentLevelProgress(), c.progress);
        EXPECT_EQ(config.GetTagsTillNextLevel(), c.needed);
        EXPECT_EQ(config.GetGemsTillNextLevel(), c.gems);
    }
}

TEST_F(BattlePassConfigTest, ThePassOfTheGameIsSoundAndMistakesAreNamed) {
    EXPECT_EQ(BattlePassConfig::Shared().FindMistakes(), std::vector<std::string>());

    const auto withChange = [](const std::string& field, const std::string& value) {
        BattlePassConfig changed = BattlePassConfig::Shared();
        ReadRecord("{\"" + field + "\": " + value + "}", "pass", changed);
        return changed.FindMistakes().size();
    };
    EXPECT_GT(withChange("tagsTillNextLevel", "[3, 0]"), 0u) << "a level that takes nothing never ends";
    EXPECT_GT(withChange("freeCells", "[]"), 0u);
    EXPECT_GT(withChange("premiumCells", WriteJson(BattlePassConfig::Shared().FreeCells()).dump()), 0u)
        << "nowhere a hero";
    EXPECT_GT(withChange("skipGemsAmount", "[4]"), 0u) << "gems for gems, and some left over";
}
