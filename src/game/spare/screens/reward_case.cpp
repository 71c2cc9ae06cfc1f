#include "game/spare/screens/reward_case.h"

#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"
#include "game/screens/rewards/chest_motion.h"
#include "game/widgets/figure_window.h"

namespace game {

void UIRewardCase::OnCreated() { animator->TopOpened.Add<&UIRewardCase::AnimationCaseOpened>(this); }

bool UIRewardCase::Active() const { return Object().ActiveSelf(); }
void UIRewardCase::SetActive(bool active) { Object().SetActive(active); }
void UIRewardCase::SetVisibility(bool visible) { SetSeenOnStage(Object(), visible); }

void UIRewardCase::OpenCase() { animator->Open(); }

void UIRewardCase::AnimationCaseOpened() {
    EventCaseOpened();
    particles->Play();
}

Routine UIRewardCase::HideCase() {
    animator->Freeze();
    co_await Seconds(0.1f);
    tween::Scale(Object(), 0.25f, 0.3f).SetEase(Ease::InBack).OnComplete(this, [this] {
        EventCaseClosed();
        SetActive(false);
    });
}

}  // namespace game
