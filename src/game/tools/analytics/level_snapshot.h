#pragma once
#include <string>

#include "game/base/singletons.h"
#include "game/core/publisher/analytics_utils.h"

namespace game {

// What the hero has, as the reports of a contract's levels carry it.
class ChunksManager final : public SingletonMono<ChunksManager> {
public:
    std::string GetFinishedChunkString() const;
    std::string GetFailedChunkString() const { return GetFinishedChunkString(); }

    static AnalyticsUtils::Map GetPlayerState();
    // Where he is and as whom.
    static AnalyticsUtils::Map AddEventData(AnalyticsUtils::Map map = AnalyticsUtils::Map::object());

    void OnStarted() override;

private:
    int difficulty_ = 0;  // with which the level began
};

}  // namespace game
