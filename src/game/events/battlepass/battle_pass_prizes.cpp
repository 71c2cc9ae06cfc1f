// What the cells of the battle pass give, and how.
#include <algorithm>

#include "engine/store/key_value_store.h"
#include "game/core/sound/audio_pack.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
using Mode = BattlePassConfig::CellData::Mode;

// Seconds from the start of a prize's flight until its cell gets a tick.
constexpr float kUntilTicked = 0.33f;

RewardItem ItemOf(const BattlePassConfig::CellData& cell) {
    const bool isShards = cell.RewardType == RewardType::Shards;
    return {cell.RewardType, cell.Amount,
            isShards ? EventHeroes::Get().GetHeroType(EventType::Tesla) : kNoHero};
}
}  // namespace

BattlePassConfig::CellData BattlePassController::GetCell(const CellData& planned, bool collected) const {
    CellData cell = planned.IsHero() && !ShouldHaveHero() ? Config().InsteadOfHero() : planned;
    // A hero with all his stars has no use for shards, so the player gets gems. A cell whose prize was
    // taken shows the shards all the same.
    if (!collected && cell.MyMode == Mode::Reward && cell.RewardType == RewardType::Shards &&
        !EventHeroes::Get().CanGiveShards(EventType::Tesla))
        cell.RewardType = RewardType::Gems;
    return cell;
}

std::vector<BattlePassConfig::CellData> BattlePassController::GetCells(bool premium) const {
    const auto& collected = premium ? State().PremiumCollected : State().FreeCollected;
    std::vector<CellData> cells = premium ? Config().PremiumCells() : Config().FreeCells();
    for (size_t i = 0; i < cells.size(); ++i) cells[i] = GetCell(cells[i], collected[i].Value());
    return cells;
}

void BattlePassController::OnCellClick(Vec3 position, int index, bool premium) {
    const int level = Config().GetCurrentLevel();
    const bool isLast = index >= BattlePassState::LevelsCount;
    if (isLast) {
        if (!IsLastCellUnlocked()) return ShowInfo(Config().LastCell());
        State().LastCellCollected.SetValue(level);
        StartRoutine(GiveReward(Config().LastCell(), position, index, false));
        return;
    }
    const auto at = static_cast<size_t>(index);
    PrefsWrapperBool& collected = (premium ? State().PremiumCollected : State().FreeCollected)[at];
    const CellData cell =
        GetCell((premium ? Config().PremiumCells() : Config().FreeCells())[at], collected.Value());
    if (index >= level) return ShowInfo(cell);
    if (collected.Value()) {
        if (cell.IsHero()) ShowInfo(cell);
        return;
    }
    collected.SetValue(true);  // saved together with the prize
    StartRoutine(GiveReward(cell, position, index, premium));
}

void BattlePassController::ShowInfo(const CellData& cell) const {
    if (cell.IsHero()) {
        OnboardingManager::instance->ShowHeroInHeroMenu(Config().EventHero());
    } else if (cell.IsChest()) {
        EventChestInfoPopupController::instance->ShowChestInfo(EventType::Tesla,
                                                               cell.MyMode == Mode::BigChest);
    }
}

// --- giving

Routine BattlePassController::GiveReward(CellData cell, Vec3 position, int index, bool premium) {
    switch (cell.MyMode) {
        case Mode::None:
            co_return;
        case Mode::SmallChest:
        case Mode::BigChest:
            co_await GiveChest(cell.MyMode == Mode::BigChest);
            break;
        case Mode::Reward:
            if (cell.IsHero()) {
                co_await GiveHero();
            } else {
                co_await GiveItem(ItemOf(cell), position);
            }
            break;
        default:
            throw OutOfRangeError("MyMode");
    }
    UISystem::Get<UIBattlePassScreen>().SetAsCollected(premium, index);
}

Routine BattlePassController::GiveChest(bool big) {
    const auto [reward, bestPrize] = RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla, big);
    ChestViewController::instance->Model = {.Rewards = {reward},
                                            .BestPrizeParams = bestPrize,
                                            .Chest = ChestSettings::Of(EventType::Tesla, big),
                                            .EventType = EventType::Tesla,
                                            .ChestIndex = big};
    co_await UISystem::SingleShowRoutine<UIChestScreen>();
}

Routine BattlePassController::GiveHero() {
    const HeroType hero = Config().EventHero();
    State().HeroUnlockedInThisEvent.SetValue(true);
    HeroManager::instance->Unlock(hero, "event_battlepass");
    KeyValueStore::Shared().Flush();
    co_await RewardManager::ShowRewardItemRoutine({RewardType::Hero, 1, hero}, Vec3(0),
                                                  CurrencyAnimations::Simple);
    // The onboarding shows the hero in the heroes' menu now, as it does with every new hero.
    OnboardingManager::instance->Init();
    if (!OnboardingManager::instance->NeedToShowOnboarding()) co_return;
    OnboardingManager::instance->ShowOnboarding();
    co_await UIWindowExtensions::WaitForHideRoutine(&UISystem::Get<UIHeroMenu>());
}

Routine BattlePassController::GiveItem(RewardItem item, Vec3 position) {
    const bool isShards = item.type == RewardType::Shards;
    const RewardPtr reward = Reward::Make(true, "event_battlepass_reward", {item});
    RewardManager::ApplyReward(reward);
    PlayUiSound(AudioPack::GetAudioForReward(item.type));
    // The bar catches the flying shards, and counts up from the number that it showed last.
    if (const auto bar = UIEventProgressBar::ModelFor(EventType::Tesla, {reward}))
        UISystem::Get<UIBattlePassScreen>().ActivateProgressBar(*bar);
    StartRoutine(RewardManager::ShowRewardItemRoutine(
        item, position, isShards ? CurrencyAnimations::SmallCircle : CurrencyAnimations::Circle));
    co_await Seconds(kUntilTicked);
}

void BattlePassController::CollectAll() {
    const auto give = [&](const CellData& cell) {
        if (cell.IsHero()) {
            State().HeroUnlockedInThisEvent.SetValue(true);
            HeroManager::instance->Unlock(Config().EventHero(), "event_battlepass");
        } else if (cell.IsChest()) {
            RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla, cell.MyMode == Mode::BigChest);
        } else if (cell.MyMode == Mode::Reward) {
            RewardManager::ApplyReward(Reward::Make(true, "event_battlepass_reward", {ItemOf(cell)}));
        }
    };
    const int levels = std::min(Config().GetCurrentLevel(), BattlePassState::LevelsCount);
    for (const bool premium : {false, true}) {
        auto& collected = premium ? State().PremiumCollected : State().FreeCollected;
        for (size_t i = 0; i < static_cast<size_t>(levels); ++i) {
            if (collected[i].Value()) continue;
            const CellData cell =
                GetCell((premium ? Config().PremiumCells() : Config().FreeCells())[i], false);
            collected[i].SetValue(true);
            give(cell);
        }
    }
    if (IsLastCellUnlocked()) {
        State().LastCellCollected.SetValue(Config().GetCurrentLevel());
        give(Config().LastCell());
    }
    KeyValueStore::Shared().Flush();
}

}  // namespace game
