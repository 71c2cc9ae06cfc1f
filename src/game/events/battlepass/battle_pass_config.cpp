#include "game/events/battlepass/battle_pass_config.h"

#include <algorithm>
#include <array>

#include "engine/data/record.h"
#include "game/base/log.h"
#include "game/core/save/states_events.h"
#include "game/core/text/format_text.h"
#include "game/economy/rewards/currency_manager.h"

namespace game {
namespace {
int Tags() { return CurrencyManager::instance->GetCurrency(RewardType::Tags); }
}  // namespace

const BattlePassConfig& BattlePassConfig::Shared() {
    static const auto config = [] {
        auto read = ReadContentRecord<BattlePassConfig>("events/battle_pass.json");
        const std::vector<std::string> mistakes = read.FindMistakes();
        if (!mistakes.empty()) throw Error(mistakes.front());
        return read;
    }();
    return config;
}

int BattlePassConfig::OfLevel(const std::vector<int>& numbers, int level) {
    return numbers[std::min(static_cast<size_t>(level), numbers.size() - 1)];
}

BattlePassConfig::LevelData BattlePassConfig::GetLevelDataRecursive(int tags, LevelData reached) const {
    const int needed = OfLevel(tagsTillNextLevel_, reached.level);
    if (tags < needed) return reached;
    return GetLevelDataRecursive(tags - needed, {reached.level + 1, reached.covered + needed});
}

int BattlePassConfig::GetCurrentLevel() const { return GetLevelData(Tags()).level; }
int BattlePassConfig::GetCurrentLevelProgress() const { return Tags() - GetLevelData(Tags()).covered; }
int BattlePassConfig::GetTagsTillNextLevel() const { return OfLevel(tagsTillNextLevel_, GetCurrentLevel()); }
int BattlePassConfig::GetGemsTillNextLevel() const { return OfLevel(skipGemsAmount_, GetCurrentLevel()); }

void BattlePassConfig::TestLevelData() const {
    for (int tags = 0; tags < 100; ++tags) {
        const LevelData reached = GetLevelData(tags);
        const std::array<TextValue, 3> values{tags, reached.level, reached.covered};
        DLog::Log(FormatText("{0}:LVL{1}, PROG{2}", values));
    }
}

std::vector<std::string> BattlePassConfig::FindMistakes() const {
    std::vector<std::string> mistakes;
    const auto expect = [&](bool holds, const std::string& what) {
        if (!holds) mistakes.push_back("content/events/battle_pass.json: expected " + what);
    };
    // Shards are replaced by gems once their hero has all his stars, so they count as gems here.
    const auto gems = [](const CellData& cell) {
        const bool counts = cell.RewardType == RewardType::Gems || cell.RewardType == RewardType::Shards;
        return cell.MyMode == CellData::Mode::Reward && counts ? cell.Amount : 0;
    };
    int heroes = 0;
    for (const std::vector<CellData>* row : {&freeCells_, &premiumCells_}) {
        expect(std::ssize(*row) == BattlePassState::LevelsCount,
               std::to_string(BattlePassState::LevelsCount) + " cells in each row");
        heroes += static_cast<int>(std::ranges::count_if(*row, &CellData::IsHero));
        for (const CellData& cell : *row)
            expect(cell.MyMode != CellData::Mode::Reward || cell.IsHero() || cell.Amount > 0,
                   "an amount above 0 in each reward");
    }
    expect(heroes == 1, "one cell with the hero; a second one would give nothing");
    expect(eventHero_ != kNoHero, "an eventHero");
    expect(!insteadOfHero_.IsHero() && insteadOfHero_.MyMode != CellData::Mode::None,
           "something else than a hero insteadOfHero");
    expect(!lastCell_.IsHero() && lastCell_.MyMode != CellData::Mode::None,
           "a lastCell that can be given again and again");
    const auto positive = [](const std::vector<int>& numbers) {
        return !numbers.empty() && std::ranges::all_of(numbers, [](int number) { return number > 0; });
    };
    expect(positive(tagsTillNextLevel_), "only numbers above 0 in tagsTillNextLevel");
    expect(positive(skipGemsAmount_), "only numbers above 0 in skipGemsAmount");
    if (!mistakes.empty()) return mistakes;
    for (int level = 0; level < LevelsCount(); ++level) {
        const auto i = static_cast<size_t>(level);
        expect(gems(freeCells_[i]) + gems(premiumCells_[i]) < OfLevel(skipGemsAmount_, level),
               "level " + std::to_string(level + 1) + " to give fewer gems than it costs to skip it");
    }
    return mistakes;
}

}  // namespace game
