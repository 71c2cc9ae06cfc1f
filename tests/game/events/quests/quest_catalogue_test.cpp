#include <gtest/gtest.h>

#include <set>

#include "engine/core/random.h"
#include "engine/data/record.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/events/quests/quest_config.h"
#include "game/events/quests/quest_kinds.h"
#include "game/player/inventory/items_collection.h"
#include "support/armed_hero_test.h"
#include "templates/enemies/enemy_kinds.h"

using namespace game;

class QuestCatalogueTest : public SavedGameTest {
protected:
    // Forgets settings that another test has delivered.
    QuestCatalogueTest() { ForgetSettings(); }
    ~QuestCatalogueTest() override { ForgetSettings(); }
    static void ForgetSettings() { RemoteConfigInitter::QuestSettings = std::make_shared<QuestSettings>(); }
    static QuestSettings& Settings() { return *RemoteConfigInitter::QuestSettings; }
    static std::vector<std::string> Kinds(const QuestConfig::Quests& quests) {
        std::vector<std::string> kinds;
        for (const Quest* quest : quests) kinds.push_back(quest->Kind());
        return kinds;
    }
    const QuestConfig& config = QuestConfig::Shared();
};

TEST_F(QuestCatalogueTest, EveryPoolOffersAChoiceAndAllKindsComeUp) {
    std::set<std::string> kinds, drawn;
    for (const QuestParameters& quest : config.GetQuestsSettings()) kinds.insert(quest.Id);
    for (const auto complexity : {QuestComplexity::Easy, QuestComplexity::Medium, QuestComplexity::Hard})
        EXPECT_GE(config.GetPool(complexity).size(), 6u);
    for (int day = 0; day < 30000; ++day) {  // the rarest kind comes once in about 700
        const std::vector<std::string> set = Kinds(config.ChooseRandomUniqueQuests());
        EXPECT_EQ(std::set<std::string>(set.begin(), set.end()).size(), 3u) << "no kind comes twice";
        drawn.insert(set.begin(), set.end());
    }
    EXPECT_EQ(drawn, kinds);
}

TEST_F(QuestCatalogueTest, WhoHasToBeDefeatedIsThere) {
    for (const auto complexity : {QuestComplexity::Easy, QuestComplexity::Medium, QuestComplexity::Hard})
        for (const auto& quest : config.GetPool(complexity))
            if (const auto* about = dynamic_cast<const KillOneKindQuest*>(quest.get()))
                EXPECT_TRUE(std::ranges::count(EnemyKinds(), about->enemy, &EnemyKind::id))
                    << quest->Kind() << " in content/events/quests.json: no enemy has the id '"
                    << about->enemy << "'";
}

TEST_F(QuestCatalogueTest, RemoteConfigurationSwitchesQuestsOff) {
    const QuestConfig::Pool& easy = config.GetPool(QuestComplexity::Easy);
    const auto switchOff = [&](size_t from) {
        Settings().Quests.clear();
        for (size_t i = from; i < easy.size(); ++i)
            Settings().Quests.push_back({easy[i]->Kind(), false, QuestComplexity::Easy});
    };
    switchOff(1);
    for (int draw = 0; draw < 50; ++draw) EXPECT_EQ(&config.GetRandomQuest(easy, {}), easy.front().get());
    // Even when the only quest that is left must not be drawn, there is another one.
    EXPECT_NE(&config.GetRandomQuest(easy, {easy.front().get()}), easy.front().get());
    switchOff(0);
    config.GetRandomQuest(easy, {});
    QuestConfig::Quests all;
    for (const auto& quest : easy) all.push_back(quest.get());
    config.GetRandomQuest(easy, all);
}

