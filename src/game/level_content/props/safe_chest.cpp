#include "game/level_content/props/safe_chest.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/level_content/minigames/mini_game.h"

namespace game {

void SafeChestGiver::OnCreated() {
    characterZoneEnter->EventEntered.Add<&SafeChestGiver::StartMinigame>(this);
}

void SafeChestGiver::StartMinigame() {
    minigame->EventCompleted.AddOnce<&SafeChestGiver::OnComplete>(this);
    minigame->EventCanceled.AddOnce<&SafeChestGiver::OnCancel>(this);
    minigame->Appear();
}

void SafeChestGiver::OnComplete() {
    characterZoneEnter->IsEnabled = false;
    characterZoneEnter->ExitZone();
    if (giveItem) giveItem();
    doorTransform->SetLocalRotation(FromEuler(SetY(ToEuler(doorTransform->Rotation()), openDoorAngle)));
}

void SafeChestGiver::OnCancel() { characterZoneEnter->ExitZone(); }

}  // namespace game
