#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/types/flow_types.h"
#include "game/economy/heroes/hero_so.h"
#include "game/widgets/button.h"

namespace game {

class UIHeroStar;
class UILock;

// The card of one hero.
class UIHeroChooseElement final : public Component {
public:
    // How far the player is on the way to a hero.
    struct Progress {
        int done, goal;
    };
    struct UIMissionProgress {
        Ref<SceneObject> missionsParts;
        Ref<Image> progress;
        Ref<Text> progressText;

        void SetActive(bool active) const;
        void Show(Progress progress) const;
    };
    // The progress of a hero who is paid for in shards of a live event.
    struct UIEventProgress {
        Ref<SceneObject> eventParts;
        Ref<Image> progressBar;
        Ref<SceneObject> progressBarRoot;
        Ref<Text> progressTextBar;
        Ref<Image> cardGlowLocked, cardGlowUnlocked, backGradient;
        Ref<Image> shardsIcon;
        Ref<Text> progressTextShards;

        void SetState(bool shown, bool locked) const;
        void UpdateValue(bool locked, int held, int goal) const;
    };
    struct HeroRarityGround {
        HeroSO::RarityType rarity;
        Color top, below;
    };

    Color lockedColor = kWhite;  // of the portrait
    std::vector<Ref<UIHeroStar>> stars;
    Ref<Image> bgImage, heroImage;
    Ref<UILock> uiLock;
    Ref<SceneObject> notifyImage;
    Ref<Image> blickImage;
    Ref<Text> nameText;
    Ref<UIButton> chooseButton;
    std::vector<HeroRarityGround> unselectedBackground, selectedBackground;
    UIMissionProgress missionProgress;
    UIEventProgress eventProgress;
    // Returns the progress towards a hero who is won with the daily quests, and nothing for all others.
    std::function<std::optional<Progress>(HeroType)> questProgress;

    Event<HeroType> EventChosen;

    HeroType Hero() const { return heroType_; }
    void Build(int index, const HeroSO& hero);
    void RefreshVisual(bool selected, bool notified);
    void RefreshVisual(bool isLocked, bool selected, bool notified);
    void SetNotify(bool on);
    void LockItem();  // shows the card locked, even when the hero is unlocked
    Routine UnlockAnimation();
    Routine UnlockAnimation(std::function<void()> onEnded);
    Routine PressTheButton();  // shows the button pressed and released, without a click
    void Choose() { EventChosen(heroType_); }

private:
    void BuildProgress();
    void RefreshStars();
    void ShowStars(bool shown) const;

    HeroType heroType_ = kNoHero;
    HeroSO::RarityType rarity_ = HeroSO::RarityType::Normal;
    int elementIndex_ = 0;
    EventType shardsEvent_ = EventType::None;
};

}  // namespace game