TEST_F(QuestCatalogueTest, RemoteEntryChangesWhatItNames) {
    Quest& quest = *config.GetPool(QuestComplexity::Hard).front();
    const int authored = quest.GetMaxProgress();
    Settings().Quests = {{quest.Kind(), true, QuestComplexity::Hard, 0, ""}};
    quest.Init(0);
    EXPECT_EQ(quest.GetMaxProgress(), authored);
    Settings().Quests.front().MaxProgressCount = 7;
    quest.Init(500);
    quest.Deinit();
    EXPECT_EQ(quest.GetMaxProgress(), 7);
    EXPECT_EQ(quest.GetCurrentProgress(), 7);
    EXPECT_NE(quest.Description("FFFFFFFF").find(">7<"), std::string::npos);
    EXPECT_EQ(quest.Reward()->source, "DailyQuest" + quest.Kind());
    Settings().Quests.front().MaxProgressCount = authored;
    quest.Init(0);
    quest.Deinit();
}

TEST_F(QuestCatalogueTest, ASavedKindThatIsGoneMakesRoomForANewSet) {
    auto& slots = State().QuestsState.CurrentQuests;
    const QuestConfig::Quests chosen = config.ChooseRandomUniqueQuests();
    for (size_t slot = 0; slot < slots.size(); ++slot) slots[slot].Type.SetValue(chosen[slot]->Kind());
    EXPECT_EQ(config.LoadActiveMissions(slots), chosen);
    slots[1].Type.SetValue("StealEnemiesQuest");
    EXPECT_TRUE(config.LoadActiveMissions(slots).empty());
    slots[1].Type.SetValue("");
    EXPECT_TRUE(config.LoadActiveMissions(slots).empty());
}

TEST_F(QuestCatalogueTest, MistakesInTheFileAreNamed) {
    const auto complaint = [](const std::string& pools) -> std::string {
        try {
            QuestConfig::Read(R"({"kinds": {"KillSnipersQuest": {"enemy": "enemy_sniper"}, "SleepQuest": {},
                                  "KillSnipersWithAkQuest": {"weapon": "weapon_ak47", "enemy": "enemy_sniper"},
                                  "KillEnemiesWithSpoonQuest": {"weapon": "spoon"}}, )" +
                                  pools + "}",
                              "quests.json");
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    };
    for (const auto& [pools, expected] : std::vector<std::pair<std::string, std::string>>{
             {R"("easy": [{"kind": "KillBossesQuest", "target": 1}])", "KillBossesQuest"},
             {R"("easy": [{"kind": "KillSnipersQuest"}])", "above 0"},
             {R"("easy": [{"kind": "SleepQuest", "target": 1}])", "SleepQuest"},
             {R"("easy": [{"kind": "SleepQuest", "target": 1}])", "quest_kinds.cpp"},
             {R"("easy": [{"kind": "KillSnipersWithAkQuest", "target": 1}])", "not both"},
             {R"("easy": [{"kind": "KillEnemiesWithSpoonQuest", "target": 1}])", "'spoon'"},
             {R"("easy": [{"kind": "KillSnipersQuest", "target": 1}])", "medium"}})
        EXPECT_NE(complaint(pools).find(expected), std::string::npos) << complaint(pools);
}

class HandToHandQuest : public ArmedHeroTest {};

TEST_F(HandToHandQuest, CountsBlowsAndNothingThatFlies) {
    const QuestConfig::Pool& easy = QuestConfig::Shared().GetPool(QuestComplexity::Easy);
    const auto quest = std::ranges::find(easy, "KillEnemiesInMeleeQuest", &Quest::Kind);
    ASSERT_NE(quest, easy.end());
    const auto counts = [&, &enemy = AddEnemy({30, 0, 0})](const char* weapon) {
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetWeaponById(weapon), true, true);
        return dynamic_cast<const KillEnemiesQuest&>(**quest).IsQuestTarget(enemy);
    };
    for (const char* weapon : {"weapon_katana", "weapon_claws", "weapon_stomp"})
        EXPECT_TRUE(counts(weapon)) << weapon;
    for (const char* weapon : {"weapon_pistol", "weapon_bow", "weapon_mustard", "weapon_shuriken",
                               "weapon_duskwing", "weapon_chain"})
        EXPECT_FALSE(counts(weapon)) << weapon;
}
