#include "game/level_content/devices/mini_game_terminal.h"

#include "engine/physics/collider.h"
#include "engine/render/effects/world_text.h"
#include "game/character/character.h"
#include "game/level_content/minigames/code_mini_game.h"

namespace game {

void DeviceDisablerMiniGame::OnCreated() {
    if (const auto* keypad = dynamic_cast<const CodeMiniGame*>(minigame.get()); keypad && codeText) {
        codeText->text = keypad->winCode;
    } else {
        HideCodeText();
    }
    characterZoneEnter->EventEntered.Add<&DeviceDisablerMiniGame::StartMiniGame>(this);
}

void DeviceDisablerMiniGame::OnStarted() {
    DeviceDisablerWithTubes::OnStarted();
    SwitchTubesPowerMode(true);
}

void DeviceDisablerMiniGame::HideCodeText() {
    if (codeText) codeText->Object().Parent()->SetActive(false);
}

bool DeviceDisablerMiniGame::ShouldShowCodeText() const {
    return dynamic_cast<const CodeMiniGame*>(minigame.get()) != nullptr;
}

void DeviceDisablerMiniGame::OnTriggerEnter(Collider& other) { OnTriggerStay(other); }

void DeviceDisablerMiniGame::OnTriggerStay(Collider& other) {
    if (completed_) return;
    if (!skipMiniGame_) return entry_.Stay(*characterZoneEnter, other);
    if (other.GetComponent<Character>()) StartRoutine(Skip());
}

void DeviceDisablerMiniGame::OnTriggerExit(Collider& other) { entry_.Leave(*characterZoneEnter, other); }

Routine DeviceDisablerMiniGame::Skip() {
    co_await NextTick();
    if (completed_) co_return;  // an earlier physics step had started this routine, too
    OnComplete();
    minigame->RaiseEventCompleted();
}

void DeviceDisablerMiniGame::StartMiniGame() {
    if (skipMiniGame_) return;
    minigame->EventCompleted.AddOnce<&DeviceDisablerMiniGame::OnComplete>(this);
    minigame->EventCanceled.AddOnce<&DeviceDisablerMiniGame::OnCancel>(this);
    minigame->Appear();
}

void DeviceDisablerMiniGame::OnComplete() {
    if (completed_) return;
    characterZoneEnter->IsEnabled = false;
    characterZoneEnter->ExitZone();
    characterZoneEnter->Disable();
    Disable();
    completed_ = true;
}

void DeviceDisablerMiniGame::OnCancel() { characterZoneEnter->ExitZone(); }

void DeviceDisablerMiniGame::Disable() {
    PowerOffTubes();
    for (const Ref<SceneObject>& shown : lockedVisual) shown->SetActive(false);
    for (const Ref<SceneObject>& shown : unlockedVisual) shown->SetActive(true);
    DisableTargets();
}

}  // namespace game
