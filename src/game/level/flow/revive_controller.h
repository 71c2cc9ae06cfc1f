#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"

namespace game {

enum class ReviveResultKind {
    PerformedForGems = 0,
    PerformedForRewardedVideo = 1,
    SkippedByCloseButton = 2,
    SkippedByClaimTimer = 3,
};
inline bool IsPerformed(ReviveResultKind kind) {
    return kind == ReviveResultKind::PerformedForGems || kind == ReviveResultKind::PerformedForRewardedVideo;
}

struct ReviveResult {
    ReviveResultKind Kind;
    int ReviveIndex;  // revives before this one in the level
};

// Offers a hero who died in a live event his life back, for gems or an advert, while a countdown runs.
class ReviveController final : public SingletonMono<ReviveController> {
public:
    // The offer on the screen.
    struct Model {
        int GemPrice = 0;
        int CloseButtonAppearDelay = 0;  // seconds
        int ClaimDuration = 0;           // seconds
        float ClaimTimePassed = 0;       // seconds
        bool IsRewardedVideoReviveAvailable = false;
        game::EventType EventType = game::EventType::None;
    };

    Event<ReviveController&, int> ReviveFlowInitiated;  // with the number of revives so far
    Event<ReviveController&, const ReviveResult&> ReviveFlowResultAcquired;

    void InitiateReviveFlow(EventType eventType);
    void StopFlow();  // withdraws the offer without a result, when the level is lost
    const Model& GetModel() const { return model_; }

private:
    enum class FlowState { Choosing, Advert, GemShop };

    Routine RunFlow();
    void OnGemButtonClicked();
    void OnGemsPopupHidden();
    void OnPrepareAdShow() { flowState_ = FlowState::Advert; }
    void OnAdWatchResultAcquired(bool watched);
    void OnCloseButtonClicked();
    void StopFlowWithResult(ReviveResultKind kind);
    void OnRevivePopupHidden();
    void RaiseResult(ReviveResultKind kind);

    Model model_;
    RoutineHandle flow_;
    FlowState flowState_ = FlowState::Choosing;
    ReviveResultKind latestResult_ = ReviveResultKind::SkippedByCloseButton;
    int performedReviveCount_ = 0;
};

}  // namespace game
