#pragma once
#include <functional>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/singletons.h"
#include "game/enemies/bosses/bossable.h"

namespace game {

// Finds the boss of the level, shows him to the player and starts his fight.
class BossFightController final : public SingletonMono<BossFightController> {
public:
    Event<> EventIntroEnded;
    static inline Event<> EventFightStarted;  // raised just before the boss begins to fight

    // Plays the level's intro and calls `onEnd` when it is over. When this is empty, there is no intro.
    std::function<void(std::function<void()> onEnd)> playIntro;

    static IBossable* Boss() { return instance ? instance->boss_.Get() : nullptr; }
    bool TryFindBoss();  // keeps the first boss that it finds

    void StartIntro();
    void OnLevelStart();  // starts the boss's fight, only once; runs by itself when play begins

    void OnStarted() override;

private:
    InterfaceRef<IBossable> boss_;
    bool fights_ = false;
};

}  // namespace game
