#pragma once
#include "game/player/inventory/player_item.h"

namespace game {

// The levels that the perks of the survival mode have reached. The mode sets `current` while it is played.
class SurvivalPerkLevels {
public:
    static constexpr int kHighest = 2;

    virtual ~SurvivalPerkLevels() = default;
    virtual int GetPerkLevel(const std::string& id) const = 0;  // -1 when the perk was not taken
    virtual void UpgradePerk(const std::string& id, const std::string& source) = 0;
    bool IsPerkMaximized(const std::string& id) const { return GetPerkLevel(id) >= kHighest; }

    static inline SurvivalPerkLevels* current = nullptr;
};

// A perk of the survival mode. Choosing it again raises its level.
class PlayerSurvivalPerk final : public PlayerItem {
public:
    bool IsMaximized() const;
    const PlayerItemStarsInfo* GetStarsInfo() const override;
    void Click(Vec3 startPos, Vec3 endPos) override;

private:
    mutable PlayerItemStarsInfo stars_;
};

}  // namespace game
