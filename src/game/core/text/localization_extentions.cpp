#include "game/core/text/localization_extentions.h"

#include "game/base/game.h"
#include "game/core/text/localized_string.h"

namespace game::LocalizationExtentions {

std::string Localized(GameModeType type) {
    const auto name = [](const char* key, const char* text) { return LocalizedString(key, text).Value(); };
    switch (type) {
        case GameModeType::Default:
            return name("loc_defaultmode", "ARCADE");
        case GameModeType::Shop:
        case GameModeType::EventShop:
            return name("loc_shopmode", "SHOP");
        case GameModeType::Boss:
        case GameModeType::EventBoss:
            return name("loc_bossmode", "BOSS");
        case GameModeType::GemRush:
            return name("loc_gemrushmode", "GEM RUSH");
        case GameModeType::Hostages:
            return name("loc_hostagesmode", "HOSTAGES");
        case GameModeType::Stealth:
            return name("loc_stealthmode", "HEIST");
        case GameModeType::Sniper:
            return name("loc_snipermode", "ELIMINATION");
        case GameModeType::MiniBoss:
            return name("loc_minibossreward_firstline", "BOSS");
        case GameModeType::ZombieInfection:
            return name("loc_zombieinfectionmode", "INFECTION");
        case GameModeType::ZombieSurvival:
            return name("loc_zombiesurvivalmode", "SURVIVAL");
        case GameModeType::EventTower:
            return name("loc_event", "EVENT");
        default:
            throw OutOfRangeError("type");
    }
}

std::string Localized(MissionDifficulty type) {
    switch (type) {
        case MissionDifficulty::Easy:
            return LocalizedString("loc_missioneasy", "EASY");
        case MissionDifficulty::Medium:
            return LocalizedString("loc_missionmedium", "MEDIUM");
        case MissionDifficulty::Hard:
            return LocalizedString("loc_missionhard", "HARD");
    }
    throw OutOfRangeError("type");
}

}  // namespace game::LocalizationExtentions
