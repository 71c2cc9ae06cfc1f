#pragma once
#include "game/level_content/devices/character_enter_zone.h"
#include "game/level_content/devices/device_disabler.h"

namespace engine {
class WorldText;
}

namespace game {

class MiniGame;

// A terminal that switches devices off once the player has solved its puzzle.
class DeviceDisablerMiniGame final : public DeviceDisablerWithTubes {
public:
    std::shared_ptr<MiniGame> minigame;
    Ref<CharacterEnterZone> characterZoneEnter;
    std::vector<Ref<SceneObject>> lockedVisual, unlockedVisual;
    Ref<WorldText> codeText;  // shows the code of a keypad; its parent is the sheet on which it is written

    // No puzzle: the hero only has to step up to the terminal.
    void EnableMiniGameSkip() { skipMiniGame_ = true; }
    void HideCodeText();
    bool ShouldShowCodeText() const;  // true for a keypad
    bool IsCompleted() const { return completed_; }
    void Disable();

    void OnCreated() override;
    void OnStarted() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void StartMiniGame();
    void OnComplete();
    void OnCancel();
    Routine Skip();

    PatientEntry entry_;
    bool skipMiniGame_ = false;
    bool completed_ = false;
};

}  // namespace game
