#pragma once
#include <functional>
#include <memory>

#include "game/level_content/devices/character_enter_zone.h"

namespace game {

class MiniGame;

// A safe. When the player solves its puzzle, the hero gets what is in it.
class SafeChestGiver final : public Component {
public:
    std::shared_ptr<MiniGame> minigame;
    float openDoorAngle = 110;  // degrees
    Ref<CharacterEnterZone> characterZoneEnter;
    Ref<SceneObject> doorTransform;
    std::function<void()> giveItem;  // gives the hero what is in the safe

    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override { OnTriggerStay(other); }
    void OnTriggerStay(Collider& other) override { entry_.Stay(*characterZoneEnter, other); }
    void OnTriggerExit(Collider& other) override { entry_.Leave(*characterZoneEnter, other); }

private:
    void StartMinigame();
    void OnComplete();
    void OnCancel();

    PatientEntry entry_;
};

}  // namespace game
