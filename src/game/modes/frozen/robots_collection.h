#pragma once
#include <memory>
#include <vector>

#include "game/base/game.h"

namespace engine {
struct Sprite;
struct Template;
}  // namespace engine

namespace game {

// The colour of a lock, and of the robot that must die to open it.
enum class LockColorType { Red = 1, Yellow = 2, Green = 3, Blue = 4, Purple = 5 };

// The robot that belongs to each lock's colour, and the robot's picture on the reels of the intro.
struct RobotsCollection {
    struct UIRobotSprites {
        LockColorType Color;
        std::shared_ptr<engine::Sprite> Sprite;
    };
    struct Robot {
        LockColorType Color;
        const Template* RobotPrefab = nullptr;  // has a RobotBossFsm
    };

    std::vector<UIRobotSprites> robotsSprites;
    std::vector<Robot> robots;
    const Template* uiRobotCard = nullptr;  // one card of a reel

    const Template* GetRobotPrefab(LockColorType color) const;                  // null when there is none
    std::shared_ptr<engine::Sprite> GetRobotSprite(LockColorType color) const;  // null when there is none
};

}  // namespace game
