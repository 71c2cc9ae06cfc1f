#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class CurePickup;

// Lets the hero carry one cure. He has no hand free for his weapon then: when he strikes, he drops it.
class CureOnCharacter final : public SingletonMono<CureOnCharacter> {
public:
    Event<bool> EventCureStateUpdated;  // whether he has one now

    bool HasCure() const { return hasCure_; }
    bool TakeCure(CurePickup& cure);  // false: he cannot now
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
