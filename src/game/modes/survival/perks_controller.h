#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/base/singletons.h"
#include "game/modes/survival/perk.h"
#include "game/player/inventory/player_survival_perk.h"

namespace game {

// Keeps the level of each perk of the survival mode, and runs the perks. The levels last as long as this
// component; the perks are destroyed when the hero dies and created again when he is revived.
class SurvivalPerksController final : public SingletonMono<SurvivalPerksController>,
                                      public SurvivalPerkLevels {
public:
    using PerkPauseState = survival::PerkPauseState;

    void CreatePerks();  // creates all perks that the player has chosen
    void DestroyPerks();
    void UpgradePerk(const std::string& id, const std::string& source) override;
    int GetPerkLevel(const std::string& id) const override;
    std::vector<std::string> GetMaximizedPerkIds() const { return GetPerkIdsWithLevel(kHighest); }
    std::vector<std::string> GetAlmostMaximizedPerkIds() const { return GetPerkIdsWithLevel(kHighest - 1); }

    // A pause lasts until every RetainPerksPause() was followed by a ReleasePerksPause(). A complete pause
    // overrides one between waves.
    void RetainPerksPause(PerkPauseState state);
    void ReleasePerksPause(PerkPauseState state);

    void OnEnabled() override;
    void OnDestroyed() override;
    void OnFrame() override;

private:
    struct PerkWithLevel {
        std::string id;
        std::unique_ptr<survival::IPerk> Perk;
        int Level = -1;  // -1: not chosen yet
    };

    std::unique_ptr<survival::IPerk> CreatePerk(const std::string& id, int level) const;
    std::vector<std::string> GetPerkIdsWithLevel(int level) const;
    size_t IndexOf(const std::string& id) const;
    int& PauseCount(PerkPauseState state);
    PerkPauseState PauseState() const;
    void PassOnPause();
    void TrackPerkUpgrade(const survival::IPerk& perk, int newLevel, const std::string& source) const;

    std::array<PerkWithLevel, 8> perkLevels_{
        {{"rpg"}, {"grenade"}, {"swirlfin"}, {"saw"}, {"shuriken"}, {"mine"}, {"healthRegen"}, {"speed"}}};
    int pausedBetweenWaves_ = 0, pausedCompletely_ = 0;  // how many callers retain each pause
};

}  // namespace game
