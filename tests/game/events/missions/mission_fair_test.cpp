#include "engine/core/random.h"
#include "game/core/save/states_flow.h"
#include "game/events/missions/missions_manager.h"
#include "game/road/progression/mission_flow.h"
#include "game/road/progression/missions_pack.h"
#include "support/judged_level.h"

namespace game {
namespace {

struct Offer {
    GameModeType mode;
    MissionDifficulty difficulty;
    bool isFirst = false;  // the first mission of its mode, which teaches the mode
};

std::string NameOf(const testing::TestParamInfo<Offer>& offer) {
    const std::string mode = offer.param.mode == GameModeType::Stealth ? "Heist" : "Sniper";
    if (offer.param.isFirst) return mode + "First";
    const MissionDifficulty difficulty = offer.param.difficulty;
    return mode + (difficulty == MissionDifficulty::Easy     ? "Easy"
                   : difficulty == MissionDifficulty::Medium ? "Medium"
                                                             : "Hard");
}

// The missions as they are played: as their hero, with empty hands and no more stars than they ask for.
class FairMissions : public FairGame, public testing::WithParamInterface<Offer> {
protected:
    static HeroType Hero(uint64_t seed) {
        std::vector<HeroType> heroes;
        for (const HeroType hero : HeroTypeExtensions::All())
            if (MissionsPack::Shared().GetMissionTypeFromHeroType(hero) == GetParam().mode)
                heroes.push_back(hero);
        return heroes[seed % heroes.size()];
    }

    // False when the mission does not begin.
    bool Enter(uint64_t seed) {
        Random::Seed(seed);
        MissionData mission{.TargetHero = Hero(seed), .Difficulty = GetParam().difficulty};
        const std::string hero = HeroTypeExtensions::GetId(mission.TargetHero);
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", 9);
        saved.Set("T_AnimationFirstTime", 0);
        saved.Set("G_Outfit_" + hero, 1);
        saved.Set(hero + "_stars", MissionLoader::MinHeroLevel(mission.Difficulty));
        Start();
        if (!PassUntil([] { return InLevel(); })) return false;
        if (!GetParam().isFirst)
            FindRecord<&MissionProgressData::Type>(MissionFlowState::instance->MissionProgress,
                                                   GetParam().mode)
                ->Count.SetValue(1);
        MissionLoader::CompleteMissionData(mission);
        MissionLoader::SaveMission(0, mission);
        MissionsManager::EnterMission(mission);
        Game().Tick();
        return MissionFlow::IsAtMissions();
    }

    // Whether the player won all levels of the mission.
    bool PlayMission(uint64_t seed) {
        EXPECT_TRUE(Enter(seed));
        const int levels = MissionFlow::instance->GetLevelCount(MissionFlow::instance->PackIndex());
        FairPlayer player(seed);
        int won = 0;
        for (bool lost = false; won < levels && !lost;) {
            PlayOn(player, Style::Fair);
            const std::optional<Visit> visit = Ended();
            if (!visit) continue;
            judged_[visit->level].Add(*visit);
            lost = !visit->won;
            won += visit->won;
        }
        End();
        return won == levels;
    }

    std::map<std::string, JudgedLevel> judged_;
};

// The environment variable FAIR_SEEDS says how many players try. Without it, the first who wins is enough.
TEST_P(FairMissions, AreWonByWhoLooksWhereHeGoes) {
    constexpr int kTries = 5;
    const int seeds = Number("FAIR_SEEDS", 0);
    int won = 0;
    for (int seed = 1; seeds > 0 ? seed <= seeds : won == 0 && seed <= kTries; ++seed)
        won += PlayMission(static_cast<uint64_t>(seed));
    EXPECT_GT(won, 0);
    if (seeds == 0) return;
    std::printf("%s: %d%% of %d players\n", NameOf({GetParam(), 0}).c_str(), 100 * won / seeds, seeds);
    for (const auto& [level, judged] : judged_) judged.Print("  " + level);
}

INSTANTIATE_TEST_SUITE_P(Offers, FairMissions,
                         testing::Values(Offer{GameModeType::Stealth, MissionDifficulty::Easy, true},
                                         Offer{GameModeType::Stealth, MissionDifficulty::Easy},
                                         Offer{GameModeType::Stealth, MissionDifficulty::Medium},
                                         Offer{GameModeType::Stealth, MissionDifficulty::Hard},
                                         Offer{GameModeType::Sniper, MissionDifficulty::Easy, true},
                                         Offer{GameModeType::Sniper, MissionDifficulty::Easy},
                                         Offer{GameModeType::Sniper, MissionDifficulty::Medium},
                                         Offer{GameModeType::Sniper, MissionDifficulty::Hard}),
                         NameOf);

}  // namespace
}  // namespace game
