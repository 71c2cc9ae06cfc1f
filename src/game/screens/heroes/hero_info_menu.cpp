#include "game/screens/heroes/hero_info_menu.h"

#include "engine/tweens/object_tweens.h"
#include "game/base/collection_ext.h"
#include "game/core/features/live_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/player/inventory/player_item.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/heroes/hero_ability.h"
#include "game/screens/heroes/hero_rotator.h"
#include "game/screens/heroes/hero_star.h"
#include "game/screens/heroes/hero_unlock_panel.h"
#include "game/widgets/lock.h"
#include "game/widgets/pop_up_notificator.h"

namespace game {
namespace {
const LocalizedString kNotEnoughTokens{"loc_not_enough_tokens", "NOT ENOUGH TOKENS"};
const LocalizedString kNotEnoughShards{"loc_not_enough_shards", "NOT ENOUGH SHARDS"};
const LocalizedString kAtStar{"loc_hero_at_star", "STAR {0}: {1}"};
const LocalizedString kInShopsAtStar{"loc_hero_in_shops_at_star", "STAR {0}, IN SHOPS: {1}"};
const LocalizedString kMoreUpgrades{"loc_more_upgrades_soon", "ALL STARS EARNED!"};

constexpr float kStarPulseTime = 1.2f;  // seconds between pulses of the button that buys a star
constexpr float kTurnTime = 0.6f;       // seconds until the hero faces the player
constexpr float kLockedMaster = 0.5f;   // alpha of the look that is still to be earned

const HeroManager& Roster() { return *HeroManager::instance; }

bool IsOfEvent(HeroType hero) { return IndexOf(AssetsManager::GetAllEventsHeroes(), hero) >= 0; }
bool IsComingSoon(HeroType hero) { return HeroManager::GetDefinition(hero).isComingSoon; }
// Opens the event in which these shards are won. False when the player can't go there now.
bool GoToEvent(EventType event) {
    if (event == CurrentEvent() || !LiveEvents::Get(event).TimeLeft()) return false;
    LiveEvents::Get(event).Open();
    return true;
}

std::string LevelWords(int level) { return LocalizedConstants::Lvl.Value() + " " + std::to_string(level); }
}  // namespace

void UIHeroInfoMenu::OnCreated() {
    picturePlace_ = heroPicture->AnchoredPosition();
    backButton->Clicked.Add<&UIHeroInfoMenu::BackButton_OnClick>(this);
    selectButton->Clicked.Add<&UIHeroInfoMenu::SelectButton_OnClick>(this);
    upgradeButton->Clicked.Add<&UIHeroInfoMenu::UpgradeButton_OnClick>(this);
    leftArrowBtn->Clicked.Add<&UIHeroInfoMenu::ClickLeftArrow>(this);
    rightArrowBtn->Clicked.Add<&UIHeroInfoMenu::ClickRightArrow>(this);
    for (UIHeroAbility* ability : AllAbilities())
        ability->button->Clicked.Add(this, [this, ability] { Explain(ability); });
}

bool UIHeroInfoMenu::IsMythical() const {
    return HeroManager::GetDefinition(hero_).rarity == HeroSO::RarityType::Mythical;
}

const UIHeroInfoMenu::Stars& UIHeroInfoMenu::ShownStars() const {
    return IsMythical() ? starsForMythical : starsForNormal;
}

// --- contents

void UIHeroInfoMenu::Build(HeroType hero, bool selected) {
    FinishAnimations();
    if (hero != hero_) popUpNotificator->HideMessages();
    hero_ = hero;
    const bool unlocked = Roster().IsUnlocked(hero), comingSoon = IsComingSoon(hero);
    nameText->text = HeroManager::GetDefinition(hero).HeroName();
    iconImage->sprite = AssetsManager::GetHeroSimplifiedIcon(hero);
    for (SceneObject* object :
         {&levelText->Object(), masterSkinPanel.Get(), &upgradeButton->Object(), oldAbilitiesPanel.Get()})
        object->SetActive(unlocked);
    healthPanel->SetActive(!comingSoon);
    bgMythical->Object().SetActive(IsOfEvent(hero));
    lockedInfoPanel->SetActive(!unlocked && !comingSoon);
    selectButton->Object().SetActive(unlocked && !selected);
    selectedText->Object().SetActive(unlocked && selected);
}

void UIHeroInfoMenu::RefreshVisual(const Visual& visual) {
    hasLeftArrow_ = visual.HasLeftArrow;
    hasRightArrow_ = visual.HasRightArrow;
    heroShardsEventType_ = visual.HeroShardsEventType;
    const auto [isPage2, remainder] = Roster().GetStarsRemainder(hero_);
    const bool isPage3 = isPage2 && remainder >= HeroManager::StarsToNewPage(hero_);
    const bool comingSoon = IsComingSoon(hero_);

    upgradesPanel->SetActive(!isPage3 && !comingSoon);
    upgradesComingSoon->Object().SetActive(isPage3 || comingSoon);
    upgradesComingSoon->text = isPage3 ? kMoreUpgrades : LocalizedConstants::ComingSoon;
    if (!isPage3 && !comingSoon) RefreshStarsBar(isPage2, remainder);
    RefreshOldAbilities(isPage2, isPage3);
    ExplainNextAbility();
    RefreshLevel();
    if (!comingSoon) RefreshHealthAmount(Roster().GetHealthUnscaled(hero_));
    RefreshMasterLook();

    if (Roster().IsUnlocked(hero_)) {
        upgradeButton->Object().SetActive(visual.HasUpgradeButton);
        upgradeButtonCurrencyIcon->sprite =
            heroShardsEventType_ == EventType::None
                ? AssetsManager::GetIcon(RewardType::Tokens)
                : AssetsManager::GetIcon(RewardType::Shards, RewardIconType::Normal, hero_);
        if (visual.HasUpgradeButton) RefreshUpgradeButton(isPage2, visual.CanUpgrade, true);
    }
    DressHero(Roster().IsMaster(hero_));
    leftArrowBtn->Object().SetActive(hasLeftArrow_);
    rightArrowBtn->Object().SetActive(hasRightArrow_);
    missionsHeroUnlocker->InitAndAppear(*this, hero_);
}

void UIHeroInfoMenu::RefreshStarsBar(bool isPage2, int remainder) {
    starsForNormalParent->Object().SetActive(!IsMythical());
    starsForMythicalParent->Object().SetActive(IsMythical());
    const int before = isPage2 ? HeroManager::StarsToNewPage(hero_) : 0;
    int i = 0;
    for (const Ref<UIHeroStar>& star : ShownStars()) {
        star->Build(i < remainder, isPage2, Roster().GetAbility(hero_, before + i + 1));
        ++i;
    }
}

void UIHeroInfoMenu::RefreshOldAbilities(bool isPage2, bool isPage3) {
    std::vector<const HeroAbility*> abilities;
    if (isPage3) {
        abilities = Roster().GetUnlockedAbilitiesUpToStar(hero_, Roster().GetLevel(hero_));
    } else if (isPage2) {
        abilities = Roster().GetPage1Abilities(hero_);
    }
    abilities.resize(oldAbilities.size());
    for (size_t i = 0; i < oldAbilities.size(); ++i) oldAbilities[i]->Build(abilities[i], true);
}

void UIHeroInfoMenu::RefreshLevel() {
    const int level = Roster().GetLevel(hero_);
    levelText->text = level == 0 ? "" : LevelWords(level);
}

// --- what the abilities do

std::vector<UIHeroAbility*> UIHeroInfoMenu::AllAbilities() const {
    std::vector<UIHeroAbility*> all;
    for (const Stars* stars : {&starsForNormal, &starsForMythical})
        for (const Ref<UIHeroStar>& star : *stars)
            if (star->uiAbility) all.push_back(star->uiAbility.Get());
    for (const Ref<UIHeroAbility>& ability : oldAbilities) all.push_back(ability.Get());
    return all;
}

// Explains the first ability that the hero has not earned yet, for which the player saves up.
void UIHeroInfoMenu::ExplainNextAbility() {
    const int level = Roster().GetLevel(hero_);
    for (const HeroSO::StarAbility& entry : HeroManager::GetDefinition(hero_).starsToAbilities) {
        if (entry.star <= level) continue;
        for (const Ref<UIHeroStar>& star : ShownStars())
            if (star->uiAbility && star->uiAbility->Ability() == &entry.ability)
                return Explain(star->uiAbility.Get());
    }
    Explain(nullptr);
}

void UIHeroInfoMenu::Explain(UIHeroAbility* chosen) {
    for (UIHeroAbility* ability : AllAbilities()) ability->SetChosen(ability == chosen);
    abilityWords->text.clear();
    if (!chosen || !chosen->Ability()) return;
    const HeroAbility& ability = *chosen->Ability();
    for (const HeroSO::StarAbility& entry : HeroManager::GetDefinition(hero_).starsToAbilities) {
        if (&entry.ability != &ability) continue;
        const std::string does = ability.HeroMenuDescription().Format(ability.GetAbilityValueText());
        abilityWords->text = ability.autoGiven
                                 ? kAtStar.Format(entry.star, does)
                                 : kInShopsAtStar.Format(entry.star, ability.Item()->ItemName());
    }
}

void UIHeroInfoMenu::RefreshHealthAmount(float health) {
    healthAmountText->text =
        "<size=55>" + std::to_string(static_cast<int>(health)) + "</size>  " + LocalizedConstants::Hp.Value();
}

void UIHeroInfoMenu::RefreshMasterLook() {
    const bool shown = !Roster().IsMaster(hero_) && !IsComingSoon(hero_);
    masterSkinPanel->SetActive(shown);
    masterSkinImage->sprite = AssetsManager::GetSkinIcon(hero_, true);
    if (!shown) return;
    masterSkinPanel->SetLocalScale(1);
    masterSkinImage->color = kWhite.WithAlpha(kLockedMaster);
    masterSkinLock->Object().SetActive(true);
    masterSkinLock->Close();
    masterSkinLockText->text = LevelWords(HeroManager::StarsToMaster(hero_));
}

void UIHeroInfoMenu::DressHero(bool master) {
    const HeroSkin& skin = AssetsManager::GetSkinFromType(hero_, master);
    figure->Dress(skin, {skin.defaultWeapon});
}

void UIHeroInfoMenu::RefreshUpgradeButton(bool isPage2, bool canUpgrade, bool refreshCost) {
    const KeyColors& look = !canUpgrade ? upgradeLocked
                            : isPage2   ? upgradeAvailablePage2
                                        : upgradeAvailablePage1;
    upgradeText->color = canUpgrade ? upgradeAvailableTextColor : upgradeLockedTextColor;
    upgradeBackgroundImage->color = look.top;
    upgradeBackgroundImage->style.below = look.below;
    upgradeBackgroundImage->style.lipColor = look.lip;
    upgradeButton->autoScale = canUpgrade;
    upgradeButton->autoScaleTime = kStarPulseTime;
    upgradeButton->autoScaleOffset = 0;
    upgradeButton->UpdateButton();
    upgradeButtonBlick->Object().SetActive(canUpgrade);
    if (refreshCost) upgradeCostText->text = CostText();
    isLocked_ = !canUpgrade;
    // After the last star there is nothing more to buy.
    if (Roster().GetUpgradeCost(hero_) == 0) upgradeButton->Object().SetActive(false);
}

std::string UIHeroInfoMenu::CostText() {
    int cost = Roster().GetUpgradeCost(hero_);
    if (cost == 0) cost = lastCost_;
    lastCost_ = cost;
    const std::string price = std::to_string(cost);
    if (heroShardsEventType_ == EventType::None) return price;
    return std::to_string(CurrencyManager::instance->GetShards(hero_)) + "/" + price;
}

void UIHeroInfoMenu::ShowMessage(const std::string& text) { popUpNotificator->ShowMessage(text); }

// --- in and out

void UIHeroInfoMenu::Appear() {
    Object().SetActive(true);
    // An upgrade or a presentation may have been cut short when the page was left, so its changes are undone.
    ChangeButtonsInteractivity(true);
    ShowWaysOut();
    tween::Kill(upgradePanelCanvasGroup.Get());
    upgradePanelCanvasGroup->alpha = 1;
    heroRotator->Enable();
    EventAppeared();
}

void UIHeroInfoMenu::Disappear() { Object().SetActive(false); }

void UIHeroInfoMenu::ChangeButtonsInteractivity(bool on) {
    for (const Ref<UIButton>& button : {backButton, selectButton, upgradeButton, leftArrowBtn, rightArrowBtn})
        button->SetInteractable(on);
}

// --- the buttons

void UIHeroInfoMenu::UpgradeButton_OnClick() {
    if (Roster().GetUpgradeCost(hero_) == 0) return;
    if (!isLocked_) {
        oldHealth_ = Roster().GetHealthUnscaled(hero_);
        EventUpgrading(hero_);
        upgradeCostText->text = CostText();
        RotateHeroToCam();
    } else if (heroShardsEventType_ != EventType::None) {
        if (!GoToEvent(heroShardsEventType_)) ShowMessage(kNotEnoughShards);
    } else if (canGoToShop_) {
        EventNoTokens();
    } else {
        ShowNotEnoughTokens();
    }
}

void UIHeroInfoMenu::ShowNotEnoughTokens() { ShowMessage(kNotEnoughTokens); }

void UIHeroInfoMenu::SelectButton_OnClick() {
    EventChanged(HeroManager::GetSelected(), hero_);
    EventSelected(hero_);
}

void UIHeroInfoMenu::BackButton_OnClick() {
    bgMythical->Object().SetActive(false);
    EventClosed();
}

void UIHeroInfoMenu::ClickLeftArrow() {
    heroRotator->ResetRotation();
    EventChangedToPrevHero();
}

void UIHeroInfoMenu::ClickRightArrow() {
    heroRotator->ResetRotation();
    EventChangedToNextHero();
}

Tween UIHeroInfoMenu::RotateHeroToCam() {
    heroRotator->StopRotation();
    return tween::RotateYaw(figure->Object(), heroRotator->startRotation, kTurnTime)
        .OnComplete(heroRotator.Get(), [rotator = heroRotator.Get()] { rotator->UpdateCurrentRotation(); });
}

}  // namespace game
