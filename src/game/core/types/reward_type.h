#pragma once
#include <span>
#include <string>

#include "game/core/types/hero_id.h"

namespace game {

// What a reward gives and a price takes.
enum class RewardType {
    Money = 0,   // earned in levels
    Tokens = 1,  // buy hero stars
    Hero = 2,    // unlocks a hero
    Stars = 3,   // of the daily quests
    Shards = 4,  // of one hero
    Tags = 5,    // of the tower event
    Gems = 6,    // the hard currency
    Keys = 7,
    Roulette = 8,            // a spin of the event wheel
    SurvivalExperience = 9,  // of the zombie survival mode
};

namespace RewardTypeExtensions {
// The key under which an amount is saved; the hero counts only for Shards.
std::string GetId(RewardType type, HeroType hero = kNoHero);
std::span<const RewardType> All();
}  // namespace RewardTypeExtensions

}  // namespace game
