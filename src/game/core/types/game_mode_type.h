#pragma once

namespace game {

// How a level is played. Content and saved keys hold the name; the towers that the publisher delivers, and
// copies of the saved state, hold the number.
enum class GameModeType {
    Default = 0,
    Shop = 1,
    Boss = 2,
    GemRush = 3,
    Hostages = 4,
    Stealth = 5,
    ShopStealth = 6,
    Sniper = 7,
    MiniBoss = 8,
    ZombieInfection = 9,
    ZombieSurvival = 10,
    EventTower = 11,
    EventBoss = 12,
    EventShop = 13,
    MechHijack = 14,
    Frozen = 15,
};

constexpr bool IsShop(GameModeType mode) {
    return mode == GameModeType::Shop || mode == GameModeType::ShopStealth || mode == GameModeType::EventShop;
}

}  // namespace game
