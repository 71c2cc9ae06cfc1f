#pragma once
#include <optional>
#include <set>
#include <string>

#include "support/fair_player.h"
#include "support/fair_sniper.h"
#include "support/level_pictures.h"
#include "support/mech_driver.h"
#include "support/played_game.h"

namespace game {

// What became of a player in one level.
struct Visit {
    std::string level;
    bool won = false, stuck = false;
    float seconds = 0;
    float healthBefore = 0, healthAfter = 0;  // parts of the whole
    int coins = 0, hits = 0;
    std::string killer;
    Vec3 end{0};  // where he stood last
};

// The whole game, played by somebody who sees no more than the screen shows.
class FairGame : public PlayedGame {
protected:
    enum class Style {
        Fair,      // looks where he goes
        Runs,      // does all that the level wants, but looks at nobody
        OnCarpet,  // runs straight to the exit
    };

    // A number from the environment, for who wants to know more than the tests do.
    static int Number(const char* name, int otherwise);

    // As somebody who has come far enough for the live events, with some money and one of the heroes:
    // FAIR_HERO with FAIR_STARS, else each player another with six. False when no level comes.
    bool StartLate(uint64_t seed);
    // The next game goes on here on the road, as this hero with his stars.
    static void GoOnAt(int contract, int level = 0);
    static void PlayAs(const std::string& hero, int stars, int difficulty);
    // One tick, and what he does in it.
    void PlayOn(FairPlayer& player, Style style);
    // The level that is being entered, until it has ended in one way or the other; the game is over then.
    Visit PlayOut(uint64_t seed, Style style = Style::Fair);
    // The same from the start of the game on.
    Visit PlayLevelOnce(const std::string& level, uint64_t seed, Style style);
    // The same where the road has the level first, as this hero with his stars. He comes well, and with what
    // the saved game gives him.
    Visit PlayOnTheRoad(const std::string& level, uint64_t seed, Style style, HeroType hero, int stars);
    // The level that ended with the last tick; none while it goes on.
    std::optional<Visit> Ended();
    void ForgetLevel();  // it has ended, or he closes the game in the middle of it

    // Where he wants to go.
    virtual Vec3 Goal(Style style);
    // Whether he is busy with something else before he plays.
    virtual bool Lingers() { return false; }

    float longest_ = 150;        // seconds; whoever is still there is stuck
    bool feelsNothing_ = false;  // his hits are counted, and none hurts
    bool seesNews_ = false;      // else he comes to play, and nothing is shown to him before
    bool buysAllHeCan_ = false;  // else he runs on with the first thing that a shop has for him

private:
    std::optional<Vec3> NearestRunaway();
    static std::optional<Vec3> HostageInSight();
    std::optional<Vec3> CoinsNearby();
    bool BuyInShop();
    bool DriveMech();
    void Listen();

    Vec3 goal_{0};
    int untilGoal_ = 0;  // ticks
    bool looksRound_ = false;
    FairSniper sniper_{1};
    MechDriver driver_{1};
    std::optional<Visit> visit_;
    Ref<Component> heardHero_;
    std::string lastHitBy_;
    bool failed_ = false;  // also when he lives, but all hostages are dead
    const void* wantedCoin_ = nullptr;
    int64_t wantedSince_ = 0;          // tick
    std::set<const void*> leftLying_;  // coins that he could not get
    std::set<const void*> spotted_;    // the rich whom he has seen
    std::set<const void*> tapped_;     // offers of the shop that stands open
    LevelPictures pictures_;
};

}  // namespace game
