#pragma once
#include "engine/core/fields.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"

namespace game {

// The saved game, by feature. Constructing it makes its parts the ones that each feature reaches as
// CurrencyState::instance and so on.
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

    FIELDS(LevelManagerState, CoreLoopFlowState, MissionFlowState, EventFlowState, MissionsManagerState,
           HeroManagerState, TutorialState, AdaptiveDifficultyState, CharacterState,
           PlayerInventoryItemsState, CurrencyState, HostagesState, LevelEventWrapperState,
           RewardGeneratorState, ProposalManagerState, QuestsState, SpecialOfferState, EventsCalendarState,
           BattlePassState, IceBaseEventState, IceBaseFlowState, ShownInterstitialCount)
};

}  // namespace game
