#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// Opens the quests from the main menu, and hops until new ones have been looked at.
class UIQuestButton final : public Component {
public:
    Ref<SceneObject> notificationIcon;
    Ref<SceneObject> seen;  // what hops

    void Click();

    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnQuestsHiding();
    Routine BounceRoutine();

    bool isBouncing_ = false;
};

}  // namespace game
