#include "game/events/wheel/wheel_screen_controller.h"

#include <algorithm>

#include "engine/canvas/icons.h"
#include "engine/core/time.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/assets_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/heroes/shards_hero_unlocker.h"
#include "game/events/wheel/wheel_screen.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/currency_animations.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
using Kind = UIWheelRouletteButtons::Kind;
constexpr int kMostRolls = 2;
constexpr float kExitButtonDelay = 1;  // seconds; the player shall notice the offer of another roll first
}  // namespace

int WheelRouletteScreenController::SlotOfItem(int itemIndex, int itemCount) {
    return itemIndex / 2 + (itemIndex % 2 == 0 ? 0 : (itemCount + 1) / 2);
}

std::vector<RewardItem> WheelRouletteScreenController::OrderSlotRewardItems(
    const std::vector<RewardItem>& source) {
    const int count = static_cast<int>(source.size());
    std::vector<RewardItem> slots(source.size());
    for (int i = 0; i < count; ++i)
        slots[static_cast<size_t>(SlotOfItem(i, count))] = source[static_cast<size_t>(i)];
    return slots;
}

Routine WheelRouletteScreenController::PresentRoutine(EventType eventType) {
    const RewardGeneratorChooser::RouletteSpin spin =
        RewardGeneratorChooser::GenerateEventRouletteSpinReward(eventType);
    const RewardPtr reward =
        Reward::Make(spin.reward->isFree, spin.reward->source, OrderSlotRewardItems(spin.reward->items));
    int slot = SlotOfItem(spin.chosenIndex, static_cast<int>(reward->items.size()));

    auto& screen = UISystem::Get<UIWheelRouletteScreen>();
    co_await ShowRoutine(screen, eventType, reward);
    co_await WaitForRollButtonClick(*screen.Buttons);
    for (int rolls = 1;; ++rolls) {
        screen.Buttons->HideAllAnimated();
        co_await RollRoutine(screen, reward, slot);
        if (rolls == kMostRolls) break;
        Decision decision = Decision::Exit;
        co_await ChooseRoutine(*screen.Buttons, spin.rerollCost, decision);
        if (decision == Decision::Exit) break;
        slot = RewardGeneratorChooser::GenerateEventRouletteReroll(eventType, *reward, slot);
    }
    co_await ExitRoutine(screen);
}

Routine WheelRouletteScreenController::ShowRoutine(UIWheelRouletteScreen& screen, EventType eventType,
                                                   RewardPtr reward) {
    WheelRouletteScreenInitializer::Run(screen, eventType, reward);
    UISystem::BuildAndShow<UIWheelRouletteScreen>();
    co_await UIWindowExtensions::WaitForShowRoutine(&screen);
}

Routine WheelRouletteScreenController::WaitForRollButtonClick(UIWheelRouletteButtons& buttons) {
    const auto clicked = std::make_shared<bool>(false);
    const int listener =
        buttons.Click.Add(&buttons, [clicked](Kind kind) { *clicked |= kind == Kind::Roll; });
    co_await Until([clicked] { return *clicked; });
    buttons.Click.Remove(listener);
}

Routine WheelRouletteScreenController::RollRoutine(UIWheelRouletteScreen& screen, RewardPtr reward,
                                                   int targetSlotIndex) {
    UIWheelRouletteSlotContainer& wheel = *screen.SlotContainer;
    wheel.Roll(targetSlotIndex);
    screen.Fx->PlaySpin();
    co_await Seconds(wheel.RollDuration - screen.Fx->SpinStopDuration);
    screen.Fx->StopSpin();
    co_await Until([&wheel] { return !wheel.IsRolling(); });

    wheel.ChangeSlotActivation(targetSlotIndex, false);
    PlayUiSound(AudioPlace::WheelRoulette_Win);
    co_await RewardManager::ShowRewardItemRoutine(reward->items[static_cast<size_t>(targetSlotIndex)],
                                                  wheel.GetSlotIconPosition(targetSlotIndex),
                                                  CurrencyAnimations::Circle);
    // Shows a tick in the slot, since the next roll stops elsewhere.
    wheel.SetSlotState(targetSlotIndex, Icons::Get("wheel_won"), 0);
    wheel.ChangeSlotActivation(targetSlotIndex, true);
}

