#pragma once
#include <array>
#include <vector>

#include "game/core/text/localized_string.h"
#include "game/screens/rewards/best_prize_reward_screen.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The parts from which AddRewardScreens is built.
namespace game {

class RewardPack;
class UIBestPrizePreview;
class UIFigureWindow;

void AddBossRewardScreen(SharedScreens& screens);
void AddMiniBossRewardScreen(SharedScreens& screens);
void AddMissionsRewardScreen(SharedScreens& screens);
void AddStealthRewardScreen(SharedScreens& screens);
void AddHeroPresentationScreen(SharedScreens& screens);
void AddChestScreen(SharedScreens& screens);

// --- shared by several screens
// Adds chests on a stage that `place` shows. The previews of the best prize are added after everything that
// they should cover.
std::vector<Ref<UIRewardChestVisual>> AddChests(RectTransform& place, int count);
template <typename Preview = UIBestPrizePreview>
Preview& AddBestPrizePreview(RectTransform& parent, int minPercents, Color color);
// A caption that counts up how many players the hero outdid.
UIBetterThanText& AddBetterThanText(RectTransform& parent);
// The lowest and highest chance of a hero, in percent, for the first, second and third chest of a screen.
// They are computed from the settings of the rewards.
using ChestChances = std::vector<std::array<int, 2>>;
ChestChances PageChances(const RewardPack& pack);
ChestChances MissionChances();

}  // namespace game
