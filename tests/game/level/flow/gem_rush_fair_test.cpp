#include "game/enemies/brain/enemy_collection.h"
#include "support/fair_game.h"

namespace game {
namespace {

class FairGemRush : public FairGame {
protected:
    // How many of the enemies with treasure this player left behind.
    int LeftBehind(uint64_t seed) {
        Random::Seed(seed);
        Start("payroll_3");
        FairPlayer player(seed);
        int left = 0;
        std::optional<Visit> visit;
        while (!visit) {
            PlayOn(player, Style::Fair);
            if (InLevel() && Playing()) left = EnemyCollection::instance->GetEnemiesLeft();
            visit = Ended();
        }
        EXPECT_TRUE(visit->won) << "with seed " << seed;
        End();
        return left;
    }
};

// Nobody can lose in this level, so what players find in it has to differ.
TEST_F(FairGemRush, EverybodyCatchesMostOfTheRichAndFewCatchAll) {
    constexpr int kRich = 9, kPlayers = 6;
    int caughtAll = 0;
    for (uint64_t seed = 1; seed <= kPlayers; ++seed) {
        const int left = LeftBehind(seed);
        EXPECT_LT(left, kRich / 2) << "with seed " << seed;
        caughtAll += left == 0;
    }
    EXPECT_LE(caughtAll, kPlayers / 2);
}

}  // namespace
}  // namespace game
