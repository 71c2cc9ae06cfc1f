#include "game/screens/rewards/mini_boss_reward_screen.h"

#include "engine/canvas/canvas.h"
#include "engine/render/camera.h"
#include "game/base/timer_service.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/hero_reward_items.h"
#include "game/screens/rewards/icon_reward_item.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kPrizeWidth = 230;  // canvas units
constexpr float kAfterHero = 0.7f, kBeforeTaking = 1, kGlowDelay = 1, kGlowTime = 0.5f;
constexpr float kCloseDelay = 0.5f, kPanelDelay = 1;

bool IsHero(const UIRewardItemBase& card) { return dynamic_cast<const UIHeroCardBase*>(&card); }
bool IsBonusTokens(const UIRewardItemBase& card) { return dynamic_cast<const UIRewardItemTokens*>(&card); }
}  // namespace

void UIMiniBossRewardScreen::Init() {
    UIBossRewardScreen::Init();
    rewardPanelNormalPos_ = rewardPanel->AnchoredPosition();
}

Routine UIMiniBossRewardScreen::AppearRoutine() {
    rewardPanel->SetAnchoredPosition(rewardPanelStartPos);
    rewardPanel->Object().SetLocalScale(rewardPanelStartScale);
    caseGlow->SetPosition(CaseOnScreen());
    GrowIn(*caseGlow, 0, kGlowTime, Ease::OutBack);

    generalUI.Reset();
    co_await generalUI.AppearLogoRoutine();
    co_await ShowRewardItems();
    co_await CurrentChestVisual->DisappearRoutine();
    co_await Seconds(kBeforeTaking);
    StartRoutine(HideGlow());
    co_await TakeCurrentRewardItems(true);
    generalUI.HideLogo();
    if (RewardCount() == 1) {
        co_await Seconds(kCloseDelay);
        CloseScreen();
        co_return;
    }
    NextPage();
    co_await Seconds(kPanelDelay);
    rewardPanel->SetAnchoredPosition(rewardPanelNormalPos_);
    rewardPanel->Object().SetLocalScale(1);
}

Routine UIMiniBossRewardScreen::HideGlow() {
    co_await Seconds(kGlowDelay);
    co_await ShrinkAway(*caseGlow, 0, kGlowTime, Ease::OutQuad);
}

Vec3 UIMiniBossRewardScreen::CaseOnScreen() const {
    const Camera* camera = Camera::Main();
    if (!caseWorldPosition_ || !camera) return rewardPanel->Object().Position();
    return Vec3(Vec2(camera->WorldToScreenPoint(*caseWorldPosition_)), 0);
}

float UIMiniBossRewardScreen::HeightOf(const UIRewardItemBase& card, float regular) const {
    if (IsHero(card)) return heroRewardOffset.MainReward;
    return IsBonusTokens(card) ? tokensRewardOffset.MainReward : regular;
}

Routine UIMiniBossRewardScreen::ShowRewardItems() {
    const Cards cards = UIRewardItems;
    const auto has = [&](bool (*kind)(const UIRewardItemBase&)) {
        return std::ranges::any_of(cards, [=](const auto& card) { return kind(*card); });
    };
    const float regular = has(IsHero)          ? heroRewardOffset.RegularReward
                          : has(IsBonusTokens) ? tokensRewardOffset.RegularReward
                                               : 0;
    const Vec3 from = CaseOnScreen();
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
        UIRewardItemBase& card = *cards[static_cast<size_t>(i)];
        const Vec3 end = offerParent->Object().ToWorld(
            {CalculateUiRewardItemLocalPositionX(cards, i, kPrizeWidth), HeightOf(card, regular), 0});
        co_await card.AppearAnimation(from, end);
        if (IsHero(card)) {
            co_await PresentHero(card, rewardPanel->Object().Position());
            StartRoutine(CurrentChestVisual->DelayedShow());
            co_await Seconds(kAfterHero);
        } else {
            co_await card.FlyInOfferAnimation(end);
        }
    }
}

}  // namespace game
