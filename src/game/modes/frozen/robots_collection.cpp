#include "game/modes/frozen/robots_collection.h"

#include <algorithm>

namespace game {

const Template* RobotsCollection::GetRobotPrefab(LockColorType color) const {
    const auto found = std::ranges::find(robots, color, &Robot::Color);
    return found == robots.end() ? nullptr : found->RobotPrefab;
}

std::shared_ptr<Sprite> RobotsCollection::GetRobotSprite(LockColorType color) const {
    const auto found = std::ranges::find(robotsSprites, color, &UIRobotSprites::Color);
    return found == robotsSprites.end() ? nullptr : found->Sprite;
}

}  // namespace game
