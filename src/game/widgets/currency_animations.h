#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// How the icons of a reward fly to their counter: `flyOut(i)` when icon i sets off, `flyIn(i)` when it lands.
using CurrencyFlight =
    std::function<Routine(std::vector<Ref<SceneObject>> icons, Vec3 from, Vec3 destination,
                          std::function<void(int)> flyOut, std::function<void(int)> flyIn)>;

// The ways in which the icons of a reward fly to their counter. Most end while the last icons still fly.
// An icon that lands is deactivated.
//
//     RewardManager::ShowRewardItemRoutine(item, from, CurrencyAnimations::Circle);
class CurrencyAnimations {
public:
    static const CurrencyFlight None;    // no flight; all arrive at once
    static const CurrencyFlight Simple;  // one after the other, straight
    static const CurrencyFlight Circle;  // scatter first, then fly in a swarm
    static const CurrencyFlight CircleFast;
    static const CurrencyFlight SmallCircle;
    static const CurrencyFlight Sequence;  // the next sets off when one has landed
};

}  // namespace game
