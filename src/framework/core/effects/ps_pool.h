#pragma once
#include "framework/game.h"
#include "framework/singletons.h"

namespace game {

// The short particle effects that many features share.
enum class PSType {
    Blood = 0,
    Reflection = 1,
    Key = 2,
    Money = 3,
    Gold = 4,
    Tokens = 5,
    SurvivalExperience = 6,
    RobotBlood = 7,
};

// Keeps them ready, so that none has to be built while the game runs.
class PSPool : public SingletonMono<PSPool> {
public:
    // Plays the effect there; under a parent it moves along with it. Nothing happens in a scene without a
    // pool.
    static void Play(PSType psType, Vec3 position, Quat rotation = kNoRotation,
                     SceneObject* parent = nullptr);
};

}  // namespace game
