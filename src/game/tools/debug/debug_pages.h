#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class UIDebugGroup;

// Fills the pages of the debug menu with the switches and buttons of most features, and acts on its hotkeys.
class DebugPages final : public Component {
public:
    void OnStarted() override { StartRoutine(Build()); }

private:
    Routine Build();
    void ListenToHotkeys();

    void BuildContracts(UIDebugGroup* page);
    void BuildGameplay(UIDebugGroup* page);
    void BuildView();
    void BuildLanguages(UIDebugGroup* page);
    void BuildCamera(UIDebugGroup* page);
    void BuildDifficulty(UIDebugGroup* page);
    void BuildInventory(UIDebugGroup* page);
    void BuildQuests(UIDebugGroup* page);
    void BuildEvents(UIDebugGroup* page);
    void BuildTests(UIDebugGroup* page);

    void OnPreDamage(float& damage) const {
        if (godModeActivated_) damage = 0;
    }

    bool godModeActivated_ = false;
    int debugPackIndex_ = 1;  // the contract to load
};

}  // namespace game
