#include "game/screens/results/contracts_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/icons.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level_content/hostages/rescue_words.h"
#include "game/road/locations/location_settings.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/screens/results/contract_card.h"
#include "game/screens/results/location_bar.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kPopTime = 0.3f, kCardTime = 0.4f, kMoneyTime = 0.4f, kFlyTime = 0.85f;
constexpr float kPopFrom = 0.6f;   // scale from which things pop up
constexpr float kDropHeight = 25;  // canvas units, the height from which a card drops into its place

float K() { return AnimationSpeedParameters::BossContractsK(); }

std::shared_ptr<Sprite> PictureOf(const LocationSettings* location) {
    constexpr int kPixels = 512;  // large, since the picture grows over the screen
    return location ? Icons::Get(location->locationSprite, kPixels) : nullptr;
}
}  // namespace

void UIBossContractsScreen::OnStarted() {
    shadeAlpha_ = shadeImage->Alpha();
    goButton->Clicked.Add<&UIBossContractsScreen::Continue>(this);
    Object().SetActive(false);
}

void UIBossContractsScreen::ReadLocation() {
    const CoreLoopFlow& flow = *CoreLoopFlow::instance;
    packsLength_ = static_cast<int>(flow.GetAllPacksForCurrentLocation(packsPassed_).size());
    packsInStack_ = packsLength_ - packsPassed_;
}

// Pays the money on the contract's card, and more when a perk increases it.
void UIBossContractsScreen::Build() {
    wonContract_ = CoreLoopFlow::instance->PackIndex();
    const RewardItem money{RewardType::Money, cardBuilder.MoneyFor(wonContract_)};
    const RewardAdder* adder = RewardAdder::instance.Get();
    paidMoney_ = adder ? adder->GetRewardIncreased(money).amount : money.amount;
    RewardGeneratorChooser::GenerateBossKillReward(paidMoney_);
    if (Gameplay::mode != GameModeType::Hostages) return;
    targetText->text = LocalizedConstants::Contract;
    eliminatedText->text = RescueWords();
}

void UIBossContractsScreen::Appear(bool nextStage) {
    Object().SetActive(true);
    Object().SetAsLastSibling();
    SetToDefault(nextStage);
    Init();
    StartRoutine(AppearRoutine(nextStage));
}

void UIBossContractsScreen::SetToDefault(bool nextStage) {
    std::vector<SceneObject*> hidden{&shadeImage->Object(), &ninjaImage->Object(),
                                     &targetText->Object(), &eliminatedText->Object(),
                                     &goButton->Object(),   &locationProgressBar->Object()};
    // The new location's title and rays stay in sight while its contracts are dealt.
    if (!nextStage)
        hidden.insert(hidden.end(), {&newLocationRT->Object(), &locationUnlocked->Object(), &rays->Object()});
    for (SceneObject* object : hidden) {
        tween::Kill(object);
        object->SetActive(false);
    }
    locationProgressBar->Clear();
    for (const Ref<UIContractCard>& card : std::exchange(cards_, {}))
        if (card) Destroy(card->Object());
}

void UIBossContractsScreen::Init() {
    ReadLocation();
    needsRefill_ = packsInStack_ == 1;
    ninjaImage->sprite = AssetsManager::GetSkinIcon(HeroManager::GetSelected());
    const CoreLoopFlow& flow = *CoreLoopFlow::instance;
    const std::shared_ptr<Sprite> here = PictureOf(flow.GetLocationSettings());
    locationProgressBar->Init(here, PictureOf(flow.GetNextLocation()), packsPassed_, packsLength_);

    cards_.resize(static_cast<size_t>(packsInStack_));
    for (int i = packsInStack_ - 1; i >= 0; --i) {  // so that the first lies on top
        const int contract = flow.PackIndex() + i, money = cardBuilder.MoneyFor(contract);
        const int paid = contract == wonContract_ ? paidMoney_ : money;
        UIContractCard& card = cardBuilder.Build(contract, here, *cardCenter);
        card.Build(contract, paid, paid > money);
        card.BaseTransform().SetAnchoredPosition(PlaceInRow(i, packsInStack_));
        card.Object().SetActive(false);
        cards_[static_cast<size_t>(i)] = &card;
    }
}

Vec2 UIBossContractsScreen::PlaceInRow(int card, int cards) const {
    if (cards == 1) return Vec2(0);
    const auto count = static_cast<float>(cards);
    return cardsShift * ((static_cast<float>(card) / (count - 1) - 0.5f) * count);
}

// --- the show

