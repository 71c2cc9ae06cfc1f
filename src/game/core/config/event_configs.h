#pragma once
#include <string>
#include <vector>

#include "engine/core/fields.h"

namespace game {

// What a revive in an event's level costs.
struct ReviveConfig {
    int ReviveCloseButtonAppearDelayInSeconds = 0;
    int ReviveClaimDurationInSeconds = 0;
    int MaxReviveIndexForRewardedVideo = 0;  // the last revive, counted from 0, that an advert can pay for
    std::vector<int> ReviveGemPrices;        // of the first revive, the second...; the last one repeats

    FIELDS(ReviveCloseButtonAppearDelayInSeconds, ReviveClaimDurationInSeconds,
           MaxReviveIndexForRewardedVideo, ReviveGemPrices)
};

// Settings that both live events have.
struct EventConfig {
    int ContractIndexToEnable = 0;  // the event opens after this contract
    int ContractIndexToShow = 0;    // the event is announced after this contract
    float DurationInDays = 0;
    float CooldownInDays = 0;
    int MinutesPerCard = 0;
    int GemsPerCard = 0;
    game::ReviveConfig ReviveConfig;

    FIELDS(ContractIndexToEnable, ContractIndexToShow, DurationInDays, CooldownInDays, MinutesPerCard,
           GemsPerCard, ReviveConfig)
};

struct TeslaEventConfig : EventConfig {
    int FreeStartGems = 60;       // given on the first visit each time the event opens
    std::string EventTowersData;  // JSON; empty: the built-in towers
    bool CardsEnabled = false;    // whether each level costs a play card

    template <typename Visit>
    void Fields(Visit&& field) {
        EventConfig::Fields(field);
        field("FreeStartGems", FreeStartGems);
        field("EventTowersData", EventTowersData);
        field("CardsEnabled", CardsEnabled);
    }
};

struct IceBaseEventConfig : EventConfig {
    // Gems for the first skip of a level since the event opened, for the second...
    std::vector<int> LevelAutocompletePrices;

    template <typename Visit>
    void Fields(Visit&& field) {
        EventConfig::Fields(field);
        field("LevelAutocompletePrices", LevelAutocompletePrices);
    }
};

}  // namespace game
