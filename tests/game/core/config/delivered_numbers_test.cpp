#include "game/core/publisher/delivered_numbers.h"

#include <fstream>

#include "engine/data/files.h"
#include "game/core/config/contract_progressions.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/zub_wrapper.h"
#include "support/temporary_folder.h"
#include "support/world_test.h"

using namespace game;

namespace {
class DeliveredNumbers : public LoggedTest {
protected:
    ~DeliveredNumbers() override {
        SetPlayerFolder("");
        Pellum::gameConfig = {};
    }
    void Deliver(const std::string& text) {
        std::filesystem::create_directories(folder_ / "config");
        std::ofstream(folder_ / "config/game_config.json") << text;
        SetPlayerFolder(folder_.Path());
        Pellum::init();
    }

private:
    TemporaryFolder folder_;
};
}  // namespace

TEST_F(DeliveredNumbers, ABadOneLosesOnlyItself) {
    ExpectErrors();
    Pellum::init();
    const PellumGameConfig usual = Pellum::gameConfig;
    Deliver(R"({"missions_start_at_contract": -1, "animations_speedup_start_at_contract": -1,
                "adaptive_start_level": -1, "money_in_shop": -300, "money_in_shop_second": "much",
                "money_in_tutorial": 7})");
    EXPECT_EQ(Pellum::gameConfig.missions_start_at_contract, -1) << "never";
    EXPECT_EQ(Pellum::gameConfig.animations_speedup_start_at_contract, -1);
    EXPECT_EQ(Pellum::gameConfig.adaptive_start_level, -1);
    EXPECT_EQ(Pellum::gameConfig.money_in_shop, usual.money_in_shop);
    EXPECT_EQ(Pellum::gameConfig.money_in_shop_second, usual.money_in_shop_second);
    EXPECT_EQ(Pellum::gameConfig.money_in_tutorial, 7);
    EXPECT_EQ(Log::ErrorCount(), 2);
}

// Otherwise a boss could take money, and the blows of enemies could heal.
TEST_F(DeliveredNumbers, ListsInsideTextsFollowTheSameRule) {
    ExpectErrors();
    RemoteConfigInitter::ContractRewardCosts = "-500";
    EXPECT_GT(ContractRewardProgression().GetContractsReward(0), 0);
    RemoteConfigInitter::DifficultyValues = "1,-1";
    EXPECT_GT(ContractDamageProgression().GetEnemyDamage(5), 0);
    RemoteConfigInitter::ContractRewardCosts = RemoteConfigInitter::DifficultyValues = "";
}

TEST_F(DeliveredNumbers, ThePrivacyButtonNeedsTheRuleAndAPage) {
    for (const auto& [text, applies] :
         {std::pair{"{}", false},
          {R"({"data_protection_applies": 1})", false},
          {R"({"privacy_policy": "https://example.com"})", false},
          {R"({"data_protection_applies": 1, "privacy_policy": "https://example.com"})", true}}) {
        Deliver(text);
        EXPECT_EQ(ZubWrapper::IsGdprApplicable(), applies) << text;
    }
}