Routine UIBossContractsScreen::AppearRoutine(bool nextStage) {
    if (nextStage) {
        for (const Graphic* shown :
             {static_cast<Graphic*>(shadeImage.Get()), static_cast<Graphic*>(ninjaImage.Get()),
              static_cast<Graphic*>(targetText.Get()), static_cast<Graphic*>(eliminatedText.Get())})
            shown->Object().SetActive(true);
        co_await Seconds(0.6f * K());
        co_await Seconds(0.2f);
    } else {
        co_await ShowHeader();
    }
    co_await Seconds(0.2f);
    if (nextStage) tween::Fade(*newLocation, 0, 0.3f);
    co_await DealCards(nextStage);
    if (nextStage) {
        co_await Seconds(0.3f * K());
    } else {
        co_await FinishFirstContract();
        if (needsRefill_) {
            co_await OpenNextLocation();
            co_return;
        }
    }
    goButton->SetInteractable(true);
    PopIn(goButton->Object(), kPopFrom, kPopTime);
}

Routine UIBossContractsScreen::ShowHeader() {
    PlayUiSound(AudioPlace::UI_Popup_Apear);
    FadeIn(*shadeImage, shadeAlpha_, 0.15f);
    co_await Seconds(0.15f);
    PopIn(ninjaImage->Object(), 1.1f, 0.75f);
    FadeIn(*ninjaImage, 1, 0.5f);
    PopIn(targetText->Object(), kPopFrom, 0.5f);
    PopIn(eliminatedText->Object(), kPopFrom, 0.5f);
    co_await Seconds(0.2f);
    PopIn(locationProgressBar->Object(), kPopFrom, kPopTime);
}

Routine UIBossContractsScreen::DealCards(bool nextStage) {
    for (auto it = cards_.rbegin(); it != cards_.rend(); ++it) {
        UIContractCard& card = **it;
        const bool comesLater = &card != cards_.front().Get();
        PlayUiSound(AudioPlace::UI_Equip_Appear);
        if (nextStage) {
            card.Object().SetActive(true);
            card.Materialize(kDropHeight, 0.5f);
            co_await Seconds(0.31f * K());
        } else {
            PopIn(card.Object(), 0.8f, kCardTime);
        }
        if (comesLater) card.ChangeBaseColor(true, nextStage ? 0.4375f : 0.15f);
    }
    co_await Seconds(0.7f * K());
}

Routine UIBossContractsScreen::FinishFirstContract() {
    const Ref<UIContractCard> card = cards_.front();
    if (Gameplay::mode != GameModeType::Hostages) {  // the hostages whom the hero saved are not crossed out
        PlayUiSound(AudioPlace::UI_Target_Eliminated);
        card->ShowCross(0.25f);
    }
    co_await Seconds(0.4f);
    card->ReduceMoney(kMoneyTime);
    StartRoutine(RewardManager::ShowRewardItemRoutine({RewardType::Money, card->MoneyAmount()},
                                                      card->GetMoneyFlyOutPos(), CurrencyAnimations::Circle));
    co_await Seconds(0.5f * K());

    card->FlyInBar(Vec3(locationProgressBar->GetNextBarNodePos(), 0), Vec2(0.1f), kFlyTime);
    PlayUiSound(AudioPlace::UI_Contract_Done);
    if (cards_.size() > 1) {
        co_await Seconds(0.595f);
        cards_[1]->ChangeBaseColor(false, 0.5f);
        co_await Seconds(0.255f);
    } else {
        co_await Seconds(1);
    }
    locationProgressBar->FillNext();
    card->Object().SetActive(false);
    co_await Seconds(0.3f * K());
}

// The next location's picture leaves the bar and grows over the screen; then its contracts are shown.
Routine UIBossContractsScreen::OpenNextLocation() {
    co_await Seconds(0.3f * K());
    SceneObject& picture = newLocationRT->Object();
    const Vec3 place = picture.Position(), scale = picture.LocalScale();
    newLocation->sprite = locationProgressBar->GetNextLocationSprite();
    tween::Kill(newLocation.Get());
    newLocation->SetAlpha(1);
    picture.SetActive(true);
    picture.SetPosition(Vec3(locationProgressBar->GetNextLocationPos(), place.z));
    picture.SetLocalScale(1);
    tween::Move(picture, place, 0.5f).SetEase(Ease::InOutQuad);
    tween::Scale(picture, scale, 0.5f).SetEase(Ease::InOutQuad);
    locationProgressBar->FadeNextLocation(0.2f);
    co_await Seconds(0.4f * K());

    PopIn(rays->Object(), kPopFrom, kPopTime);
    const bool isNew = newLocation->sprite != PictureOf(CoreLoopFlow::instance->GetLocationSettings());
    if (isNew) FadeIn(*locationUnlocked, 1, 0.4f);
    ShrinkAway(locationProgressBar->Object(), kPopFrom, kPopTime, Ease::OutQuad);
    co_await Seconds(kPopTime);
    // When animations are sped up, the picture may still be moving. It is used again and must not stay
    // halfway.
    tween::Kill(&picture, true);
    EventLocationChanging();
    Appear(true);
}

void UIBossContractsScreen::Continue() {
    goButton->SetInteractable(false);
    PlayUiSound(AudioPlace::UI_Button_Click);
    EventClose();
}

}  // namespace game
