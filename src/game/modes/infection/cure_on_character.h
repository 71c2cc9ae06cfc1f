#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class CurePickup;

// Lets the hero carry one cure. He needs both hands for it, so he drops it when he attacks.
class CureOnCharacter final : public SingletonMono<CureOnCharacter> {
public:
    Event<bool> EventCureStateUpdated;  // whether the hero carries a cure now

    bool HasCure() const { return hasCure_; }
    bool TakeCure(CurePickup& cure);  // false if the hero can't take it now
    void SetNoCure();
    void SpendCure();
    void DropCure();

    void OnStarted() override;
    void OnFrame() override;

private:
    static bool IsAttacking();
    void SetCarrying(bool carrying);

    Ref<SceneObject> carryingPos_;
    Ref<CurePickup> cure_;
    bool hasCure_ = false;
};

}  // namespace game
