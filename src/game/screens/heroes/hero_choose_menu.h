#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/core/types/hero_id.h"
#include "game/widgets/button.h"

namespace game {

class HeroSO;
class UIHeroChooseElement;

// All heroes on cards, two in a row.
class UIHeroChooseMenu final : public Component {
public:
    static constexpr int HeroesPerRow = 2;
    static inline Event<HeroType> EventChosen;
    static inline Event<> EventClosed;
    static inline Event<> EventAppeared;

    const Template* cardTemplate = nullptr;  // with a UIHeroChooseElement
    Ref<RectTransform> contentTransform;
    Ref<Text> heroesAmountText;
    Ref<UIButton> backButton;
    Ref<CanvasGroup> wholeCanvasGroup;
    Ref<ScrollView> scrollRect;
    float cardGap = 0;  // canvas units

    void Build(const std::vector<const HeroSO*>& heroesToChoose, HeroType selectedHero, int tokens);
    void RefreshVisual(HeroType selectedHero, int tokens);
    void Appear();
    void DisappearInstant();
    Routine DisappearWithAnimationCoroutine(HeroType hero);  // zooms into the hero's card
    void DestroyElements();
    Routine UnlockRoutine(HeroType hero);  // shows how the lock on the hero's card breaks
    UIHeroChooseElement* GetElement(HeroType hero) const;
    int FindElementIndex(HeroType hero) const;  // -1 for none
    void RemoveAllNotifications();
    Routine ScrollToHero(float fraction);  // 0: to the top of the list, 1: to its end
    // The fraction with which ScrollToHero shows a card; 0 when there is nothing to scroll.
    static float ScrollFraction(int index, int cards);

private:
    void Choose(HeroType hero) { EventChosen(hero); }

    std::vector<Ref<UIHeroChooseElement>> elements_;
    HeroType selectedHero_ = kNoHero;
    int tokens_ = 0;
};

}  // namespace game
