#include "game/screens/rewards/hero_presentation_screen.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/core/enum_names.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character_animations.h"
#include "game/character/hero_shelter.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_presentation.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/player/inventory/shown_hero.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kShowTime = 1.8f;  // seconds; as long as ShowAnimation takes
constexpr float kTextTime = 0.3f;
constexpr float kWeaponTaken = 0.42f;  // seconds until the hero has taken the pose for his weapon
constexpr float kModelStart = 0.27f;   // scale from which the picture grows
constexpr float kExitScale = 1.33f;    // times endHeroScale
}  // namespace

void UIHeroPresentationScreen::Init() {
    modelRest_ = figure->Object().LocalRotation();
    Reset();
    RewardManager::EventRewardItemVisualised.Add<&UIHeroPresentationScreen::Show>(this);
}
void UIHeroPresentationScreen::Destroy() {
    RewardManager::EventRewardItemVisualised.Remove<&UIHeroPresentationScreen::Show>(this);
}

UIWindow::Parameters UIHeroPresentationScreen::GetParameters() {
    return {.counterStates = CounterStates{},
            .JoystickEnabled = false,
            .UILightEnabled = true,
            .LevelProgressNodeEnabled = false};
}

Routine UIHeroPresentationScreen::Show(game::RewardItem gainedItem, Vec3 originPosition, CurrencyFlight) {
    if (gainedItem.type != RewardType::Hero || gainedItem.hero == kNoHero) co_return;
    heroFallPosition_ = originPosition;
    Object().SetActive(true);  // so that the figure can be dressed
    SetHero(gainedItem.hero);
    UISystem::BuildAndShow<UIHeroPresentationScreen>();
    const HeroShelter shelter;  // protects the hero in a level, which the player can't see meanwhile
    co_await Seconds(kShowTime);
    UISystem::Hide<UIHeroPresentationScreen>();
}

// --- preparing the figure

void UIHeroPresentationScreen::SetHero(HeroType hero) {
    hero_ = AssetsManager::GetHeroPresentation(hero);
    heroNameText->text = hero_->GetHeroName();
    currentHeroBG_ = GetBackground(hero_->GetHeroRarity()).backGround;
    const HeroSkin& skin = hero_->GetHeroSkin();
    figure->Object().SetActive(true);
    figure->Dress(skin, {hero_->weapon ? hero_->weapon : skin.defaultWeapon, hero_->additionalWeapon});
    if (figure->HoldsWithTwoHands()) figure->animations->EnableCrawling();
    Reset();
}

const UIHeroPresentationScreen::HeroBG& UIHeroPresentationScreen::GetBackground(
    HeroSO::RarityType rarity) const {
    const auto found = std::ranges::find(backGrounds, rarity, &HeroBG::type);
    if (found == backGrounds.end()) throw Error("No background was found with rarity type " + NameOf(rarity));
    return *found;
}

void UIHeroPresentationScreen::Reset() {
    for (const Tracked* moved : {static_cast<const Tracked*>(heroRectTransform.Get()),
                                 static_cast<const Tracked*>(&heroRectTransform->Object()),
                                 static_cast<const Tracked*>(&figure->Object())})
        tween::Kill(moved);
    heroRectTransform->SetAnchoredPosition(heroRectInitialPosition);
    heroRectTransform->Object().SetLocalScale(1);
    heroRectTransform->Object().SetActive(false);
    figure->Object().SetLocalRotation(modelRest_);
    newHeroTitle->Object().SetActive(false);
    heroNameText->Object().SetActive(false);
    if (heroFx) heroFx->SetActive(false);
    for (const HeroBG& ground : backGrounds) ground.backGround->Object().SetActive(false);
}

void UIHeroPresentationScreen::FreezePose(bool frozen) { figure->animations->Animator().SetEnabled(!frozen); }

// --- the show

Routine UIHeroPresentationScreen::ShowAnimation() {
    Object().SetActive(true);
    if (!hero_) co_return;  // opened without a hero to present
    EventActivated(true);
    CanvasGroup& ground = *currentHeroBG_;
    tween::Kill(&ground);
    ground.Object().SetActive(true);
    ground.alpha = 0;
    tween::Fade(ground, 1, 0.2f);
    co_await Seconds(0.1f);

    FadeIn(*newHeroTitle, 1, kTextTime);
    GrowIn(newHeroTitle->Object(), 0.6f, kTextTime, Ease::InElastic);
    FadeIn(*heroNameText, 1, kTextTime).SetDelay(0.1f);
    GrowIn(heroNameText->Object(), 0.6f, kTextTime, Ease::InElastic).SetDelay(0.1f);
    if (heroFx) heroFx->SetActive(true);
    StartRoutine(AppearHeroModel());
    co_await Seconds(1.2f);

    FreezePose(false);
    screenGlowEffect->StopAndClear();
    LeaveText(*newHeroTitle);
    co_await Seconds(kTextTime);

    LeaveText(*heroNameText);
    if (heroFx) heroFx->SetActive(false);
    const float unit = heroRectTransform->OwnCanvas()->ScaleFactor();
    SceneObject& picture = heroRectTransform->Object();
    tween::Move(picture, heroFallPosition_ + kUp * (heroFallOffset * unit), 0.5f).SetEase(Ease::InOutSine);
    ShrinkAway(picture, endHeroScale * kExitScale, 0.25f, Ease::OutSine);
    EventActivated(false);
    co_await tween::Fade(ground, 0, 0.2f);
}

void UIHeroPresentationScreen::LeaveText(Text& text) {
    tween::Kill(&text);
    text.SetAlpha(1);
    tween::Fade(text, 0.3f, kTextTime);
    text.Object().SetLocalScale(1);
    ShrinkAway(text.Object(), 0.3f, kTextTime, Ease::InBack);
}

Routine UIHeroPresentationScreen::AppearHeroModel() {
    SceneObject& picture = heroRectTransform->Object();
    heroRectTransform->SetAnchoredPosition(heroRectInitialPosition + Vec2(0, heroJumpOffsetY));
    GrowIn(picture, kModelStart, 0.15f, Ease::OutSine);
    tween::MoveAnchored(*heroRectTransform, 1, heroRectInitialPosition.y, 0.2f).SetEase(Ease::InBack, 4);
    screenGlowEffect->Play();
    figure->Object().SetLocalRotation(modelRest_ * Yaw(-540));
    tween::Spin(figure->Object(), kUp * 540.0f, 0.3f);
    PlayUiSound(AudioPlace::UI_Hero_Unlocked);
    co_await Seconds(kWeaponTaken);
    if (!figure->animations->IsCrawling()) figure->animations->PlayLevelUp();
    co_await Seconds(hero_->timeUntilAnimationFreeze);
    FreezePose(true);
}

Routine UIHeroPresentationScreen::HideAnimation() {
    FreezePose(false);
    Reset();
    figure->PutWeaponsAway();
    hero_ = nullptr;
    co_await NextTick();
}

}  // namespace game
