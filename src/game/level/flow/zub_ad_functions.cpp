#include "game/level/flow/zub_ad_functions.h"

#include "game/base/log.h"
#include "game/base/timer_service.h"
#include "game/core/features/live_events.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_flow.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/rate_us_screen.h"

namespace game {
namespace {
constexpr const char* kPlace = "ad_interstitial_endlevel";
constexpr float kDelayAtFirstLevel = 0.75f, kDelay = 1.5f;  // seconds after the intro began
}  // namespace

void ZubAdsManager::TryShowInterstitial(const std::string& place, bool rateUsShowed,
                                        const std::function<void()>& onComplete) {
    if (rateUsShowed && ZubWrapper::IsInterstitialAvailable(place)) {
        DLog::Log("Interstitial!!!", DLog::Level::Verbose);
        ZubWrapper::ShowInterstitial(place, onComplete);
    } else {
        DLog::Log("NoInter!!!", DLog::Level::Verbose);
        if (onComplete) onComplete();
    }
}

void ZubAdFunctions::ShowInterstitial() {
    ZubAdsManager::TryShowInterstitial(kPlace, UIRateUsScreen::IsRateShown(), nullptr);
}

void ZubAdFunctions::ShowInterstitialAtEnd(const std::function<void()>& onShown) {
    // After a floor of the tower a second request is ignored: the first one has called its `onShown` already.
    if (showedInterAtLevelEnd_ && CurrentFlow() == LevelFlowType::EventTower) return;
    showedInterAtLevelEnd_ = true;
    if (onShown) onShown();
    ShowInterstitial();
}

bool ZubAdFunctions::ShouldShowInterstitialOnIntro(LevelFlowType currentLevelFlowType) {
    EventType event;
    return !showedInterAtLevelEnd_ && !isExitFromEvent_ &&
           !LevelManagerState::TryCalculateEventType(currentLevelFlowType, event);
}

void ZubAdFunctions::OnCreated() {
    GetComponent<LevelFlowController>()->EventIntroStarted.Add(
        this, [this] { StartRoutine([this] { return OnIntro(); }); });
    LiveEvents::EventTowerExiting.Add(this, &ZubAdFunctions::ExitFromEvent);
}

Routine ZubAdFunctions::OnIntro() {
    const LevelManager& levels = *LevelManager::instance;
    // The report writes a saved value. It comes before the first wait, since the game is saved in this tick
    // anyway, and all saves of a tick are one write.
    if (CurrentFlow() == LevelFlowType::Core)
        LevelEventWrapper::TrackLevelStarted(levels.GetLevelLinearIndex() + 1);
    co_await NextTick();
    if (!UIRateUsScreen::IsRateShown() && !levels.IsTutorial()) UIRateUsScreen::FakeRateUsActivation();
    ZubWrapper::ShowBanner();
    co_await NextTick();
    if (ShouldShowInterstitialOnIntro(CurrentFlow())) {
        SingletonTimer::AddTimer(levels.CurrentLevelIndex() == 0 ? kDelayAtFirstLevel : kDelay, this,
                                 &ZubAdFunctions::ShowInterstitial);
    } else {
        showedInterAtLevelEnd_ = false;
        isExitFromEvent_ = false;
    }
}

}  // namespace game
