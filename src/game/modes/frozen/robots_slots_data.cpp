#include "game/modes/frozen/robots_slots_data.h"

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/scene/world.h"
#include "game/base/collection_ext.h"
#include "game/base/random_ext.h"

namespace game {

void UIRobotsRollingSlotsDataGenerator::Init(std::vector<RobotsCollection::UIRobotSprites> robotSprites,
                                             const Template& card, std::span<const LockColorType> lockColors,
                                             SceneObject& parent) {
    slotsData_.clear();
    for (const LockColorType color : lockColors)
        slotsData_.push_back(GetSlotData(robotSprites, card, color, parent));
}

UIRollingSlots::UISlotData UIRobotsRollingSlotsDataGenerator::GetSlotData(
    std::vector<RobotsCollection::UIRobotSprites>& robotSprites, const Template& card,
    LockColorType lockColor, SceneObject& parent) {
    Shuffle(robotSprites);
    UIRollingSlots::UISlotData data;
    data.TargetItem = FindIndex(robotSprites, [=](const auto& robot) { return robot.Color == lockColor; });
    for (const RobotsCollection::UIRobotSprites& robot : robotSprites) {
        SceneObject& item = Instantiate(card, &parent);
        for (const SceneObject* child : item.Children())
            if (Image* picture = child->GetComponentInChildren<Image>(true)) {
                picture->sprite = robot.Sprite;
                break;
            }
        data.Items.push_back(item.GetComponent<RectTransform>());
    }
    return data;
}

}  // namespace game
