#pragma once
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "game/economy/heroes/hero_so.h"

namespace game {

// What the stars of heroes cost. An amount of 0 means that there is no such star.
class UpgradeCostsSO {
public:
    struct RarityPreset {
        HeroSO::RarityType rarity = HeroSO::RarityType::Normal;
        std::vector<int> costs;  // costs[level]: from that level to the next

        FIELDS(rarity, costs)
    };
    struct Data {
        std::vector<RarityPreset> presets;
        std::vector<int> onboardingCosts;

        FIELDS(presets, onboardingCosts)
    };

    UpgradeCostsSO() = default;
    explicit UpgradeCostsSO(Data costs) : costs_(std::move(costs)) {}

    int GetUpgradeCost(HeroSO::RarityType rarity, int level) const;
    int GetOnboardingCost(int level) const;
    // Reads the costs from JSON like that of content/economy/hero_upgrades_cost.json. When the text is empty
    // or wrong, it returns false and the costs stay as they were.
    bool FromJSON(const std::string& text);
    void ToClipboard() const;  // copies the costs as JSON, for the remote configuration

    const Data& Costs() const { return costs_; }

private:
    Data costs_;
};

}  // namespace game
