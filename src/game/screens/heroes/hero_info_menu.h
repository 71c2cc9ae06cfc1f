#pragma once
#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/tweens/tween.h"
#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/widgets/button.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ShownHero;
class UIHeroAbility;
class UIHeroRotator;
class UIHeroStar;
class UILock;
class UIMissionsHeroUnlocker;
class UIOnboardingHand;
class UIPopUpNotificator;

// The page of one hero: his figure, his stars with what each of them gives, and the next upgrade. For most of
// what the player wants the page raises events, and UIHeroMenu and HeroMenuController act on them.
class UIHeroInfoMenu final : public Component {
public:
    static inline Event<HeroType> EventSelected;
    static inline Event<HeroType> EventUpgrading;
    // The hero selected before, and the one selected now.
    static inline Event<HeroType, HeroType> EventChanged;
    static inline Event<> EventChangedToNextHero, EventChangedToPrevHero;
    static inline Event<> EventClosed;
    static inline Event<> EventAppeared;
    static inline Event<> EventNoTokens;
    Event<> EventAnimationEnded;

    // --- the figure
    Ref<ShownHero> figure;
    Ref<RectTransform> heroPicture;  // the part of the page in which the hero is seen
    Ref<UIHeroRotator> heroRotator;
    Ref<ParticleSystem> upgradeEffect;
    Ref<Image> bgMythical;  // behind the heroes of the live events

    // --- the hero's name, level and health
    Ref<Text> nameText, levelText;
    Ref<Image> iconImage, levelArrowImage;
    Ref<SceneObject> healthPanel;
    Ref<Text> healthAmountText, healthGainText;
    Ref<Image> heartIcon;

    // --- the hero's stars
    Ref<SceneObject> upgradesPanel;
    Ref<RectTransform> starsForNormalParent, starsForMythicalParent;
    std::vector<Ref<UIHeroStar>> starsForNormal, starsForMythical;  // one page of stars; a hero has two
    Ref<Image> starEffectPluckNormal, starEffectPluckMythic;
    Ref<Text> upgradesComingSoon;
    Ref<SceneObject> oldAbilitiesPanel;
    std::vector<Ref<UIHeroAbility>> oldAbilities;  // the abilities of the pages that are full
    Ref<Text> abilityWords;                        // explains the next ability, or the one that was tapped

    // --- the look of a master, and its lock
    Ref<SceneObject> masterSkinPanel;
    Ref<Image> masterSkinImage;
    Ref<UILock> masterSkinLock;
    Ref<Text> masterSkinLockText;

    // --- buttons
    Ref<UIButton> backButton, selectButton, upgradeButton, leftArrowBtn, rightArrowBtn;
    Ref<Text> selectedText;
    Ref<Text> upgradeText, upgradeCostText;
    Ref<Image> upgradeBackgroundImage, upgradeButtonBlick, upgradeButtonCurrencyIcon;
    struct KeyColors {
        Color top, below, lip;
    };
    KeyColors upgradeLocked, upgradeAvailablePage1, upgradeAvailablePage2;
    Color upgradeAvailableTextColor, upgradeLockedTextColor;

    // --- how to win a locked hero, and short messages
    Ref<SceneObject> lockedInfoPanel;
    Ref<UIMissionsHeroUnlocker> missionsHeroUnlocker;
    Ref<UIPopUpNotificator> popUpNotificator;

    // --- shown and hidden while a new hero is presented, and in the tutorial
    Ref<CanvasGroup> upgradePanelCanvasGroup, centralButtonsCanvasGroup;
    std::vector<Ref<CanvasGroup>> allOtherUICanvases, tutorialUICanvases;
    Ref<UIOnboardingHand> hand;

    void Build(HeroType hero, bool selected);
    struct Visual {
        bool HasUpgradeButton, CanUpgrade, HasLeftArrow, HasRightArrow;
        EventType HeroShardsEventType;  // the event whose shards pay for the hero's stars; None: tokens do
    };
    void RefreshVisual(const Visual& visual);
    void Appear();
    void Disappear();
    HeroType Hero() const { return hero_; }
    void ShowMessage(const std::string& text);
    void ShowNotEnoughTokens();

    // Called by the buttons.
    void UpgradeButton_OnClick();
    void SelectButton_OnClick();
    void BackButton_OnClick();
    void ClickLeftArrow();
    void ClickRightArrow();

    // --- shows that a star was bought, which HeroManager has counted already
    Routine UpgradeCoroutine(bool canUpgrade);

    // --- onboarding
    static void GiveTokensIfNeeded(HeroType hero);  // enough for the hero's first two stars
    void PreUnlockProcess(HeroType hero);
    Routine ShowUnlockProcess(bool firstTime);
    void ForceClickOnboarding();
    bool ForceClickOnboardingDone = false;

    void OnCreated() override;

private:
    using Stars = std::vector<Ref<UIHeroStar>>;
    const Stars& ShownStars() const;
    bool IsMythical() const;
    std::string CostText();

    // The steps of RefreshVisual.
    void RefreshUpgradeButton(bool isPage2, bool canUpgrade, bool refreshCost);
    void RefreshStarsBar(bool isPage2, int remainder);
    void RefreshOldAbilities(bool isPage2, bool isPage3);
    void ExplainNextAbility();
    void Explain(UIHeroAbility* chosen);
    std::vector<UIHeroAbility*> AllAbilities() const;
    void RefreshLevel();
    void RefreshHealthAmount(float health);
    void RefreshMasterLook();
    void DressHero(bool master);
    void ChangeButtonsInteractivity(bool on);
    Tween RotateHeroToCam();

    // The steps of UpgradeCoroutine.
    Routine StarsMovement(bool toPage3);
    Routine AbilitiesFlyIn(bool isPage3);
    Routine LevelUpgradeAnimation(float time, bool withArrow);
    Routine HealthGainAnimation(float time);
    Routine MasterSkinUnlock();
    Routine MasterSkinFlyInAnimation();
    void FinishAnimations();  // puts everything where it belongs

    void ShowWaysOut();
    void OnTutorialUpgrade(HeroType hero);
    Routine PointOn();
    void OnTutorialSelect(HeroType hero);

    HeroType hero_ = kNoHero;
    bool isLocked_ = true;  // the player can't pay for the next star
    bool hasLeftArrow_ = false, hasRightArrow_ = false;
    float oldHealth_ = 0;  // before the last upgrade
    int lastCost_ = 0;     // the last price shown that was not 0
    bool canGoToShop_ = true;
    EventType heroShardsEventType_ = EventType::None;
    int actedN_ = 0;        // upgrades that were bought in the tutorial
    bool acted2_ = false;   // the hero was selected in the tutorial
    Vec2 picturePlace_{0};  // anchored position of heroPicture
};

}  // namespace game
