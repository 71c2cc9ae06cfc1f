#include "game/core/save/states_hero.h"
#include "game/events/tower/tower_flow.h"
#include "support/played_game.h"

using namespace game;

namespace {

using enum LevelFlowType;

// A game that an earlier version saved while the player was away from his contract, with the values that it
// wrote then.
struct EarlierGame {
    const char* away;
    int flow;
    const char *hero, *formerHero;
    LevelFlowType goesOnIn;
};
void PrintTo(const EarlierGame& game, std::ostream* out) { *out << game.away; }

class EarlierGames : public PlayedGame, public testing::WithParamInterface<EarlierGame> {
protected:
    EarlierGames() {
        KeyValueStore& saved = KeyValueStore::Shared();
        for (const char* service : {"G_GameService_0", "G_GameService_1", "G_GameService_2"})
            saved.Set(service, std::string("1.0.0"));
        saved.Set("T_AnimationFirstTime", 0);
        saved.Set("G_Outfit_outfit_agirl", 1);
        saved.Set("G_Current_Pack", 9);
        saved.Set("G_Current_Level", 2);
        saved.Set("G_level_flow_type", GetParam().flow);
        saved.Set("G_SelectedOutfit", std::string(GetParam().hero));
        saved.Set("m_former_hero", std::string(GetParam().formerHero));
        for (const char* event : {"e", "icebase"}) {
            const std::string begun = "01/15/2030 12:00:00 PM +00";
            saved.Set(event + std::string("_calendar_timer_start_date"), begun);
            saved.Set(event + std::string("_current_event_index"), 1);
        }
        saved.Set("e_current_event_type_index", 1);
        saved.Set("icebase_running", 1);
        // The contract's run is put aside, and the player has begun another one.
        saved.Set("G_Health_deepsave", 2.0f);
        saved.Set("G_Armor_deepsave", 1.0f);
        saved.Set("G_Inv_SecondaryWeapon_deepsave", std::string("weapon_ak47"));
        saved.Set("G_Inv_Perk_0_deepsave", std::string("perk_silence"));
        saved.Set("G_Health", 19.0f);
        saved.Set("G_Inv_SecondaryWeapon", std::string("weapon_katana"));
        saved.Set("G_Inv_Perk_0", std::string("perk_disguise"));
        saved.Set("G_Inv_Perk_1", std::string("perk_vampirism"));
        saved.Flush();
    }
};

TEST_P(EarlierGames, GiveThePlayerHisContractBack) {
    Start();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    ASSERT_EQ(CurrentFlow(), GetParam().goesOnIn);
    if (CurrentFlow() == Missions) {
        EXPECT_EQ(PlayerInventoryItemsState::instance->Perks[0].Value(), "perk_disguise");
        ASSERT_TRUE(WalkToTheExit());
    }
    if (CurrentFlow() == EventTower) TeslaEventFlow::instance->ExitFromTower();
    ASSERT_TRUE(PassUntil([] { return InLevel() && CurrentFlow() == Core; }));

    EXPECT_EQ(CoreLoopFlowState::instance->CurrentPackIndex.Value(), 9);
    EXPECT_EQ(SavedLevel(), 2);
    EXPECT_EQ(HeroManagerState::instance->SelectedHero.Value(), "outfit_default");
    EXPECT_EQ(CharacterState::instance->Health.Value(), 2);
    EXPECT_EQ(CharacterState::instance->Armor.Value(), 1);
    const PlayerInventoryItemsState& items = *PlayerInventoryItemsState::instance;
    EXPECT_EQ(items.CurrentWeapon.Value(), "weapon_ak47");
    EXPECT_EQ(items.Perks[0].Value(), "perk_silence");
    EXPECT_EQ(items.Perks[1].Value(), "");
}

INSTANTIATE_TEST_SUITE_P(
    Away, EarlierGames,
    testing::Values(EarlierGame{"InAMission", 1, "outfit_agirl", "outfit_default", Missions},
                    EarlierGame{"InTheTowersHub", 2, "outfit_default", "", EventTower},
                    EarlierGame{"OnAFloorOfTheTower", 3, "outfit_default", "", EventTower},
                    EarlierGame{"InTheFrozenBase", 4, "outfit_default", "", Core}),
    [](const auto& info) { return info.param.away; });

}  // namespace
