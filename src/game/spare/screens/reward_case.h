#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ChestMotion;

// A chest that only opens and disappears; for scenes that show one without a reward screen.
class UIRewardCase : public Component {
public:
    Event<> EventCaseOpened, EventCaseClosed;
    Ref<ChestMotion> animator;
    Ref<ParticleSystem> particles;

    bool Active() const;
    void SetActive(bool active);
    void SetVisibility(bool visible);
    void AnimationCaseOpened();
    virtual void OpenCase();
    virtual Routine HideCase();

    void OnCreated() override;
};

}  // namespace game
