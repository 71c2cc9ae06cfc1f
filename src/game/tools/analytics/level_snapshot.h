#pragma once
#include <string>

#include "game/base/singletons.h"
#include "game/core/publisher/analytics_utils.h"

namespace game {

// The hero's state (health, weapon, perks) for the analytics reports about a contract's levels.
class ChunksManager final : public SingletonMono<ChunksManager> {
public:
    std::string GetFinishedChunkString() const;
    std::string GetFailedChunkString() const { return GetFinishedChunkString(); }

    static AnalyticsUtils::Map GetPlayerState();
    // Adds the current contract and the hero's skin.
    static AnalyticsUtils::Map AddEventData(AnalyticsUtils::Map map = AnalyticsUtils::Map::object());

    void OnStarted() override;

private:
    int difficulty_ = 0;  // at the level's start
};

}  // namespace game
