#pragma once
#include <functional>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/singletons.h"
#include "game/enemies/bosses/bossable.h"

namespace game {

// Finds the boss of the level, shows him to the player and lets him loose.
class BossFightController final : public SingletonMono<BossFightController> {
public:
    Event<> EventIntroEnded;
    static inline Event<> EventFightStarted;  // whoever shows a boss's health begins now

    // Plays the intro of the level and calls back when it is over. Without one it is over at once.
    std::function<void(std::function<void()> onEnd)> playIntro;

    static IBossable* Boss() { return instance ? instance->boss_.Get() : nullptr; }
    bool TryFindBoss();  // once found he stays it

    void StartIntro();
    void OnLevelStart();  // his fight begins, at the latest with the play

    void OnStarted() override;

private:
    InterfaceRef<IBossable> boss_;
    bool fights_ = false;
};

}  // namespace game
