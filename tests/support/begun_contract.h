#pragma once
#include "game/character/player_stats_handler.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_hero.h"
#include "game/level/flow/revive_popup.h"
#include "game/screens/results/event_death_screen.h"
#include "support/played_game.h"

namespace game {

// A player in the middle of a contract, who has come far enough for the live events. The contract waits for
// him, wherever else he plays.
class BegunContract : public PlayedGame {
protected:
    BegunContract() { BeginAnew(); }

    void BeginAnew() {
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", 16);
        saved.Set("G_Current_Level", 2);
        for (int service = 0; service < 3; ++service)
            saved.Set("G_GameService_" + std::to_string(service), std::string("1.0.0"));
        saved.Set("T_AnimationFirstTime", 0);
        saved.Set("G_Inv_SecondaryWeapon", std::string("katana"));
        saved.Set("G_Inv_Perk_0", std::string("armor"));
        saved.Set("G_Mode_HostagesAmount", 2);
        saved.Set("G_Health", 1.0f);
        saved.Flush();
    }

    // What the player has in his contract, and must find again after he has played elsewhere.
    static std::vector<std::string> Run() {
        const CharacterState& hero = *CharacterState::instance;
        std::vector<std::string> run{std::to_string(CoreLoopFlowState::instance->CurrentPackIndex.Value()),
                                     std::to_string(CoreLoopFlowState::instance->CurrentLevelIndex.Value()),
                                     PlayerInventoryItemsState::instance->CurrentWeapon.Value(),
                                     std::to_string(hero.Health.Value()),
                                     std::to_string(hero.Armor.Value()),
                                     std::to_string(hero.Ammo.Value()),
                                     std::to_string(HostagesState::instance->Amount.Value())};
        for (const auto& perk : PlayerInventoryItemsState::instance->Perks) run.push_back(perk.Value());
        return run;
    }

    static bool InCoreLoop() { return InLevel() && CurrentFlow() == LevelFlowType::Core; }

    // In a level of a live event: the hero dies, and the screen opens that offers to try again or to leave.
    void Die() {
        ASSERT_TRUE(SteerIntoPlay());
        LetGo();
        PlayerStatsHandler::instance->Death(kZero, true);
        ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIRevivePopup>(); }));
        UIRevivePopup::CloseButtonClicked();
        ASSERT_TRUE(PassUntil([] {
            return UISystem::IsOpened<UIEventDeathScreen>() && !UISystem::IsAnimating<UIEventDeathScreen>();
        }));
    }
    void ExpectHomeWithTheRun() {
        EXPECT_TRUE(PassUntil([] { return InCoreLoop(); }));
        EXPECT_EQ(Run(), run_);
    }

    std::vector<std::string> run_;  // what Run() returned before the player left the contract
};

}  // namespace game
