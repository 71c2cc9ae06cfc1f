#pragma once
#include "game/base/singletons.h"

namespace game {

class UILevelProgessNode;

// Owns the strip that shows the pack's levels. The mode says whether it is wanted; windows switch it off and
// on in between.
class LevelProgressNodeHandler final : public SingletonMono<LevelProgressNodeHandler> {
public:
    Ref<UILevelProgessNode> levelProgressNode;

    void ShowProgressBar(bool finished);  // `finished`: this level has just been won
    void HideProgressBar();
    void MakeRoom();                    // hides the strip quickly, as something else appears in its place
    static void HideProgressBarSoon();  // hides the strip a second later
    void SetNodeActive(bool active);
    void EnableNode();
    void DisableNode();

    void OnCreated() override;

private:
    void OnWindowWants(bool enabled) { enabled ? EnableNode() : DisableNode(); }

    bool needToShow_ = false;
};

}  // namespace game
