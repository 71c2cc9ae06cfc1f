#pragma once
#include <span>

#include "game/modes/frozen/robots_collection.h"
#include "game/modes/frozen/rolling_slots.h"

namespace game {

// Provides the pictures for the reels of UIRollingSlots.
class UIRollingSlotDataGenerator {
public:
    virtual ~UIRollingSlotDataGenerator() = default;
    virtual const std::vector<UIRollingSlots::UISlotData>& GetSlotsData() const = 0;
};

// Makes a reel for each lock. Each shows all robots in a random order, and stops on the lock's robot.
class UIRobotsRollingSlotsDataGenerator final : public UIRollingSlotDataGenerator {
public:
    void Init(std::vector<RobotsCollection::UIRobotSprites> robotSprites, const Template& card,
              std::span<const LockColorType> lockColors, SceneObject& parent);
    const std::vector<UIRollingSlots::UISlotData>& GetSlotsData() const override { return slotsData_; }

private:
    static UIRollingSlots::UISlotData GetSlotData(std::vector<RobotsCollection::UIRobotSprites>& robotSprites,
                                                  const Template& card, LockColorType lockColor,
                                                  SceneObject& parent);

    std::vector<UIRollingSlots::UISlotData> slotsData_;
};

}  // namespace game
