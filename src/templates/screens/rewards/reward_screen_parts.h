#pragma once
#include <array>
#include <vector>

#include "game/core/text/localized_string.h"
#include "game/screens/rewards/best_prize_reward_screen.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

// The pieces that AddRewardScreens is put together from.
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

// --- for several of them
// Chests on a stage that the place shows. What stands before the best prize's previews comes last.
std::vector<Ref<UIRewardChestVisual>> AddChests(RectTransform& place, int count);
template <typename Preview = UIBestPrizePreview>
Preview& AddBestPrizePreview(RectTransform& parent, int minPercents, Color color);
// A caption that counts up how many players the hero outdid.
UIBetterThanText& AddBetterThanText(RectTransform& parent);
// Between which chances of a hero, in percent, the first, second and third chest of a screen can lie. They
// follow from the settings of the rewards.
using ChestChances = std::vector<std::array<int, 2>>;
ChestChances PageChances(const RewardPack& pack);
ChestChances MissionChances();

}  // namespace game
