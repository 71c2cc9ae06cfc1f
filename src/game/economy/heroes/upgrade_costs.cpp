#include "game/economy/heroes/upgrade_costs.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/data/record.h"
#include "engine/window/clipboard.h"
#include "game/base/game.h"

namespace game {
namespace {
int CostAt(const std::vector<int>& costs, int level) {
    return level >= 0 && level < static_cast<int>(costs.size()) ? costs[static_cast<size_t>(level)] : 0;
}

void RequirePrices(const std::vector<int>& costs, const std::string& place) {
    if (std::ranges::any_of(costs, [](int cost) { return cost < 0; }))
        throw Error(place + ": expected no price below 0");
}
}  // namespace

int UpgradeCostsSO::GetUpgradeCost(HeroSO::RarityType rarity, int level) const {
    const auto preset = std::ranges::find(costs_.presets, rarity, &RarityPreset::rarity);
    return preset == costs_.presets.end() ? 0 : CostAt(preset->costs, level);
}

int UpgradeCostsSO::GetOnboardingCost(int level) const { return CostAt(costs_.onboardingCosts, level); }

bool UpgradeCostsSO::FromJSON(const std::string& text) {
    if (text.empty()) return false;  // the remote configuration has no table of its own
    return Guarded(
        [&] {
            const Data costs = ReadRecord<Data>(text, "hero_upgrades_cost");
            if (costs.presets.empty()) throw Error("presets: expected the costs of each rarity");
            for (const RarityPreset& preset : costs.presets) RequirePrices(preset.costs, "presets");
            RequirePrices(costs.onboardingCosts, "onboardingCosts");
            costs_ = costs;
        },
        [] { return "The prices of hero stars in hero_upgrades_cost are left as they were"; });
}

void UpgradeCostsSO::ToClipboard() const { SetClipboard(WriteRecord(costs_)); }

}  // namespace game
