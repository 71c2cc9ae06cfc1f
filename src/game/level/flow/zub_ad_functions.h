#pragma once
#include <functional>
#include <string>

#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/run_value.h"
#include "game/core/types/flow_types.h"

namespace game {

struct ZubAdsManager {
    // `onComplete` comes when the advert is closed; at once when there is none. Nobody sees one before he was
    // asked for a rating.
    static void TryShowInterstitial(const std::string& place, bool rateUsShowed,
                                    const std::function<void()>& onComplete);
};

// When adverts between levels come: after the last level of a pack, or else shortly after the next level's
// intro. Live events have none after their intros.
class ZubAdFunctions final : public Component {
public:
    // Goes on with `onShown` at once; the advert covers the load of the next level.
    static void ShowInterstitialAtEnd(const std::function<void()>& onShown);
    static bool ShouldShowInterstitialOnIntro(LevelFlowType currentLevelFlowType);

    static bool IsExitFromEvent() { return isExitFromEvent_; }  // the player has just left a live event
    static void ExitFromEvent() { isExitFromEvent_ = true; }

    void OnCreated() override;

private:
    static void ShowInterstitial();
    Routine OnIntro();

    // Both hold until the next intro.
    static inline RunValue<bool> showedInterAtLevelEnd_;
    static inline RunValue<bool> isExitFromEvent_;
};

}  // namespace game
