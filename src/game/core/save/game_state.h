#pragma once
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {

// Everything that the game remembers, by feature. Constructing it makes its parts the ones that each feature
// reaches as CurrencyState::instance and so on.
struct GameState {
    game::LevelManagerState LevelManagerState;
    game::CoreLoopFlowState CoreLoopFlowState;
    game::MissionFlowState MissionFlowState;
    TeslaFlowState EventFlowState;
    game::MissionsManagerState MissionsManagerState;
    game::HeroManagerState HeroManagerState;
    game::TutorialState TutorialState;
    game::AdaptiveDifficultyState AdaptiveDifficultyState;
    game::CharacterState CharacterState;
    game::PlayerInventoryItemsState PlayerInventoryItemsState;
    game::CurrencyState CurrencyState;
    game::HostagesState HostagesState;
    game::LevelEventWrapperState LevelEventWrapperState;
    game::RewardGeneratorState RewardGeneratorState;
    game::ProposalManagerState ProposalManagerState;
    game::QuestsState QuestsState;
    game::SpecialOfferState SpecialOfferState;
    TeslaEventState EventsCalendarState;
    game::BattlePassState BattlePassState;
    game::IceBaseEventState IceBaseEventState;
    game::IceBaseFlowState IceBaseFlowState;
    PrefsWrapperInt ShownInterstitialCount{"G_Purchases_shown_interstitial_count", 0};

    // Completes the lists that have a record for each hero, currency or game mode.
    void Init();
    void PostPrefsOverride() { IceBaseFlowState.PostPrefsOverride(); }

    template <typename Visit>
    void Fields(Visit&& field) {
        field("LevelManagerState", LevelManagerState);
        field("CoreLoopFlowState", CoreLoopFlowState);
        field("MissionFlowState", MissionFlowState);
        field("EventFlowState", EventFlowState);
        field("MissionsManagerState", MissionsManagerState);
        field("HeroManagerState", HeroManagerState);
        field("TutorialState", TutorialState);
        field("AdaptiveDifficultyState", AdaptiveDifficultyState);
        field("CharacterState", CharacterState);
        field("PlayerInventoryItemsState", PlayerInventoryItemsState);
        field("CurrencyState", CurrencyState);
        field("HostagesState", HostagesState);
        field("LevelEventWrapperState", LevelEventWrapperState);
        field("RewardGeneratorState", RewardGeneratorState);
        field("ProposalManagerState", ProposalManagerState);
        field("QuestsState", QuestsState);
        field("SpecialOfferState", SpecialOfferState);
        field("EventsCalendarState", EventsCalendarState);
        field("BattlePassState", BattlePassState);
        field("IceBaseEventState", IceBaseEventState);
        field("IceBaseFlowState", IceBaseFlowState);
        field("ShownInterstitialCount", ShownInterstitialCount);
    }
};

}  // namespace game
