#include "game/screens/heroes/hero_choose_menu.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/log.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/screens/heroes/hero_choose_element.h"
#include "game/screens/heroes/hero_menu_controller.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kAppearTime = 0.5f;  // seconds
constexpr float kFadeOut = 0.4f, kZoomTime = 0.5f, kZoom = 3;
}  // namespace

void UIHeroChooseMenu::Build(const std::vector<const HeroSO*>& heroesToChoose, HeroType selectedHero,
                             int tokens) {
    DestroyElements();
    const auto unlocked = std::ranges::count_if(
        heroesToChoose, [](const HeroSO* hero) { return HeroManager::instance->IsUnlocked(hero->heroType); });
    heroesAmountText->text = "<size=80>" + std::to_string(unlocked) + "</size>  " +
                             LocalizedConstants::Of.Value() + "  <size=80>" +
                             std::to_string(heroesToChoose.size()) + "</size>";

    const int count = static_cast<int>(heroesToChoose.size());
    for (int i = 0; i < count; ++i) {
        auto& card =
            *Instantiate(*cardTemplate, &contentTransform->Object()).GetComponent<UIHeroChooseElement>();
        const Vec2 cell = card.Object().Rectangle()->Size() + Vec2(cardGap);
        const int rows = (count + HeroesPerRow - 1) / HeroesPerRow;
        contentTransform->SetSizeDelta({contentTransform->SizeDelta().x, static_cast<float>(rows) * cell.y});
        const Vec2 place(static_cast<float>(i % HeroesPerRow) - 0.5f * (HeroesPerRow - 1),
                         -static_cast<float>(i / HeroesPerRow) - 0.5f);
        card.Object().Rectangle()->SetAnchors({0.5f, 1}).SetAnchoredPosition(place * cell);
        card.Build(i, *heroesToChoose[static_cast<size_t>(i)]);
        card.EventChosen.Add<&UIHeroChooseMenu::Choose>(this);
        elements_.push_back(&card);
    }
    scrollRect->SetNormalizedPosition({0, 1});
    RefreshVisual(selectedHero, tokens);
}

void UIHeroChooseMenu::RefreshVisual(HeroType selectedHero, int tokens) {
    selectedHero_ = selectedHero;
    tokens_ = tokens;
    for (const Ref<UIHeroChooseElement>& card : elements_)
        card->RefreshVisual(card->Hero() == selectedHero, HeroMenuController::IsHeroNotified(card->Hero()));
}

void UIHeroChooseMenu::RemoveAllNotifications() {
    for (const Ref<UIHeroChooseElement>& card : elements_)
        card->RefreshVisual(card->Hero() == selectedHero_, false);
}

void UIHeroChooseMenu::DestroyElements() {
    for (const Ref<UIHeroChooseElement>& card : std::exchange(elements_, {}))
        if (card) Destroy(card->Object());
}

int UIHeroChooseMenu::FindElementIndex(HeroType hero) const {
    const auto found = std::ranges::find_if(
        elements_, [=](const Ref<UIHeroChooseElement>& card) { return card->Hero() == hero; });
    return found == elements_.end() ? -1 : static_cast<int>(found - elements_.begin());
}

UIHeroChooseElement* UIHeroChooseMenu::GetElement(HeroType hero) const {
    const int index = FindElementIndex(hero);
    return index < 0 ? nullptr : elements_[static_cast<size_t>(index)].Get();
}

// --- in and out

void UIHeroChooseMenu::Appear() {
    SceneObject& grid = Object();
    tween::Kill(&grid);
    tween::Kill(wholeCanvasGroup.Get());
    grid.SetActive(true);
    grid.Rectangle()->SetPivot(Vec2(0.5f));
    grid.SetLocalScale(1);
    tween::Fade(*wholeCanvasGroup, 1, kAppearTime);
    backButton->Clicked.Clear();
    backButton->Clicked.Add(this, [] { EventClosed(); });
    EventAppeared();
}

void UIHeroChooseMenu::DisappearInstant() {
    if (Object().ActiveSelf()) PlayUiSound(AudioPlace::UI_Button_Click);
    Object().SetActive(false);
}

Routine UIHeroChooseMenu::DisappearWithAnimationCoroutine(HeroType hero) {
    PlayUiSound(AudioPlace::UI_FadeOut);
    RectTransform& grid = *Object().Rectangle();
    if (const UIHeroChooseElement* card = GetElement(hero)) {
        const Vec2 place = grid.ScreenToLocal(card->Object().Rectangle()->CenterOnScreen());
        grid.SetPivot(place / grid.Size() + grid.Pivot());
    }
    const float k = AnimationSpeedParameters::UnlockDisappearK();
    tween::Fade(*wholeCanvasGroup, 0, kFadeOut * k).SetEase(Ease::Linear);
    tween::Scale(Object(), kZoom, kZoomTime * k).SetEase(Ease::InQuad);
    co_await Seconds(kZoomTime * k);
    Object().SetActive(false);
}

// --- a new hero

float UIHeroChooseMenu::ScrollFraction(int index, int cards) {
    const int rows = cards / HeroesPerRow;
    if (rows < 2) return 0;
    return Clamp01(static_cast<float>(index / HeroesPerRow) / static_cast<float>(rows - 1));
}

Routine UIHeroChooseMenu::UnlockRoutine(HeroType hero) {
    Object().SetActive(true);
    RemoveAllNotifications();
    const Ref<UIHeroChooseElement> card = GetElement(hero);
    if (!card) {
        DLog::Error("There's no such hero!!!");
        co_return;
    }
    card->LockItem();
    co_await Seconds(AnimationSpeedParameters::HeroUnlockDelay());
    co_await ScrollToHero(ScrollFraction(FindElementIndex(hero), static_cast<int>(elements_.size())));
    co_await card->UnlockAnimation();
    RefreshVisual(selectedHero_, tokens_);
}

Routine UIHeroChooseMenu::ScrollToHero(float fraction) {
    const float time = AnimationSpeedParameters::UnlockScrollTime();
    scrollRect->SetNormalizedPosition({0, 1});
    tween::ScrollTo(*scrollRect, {0, 1 - fraction}, time);
    co_await Seconds(time);
}

}  // namespace game
