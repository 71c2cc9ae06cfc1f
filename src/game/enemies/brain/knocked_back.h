#pragma once
#include "game/enemies/brain/module_kinds.h"

namespace game {

// Base of guards whom a hit knocks back. Until he stands again, such a guard ignores the alarm, cameras and
// blasts, but not a noise close by.
template <typename Master>
class KnockedBack : public Master {
public:
    void Alert(Vec3 position) override {
        if (!InPhase()) Master::Alert(position);
    }
    void HearGuaranteed(Vec3 position) override {
        if (!InPhase()) Master::HearGuaranteed(position);
    }
    void OnStarted() override {
        Master::OnStarted();
        phases_ = this->template GetComponent<BossPhasesModFSM>();
    }

protected:
    bool InPhase() const { return this->IsCurrent(phases_.Get()); }
    void KnockBack(Vec3 impulse) {
        this->SwitchCurrent(phases_.Get());
        phases_->Hit(impulse);
        hitPosition_ = this->Position();
    }
    // Runs the phase until it is finished. Then the enemy investigates the place `thenHears`, as if he had
    // heard a noise there.
    void ActPhase(float delta, Vec3 thenHears) {
        if (!phases_->IsFinished()) return phases_->Act(delta);
        this->attackMod_->ResetFieldOfView();
        this->SwitchCurrent(this->hearMod_.Get());
        this->HearGuaranteed(thenHears);
    }

    Ref<BossPhasesModFSM> phases_;
    Vec3 hitPosition_{0};  // where the enemy stood when he was last knocked back
};

}  // namespace game
