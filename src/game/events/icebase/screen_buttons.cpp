#include "game/events/icebase/screen_buttons.h"

#include "game/ui/transition/ui_tween_factory.h"

namespace game {

void UIIceBaseScreenButtons::Init() {
    playGroup_ = {playParent};
    levelAutocompleteGroup_ = {playParent, &autocompleteLevelButton->Object()};
    completedGroup_ = {completedRoot};
    const auto bind = [this](UIButton& button, Kind kind) {
        button.Clicked.Add(this, [this, kind] { Click(kind); });
    };
    bind(*backButton, Kind::Back);
    bind(*playButton, Kind::Play);
    bind(*noCardsButton, Kind::Play);
    bind(*autocompleteLevelButton, Kind::AutocompleteLevel);
}

void UIIceBaseScreenButtons::ActivateLevelAutocomplete(int levelAutocompletePrice, bool animated) {
    levelAutocompletePriceLabel->text = std::to_string(levelAutocompletePrice);
    SetGroupActive(levelAutocompleteGroup_, animated);
}

void UIIceBaseScreenButtons::SetGroupActive(const Group& group, bool animated) {
    tween::Kill(this);
    Group others;
    for (const Group* other : {&playGroup_, &levelAutocompleteGroup_, &completedGroup_})
        if (other != &group) others.insert(others.end(), other->begin(), other->end());
    if (!animated) {
        const auto set = [](const Group& parts, bool isActive) {
            for (const Ref<SceneObject>& part : parts) {
                part->SetActive(isActive);
                part->SetLocalScale(UiTweenFactory::GetTargetOvershotActivationChangeScale(isActive));
            }
        };
        set(others, false);
        set(group, true);  // comes last, since some parts belong to both groups
        return;
    }
    Sequence change(&Object());
    change.SetId(this);
    for (const Ref<SceneObject>& part : others)
        change.Insert(0, UiTweenFactory::ChangeActivationWithOvershot(*part, false));
    for (const Ref<SceneObject>& part : group)
        change.Insert(UiTweenFactory::Duration, UiTweenFactory::ChangeActivationWithOvershot(*part, true));
    change_ = change;
}

void UIIceBaseScreenButtons::SetCardsAvailable(bool areCardsAvailable) {
    playButton->Object().SetActive(areCardsAvailable);
    noCardsButton->Object().SetActive(!areCardsAvailable);
}

void UIIceBaseScreenButtons::Hide() { mainCanvasGroup->alpha = 0; }
Routine UIIceBaseScreenButtons::ShowRoutine() {
    co_await UiTweenFactory::ScaleFadeActivation(*mainCanvasGroup, true);
}

Routine UIIceBaseScreenButtons::WaitForOnboardingButtonClickRoutine() { co_await ClickOn(*onboardingButton); }

}  // namespace game
