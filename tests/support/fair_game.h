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

// How one level went for a player.
struct Visit {
    std::string level;
    bool won = false, stuck = false;
    float seconds = 0;
    float healthBefore = 0, healthAfter = 0;  // from 0 to 1
    int coins = 0, hits = 0;
    std::string killer;
    Vec3 end{0};  // where the hero stood last
};

// The whole game, played by somebody who sees no more than the screen shows.
class FairGame : public PlayedGame {
protected:
    enum class Style {
        Fair,      // avoids being seen and hit
        Runs,      // does all that the level wants, but ignores the enemies
        OnCarpet,  // runs straight to the exit
    };

    // The number in this environment variable, or `otherwise`. The variables let a developer measure more
    // than the tests do.
    static int Number(const char* name, int otherwise);

    // Starts the game as a player who has come far enough for the live events, with some money. His hero is
    // FAIR_HERO, or else depends on the seed, and has FAIR_STARS stars, or else six. False when no level
    // comes.
    bool StartLate(uint64_t seed);
    // Sets the contract and the level in which the next game goes on; PlayAs() sets its hero.
    static void GoOnAt(int contract, int level = 0);
    static void PlayAs(const std::string& hero, int stars, int difficulty);
    // Runs one tick, or as many as the player needs to tap a button or solve a puzzle.
    void PlayOn(FairPlayer& player, Style style);
    // Plays the level that is being entered until it is won or lost, or the player is stuck. Then ends the
    // game.
    Visit PlayOut(uint64_t seed, Style style = Style::Fair);
    // Starts the game in this level, with a hero who depends on the seed, and plays the level out.
    Visit PlayLevelOnce(const std::string& level, uint64_t seed, Style style);
    // Plays the level in the first contract that has it, as this hero with so many stars. He begins unhurt,
    // with the weapon and the perks of the saved game.
    Visit PlayOnTheRoad(const std::string& level, uint64_t seed, Style style, HeroType hero, int stars);
    // The level that ended with the last tick; none while it goes on.
    std::optional<Visit> Ended();
    void ForgetLevel();  // after a level has ended, or when the player closes the game in the middle of one

    // Where the player wants the hero to go.
    virtual Vec3 Goal(Style style);
    // Whether something else keeps the player from playing on.
    virtual bool Lingers() { return false; }

    float longest_ = 150;        // seconds; a player who is in a level for longer is stuck
    bool feelsNothing_ = false;  // hits on the hero are counted, but do no damage
    bool seesNews_ = false;      // else the news that a player sees before a level is skipped
    bool buysAllHeCan_ = false;  // else the player leaves a shop after his first purchase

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
    bool failed_ = false;  // the level is lost, also when the hero lives but all hostages are dead
    const void* wantedCoin_ = nullptr;
    int64_t wantedSince_ = 0;          // tick
    std::set<const void*> leftLying_;  // coins that the hero could not get in time
    std::set<const void*> spotted_;    // enemies with treasure whom the player has seen
    std::set<const void*> tapped_;     // offers of the shop that stands open
    LevelPictures pictures_;
};

}  // namespace game
