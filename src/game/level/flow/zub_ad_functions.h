#pragma once
#include <functional>
#include <string>

#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/run_value.h"
#include "game/core/types/flow_types.h"

namespace game {

struct ZubAdsManager {
    // Calls `onComplete` when the advert is closed, or at once when there is none. There is none while
    // `rateUsShowed` is false, which lasts until the end of the tutorial.
    static void TryShowInterstitial(const std::string& place, bool rateUsShowed,
                                    const std::function<void()>& onComplete);
};

// Shows the adverts between levels: after the last level of a pack and after each level of the tower event,
// or else shortly after the next level's intro has begun. Live events have none then.
class ZubAdFunctions final : public Component {
public:
    // Calls `onShown` at once, so that the next level is loaded behind the advert.
    static void ShowInterstitialAtEnd(const std::function<void()>& onShown);
    static bool ShouldShowInterstitialOnIntro(LevelFlowType currentLevelFlowType);

    static bool IsExitFromEvent() { return isExitFromEvent_; }  // the player has just left the tower event
    static void ExitFromEvent() { isExitFromEvent_ = true; }

    void OnCreated() override;

private:
    static void ShowInterstitial();
    Routine OnIntro();

    // Both are reset when the next intro has begun.
    static inline RunValue<bool> showedInterAtLevelEnd_;
    static inline RunValue<bool> isExitFromEvent_;
};

}  // namespace game
