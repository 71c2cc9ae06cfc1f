#pragma once
#include <array>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/widgets/button.h"

namespace game {

// The buttons of the ice-base screen. Those in the middle depend on the level: play it, play it or skip it
// for gems, or none when all levels are won.
class UIIceBaseScreenButtons final : public Component {
public:
    enum class Kind { Back = 0, Play = 1, AutocompleteLevel = 2 };
    Event<Kind> Click;

    Ref<CanvasGroup> mainCanvasGroup;
    Ref<UIButton> backButton, onboardingButton;
    Ref<SceneObject> playParent;              // holds the next two
    Ref<UIButton> playButton, noCardsButton;  // with a play card, and without one
    Ref<UIButton> autocompleteLevelButton;
    Ref<Text> levelAutocompletePriceLabel;
    Ref<SceneObject> completedRoot;

    void Init();
    void ActivatePlay(bool animated) { SetGroupActive(playGroup_, animated); }
    void ActivateLevelAutocomplete(int levelAutocompletePrice, bool animated);
    void ActivateCompleted(bool animated) { SetGroupActive(completedGroup_, animated); }
    void SetCardsAvailable(bool areCardsAvailable);
    bool IsAnimating() const { return change_.Running(); }
    void Hide();
    Routine ShowRoutine();
    Routine WaitForOnboardingButtonClickRoutine();

private:
    using Group = std::vector<Ref<SceneObject>>;
    void SetGroupActive(const Group& group, bool animated);

    Group playGroup_, levelAutocompleteGroup_, completedGroup_;
    Tween change_;
};

}  // namespace game
