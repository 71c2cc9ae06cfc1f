#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// The main menu's button for the quests. It bounces until the player has looked at new ones.
class UIQuestButton final : public Component {
public:
    Ref<SceneObject> notificationIcon;
    Ref<SceneObject> seen;  // the visible part, which bounces

    void Click();

    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnQuestsHiding();
    Routine BounceRoutine();

    bool isBouncing_ = false;
};

}  // namespace game