Routine WheelRouletteScreenController::ChooseRoutine(UIWheelRouletteButtons& buttons, int rerollCost,
                                                     Decision& decision) {
    buttons.SetRerolling(rerollCost);
    float exitButtonDelay = kExitButtonDelay;
    while (true) {
        Choice choice;
        co_await ListenRoutine(buttons, exitButtonDelay, choice);
        if (choice.IsAdShowStarted) {
            if (!*choice.AdShowResult) continue;
            decision = Decision::Reroll;
            co_return;
        }
        switch (*choice.ClickedButtonKind) {
            case Kind::Exit:
                decision = Decision::Exit;
                co_return;
            case Kind::RerollGems:
                if (CurrencyManager::instance->TrySpend(RewardType::Gems, rerollCost,
                                                        "wheel_roulette_reroll")) {
                    decision = Decision::Reroll;
                    co_return;
                }
                co_await UISystem::SingleShowRoutine<UIGemsPopup>();
                break;
            default:
                throw OutOfRangeError("clickedButtonKind");
        }
    }
}

// Ends with a click, or with the end of an advert.
Routine WheelRouletteScreenController::ListenRoutine(UIWheelRouletteButtons& buttons, float& exitButtonDelay,
                                                     Choice& choice) {
    const auto heard = std::make_shared<Choice>();
    const int click = buttons.Click.Add(&buttons, [heard](Kind kind) {
        if (!heard->ClickedButtonKind && !heard->IsAdShowStarted) heard->ClickedButtonKind = kind;
    });
    const int advert = buttons.RerollAdShowPrepare().Add(
        &buttons, [heard] { heard->IsAdShowStarted = !heard->ClickedButtonKind; });
    const int result = buttons.RerollAdShowResultAcquired().Add(
        &buttons, [heard](bool watched) { heard->AdShowResult = watched; });
    while (!heard->ClickedButtonKind && !heard->IsAdShowStarted) {
        if (exitButtonDelay > 0) {
            exitButtonDelay = std::max(exitButtonDelay - Time::Delta(), 0.0f);
            if (exitButtonDelay == 0) buttons.ShowExitButtonAnimated();
        }
        co_await NextTick();
    }
    buttons.Click.Remove(click);
    buttons.RerollAdShowPrepare().Remove(advert);
    if (heard->IsAdShowStarted) co_await Until([heard] { return heard->AdShowResult.has_value(); });
    buttons.RerollAdShowResultAcquired().Remove(result);
    choice = *heard;
}

Routine WheelRouletteScreenController::ExitRoutine(UIWheelRouletteScreen& screen) {
    UISystem::HideWindowAndShowPreviousWindow<UIWheelRouletteScreen>();
    co_await UIWindowExtensions::WaitForHideRoutine(&screen);
}

// --- the wheel before it is shown

void WheelRouletteScreenInitializer::Run(UIWheelRouletteScreen& screen, EventType eventType,
                                         const RewardPtr& reward) {
    if (const auto model = ShardsHeroUnlocker::instance->GetModel(eventType, {reward})) {
        screen.InitEventProgressBar(*model);
    } else {
        screen.HideEventProgressBar();
    }
    InitSlots(*screen.SlotContainer, *reward);
    screen.Buttons->SetRolling();
}

void WheelRouletteScreenInitializer::InitSlots(UIWheelRouletteSlotContainer& slotContainer,
                                               const Reward& reward) {
    const int count = static_cast<int>(reward.items.size());
    slotContainer.SetSlotCount(count);
    for (int i = 0; i < count; ++i) {
        const RewardItem& item = reward.items[static_cast<size_t>(i)];
        slotContainer.SetSlotState(i, GetSlotIconSprite(item), item.amount);
    }
}

std::shared_ptr<Sprite> WheelRouletteScreenInitializer::GetSlotIconSprite(const RewardItem& rewardItem) {
    const HeroType hero = rewardItem.type == RewardType::Hero ? kNoHero : rewardItem.hero;
    return AssetsManager::GetIcon(rewardItem.type, RewardIconType::Normal, hero);
}

}  // namespace game
