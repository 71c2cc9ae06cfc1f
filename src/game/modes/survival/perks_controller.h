#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/base/singletons.h"
#include "game/modes/survival/perk.h"
#include "game/player/inventory/player_survival_perk.h"

namespace game {

// Keeps how far each perk of the waves was raised, and lets them work. The levels last as long as this; the
// perks themselves go when the hero dies and come back with him.
class SurvivalPerksController final : public SingletonMono<SurvivalPerksController>,
                                      public SurvivalPerkLevels {
public:
    using PerkPauseState = survival::PerkPauseState;

    void CreatePerks();  // all that were taken
    void DestroyPerks();
    void UpgradePerk(const std::string& id, const std::string& source) override;
    int GetPerkLevel(const std::string& id) const override;
    std::vector<std::string> GetMaximizedPerkIds() const { return GetPerkIdsWithLevel(kHighest); }
    std::vector<std::string> GetAlmostMaximizedPerkIds() const { return GetPerkIdsWithLevel(kHighest - 1); }

    // Each pause holds as long as somebody retains it; the complete one goes before the other.
    void RetainPerksPause(PerkPauseState state);
    void ReleasePerksPause(PerkPauseState state);

    void OnEnabled() override;
    void OnDestroyed() override;
    void OnFrame() override;

private:
    struct PerkWithLevel {
        std::string id;
        std::unique_ptr<survival::IPerk> Perk;
        int Level = -1;  // not taken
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
    int pausedBetweenWaves_ = 0, pausedCompletely_ = 0;  // how often each is retained
};

}  // namespace game
