#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/image.h"
#include "game/core/types/game_mode_type.h"
#include "game/events/icebase/levels_progress_view.h"
#include "game/events/icebase/screen_buttons.h"
#include "game/ui/window/window.h"

namespace game {

class LocalTimer;
class UIEventCardsView;
class UITimerWidget;

// The picture and the number of the level that comes next.
class UIIceBaseLevelView final : public Component {
public:
    struct GameModeRootsBinding {
        game::GameModeType GameModeType;
        std::vector<Ref<SceneObject>> Roots;  // shown for this mode
    };
    Ref<Image> bannerImage;
    Ref<Text> header;
    std::vector<GameModeRootsBinding> gameModeRootsBindings;

    void SetPackPosition(int levelIndex, int levelCount);
    void SetGameMode(game::GameModeType gameModeType, std::shared_ptr<Sprite> bannerSprite);
};

// The map of the frozen base. IceBaseScreenController runs it.
class UIIceBaseScreen final : public UIWindow {
public:
    Ref<CanvasGroup> screenCanvasGroup;
    Ref<UITimerWidget> eventTimerWidget;
    Ref<UIEventCardsView> CardsView;
    Ref<UIIceBaseLevelView> SelectedLevelView;
    Ref<UIIceBaseLevelsProgressView> LevelsProgressView;
    Ref<UIIceBaseScreenButtons> Buttons;

    void SetEventTimer(LocalTimer& timer);
    void SetEventTimerActive(bool isActive);
    Routine FadeIn(bool animated);
    Routine ShowControlsRoutine();
    Routine DisappearRoutine();

    void Init() override;
    void Build() override {}
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

// Explains the event, at the first visit in each cycle and when the player taps the question mark.
class UIIceBaseOnboardingPopup final : public UIWindow {
public:
    Ref<CanvasGroup> mainCanvasGroup;
    Ref<UIButton> playButton;
    Ref<UITimerWidget> eventTimerWidget;
    std::vector<Ref<CanvasGroup>> descriptionCanvasGroups;  // in the order of their appearance

    void SetEventTimer(LocalTimer& timer);
    void SetEventTimerActive(bool isActive);
    Routine WaitForPlayButtonClickRoutine();

    void Init() override { mainCanvasGroup->alpha = 0; }
    void Build() override {}
    bool IsPopup() const override { return true; }
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;
};

}  // namespace game
