#pragma once
#include <optional>

#include "engine/canvas/text.h"
#include "game/core/save/user_metadata.h"
#include "game/ui/window/popup.h"

namespace game {

// Shows how far the player got on this device and in his account, and lets him choose which of the two games
// to go on with. CloudMenu opens the window and listens for the choice.
class UILinkAccountWindow final : public UIPopup {
public:
    struct Model {
        std::optional<UserMetadata> CloudData, LocalData;
    };
    struct Side {
        // How long ago this game was last played, and what it holds.
        Ref<Text> played, packIndex, level, heroCount, gems;
        Ref<UIButton> choose;
    };

    static inline Event<> CloudSaveClicked, LocalSaveClicked;

    Side cloud, local;

    void Init() override;
    void Build() override;
    CounterStates GetCountersState() override;

private:
    void ChooseCloud();
    void ChooseLocal();

    Model model_;
};

}  // namespace game
