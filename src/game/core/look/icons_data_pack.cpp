#include "game/core/look/icons_data_pack.h"

#include "engine/canvas/icons.h"
#include "engine/core/enum_names.h"
#include "game/base/game.h"
#include "game/core/text/format_text.h"

namespace game {
namespace {
constexpr int kSmall = 128, kLarge = 256;  // pixels

IconsDataPack::Icon Get(const std::string& name, int pixels = kSmall) { return Icons::Get(name, pixels); }

// Empty for a reward without an icon.
const char* NameOfReward(RewardType type) {
    switch (type) {
        case RewardType::Money:
            return "coin";
        case RewardType::Tokens:
            return "token";
        case RewardType::Hero:
            return "any_hero";
        case RewardType::Stars:
            return "star";
        case RewardType::Shards:
            return "shard";
        case RewardType::Tags:
            return "tag";
        case RewardType::Gems:
            return "gem";
        case RewardType::Keys:
            return "key";
        case RewardType::Roulette:
            return "wheel";
        case RewardType::SurvivalExperience:
            return "bolt";
    }
    return "";
}

IconsDataPack::Icon OfHero(HeroType hero, const char* kind, const char* array) {
    if (hero != kNoHero) return Get(HeroTypeExtensions::GetId(hero) + kind);
    const TextValue values[] = {HeroTypeExtensions::GetId(hero), array};
    throw Error(FormatText("No sprite at hero type {0}! array: {1}", values));
}
}  // namespace

const char* IconsDataPack::NameOfMode(GameModeType type) {
    switch (type) {
        case GameModeType::Default:
            return "mission";
        case GameModeType::Shop:
        case GameModeType::ShopStealth:
        case GameModeType::EventShop:
            return "cart";
        case GameModeType::Boss:
        case GameModeType::MiniBoss:
            return "skull";
        case GameModeType::EventBoss:
            return "crown";
        case GameModeType::GemRush:
            return "gem";
        case GameModeType::Hostages:
            return "person";
        case GameModeType::Stealth:
            return "coin";
        case GameModeType::Sniper:
            return "mission";
        case GameModeType::ZombieInfection:
            return "outfit_zombie";
        case GameModeType::ZombieSurvival:
            return "shield";
        case GameModeType::EventTower:
            return "trophy";
        case GameModeType::MechHijack:
            return "gear";
        case GameModeType::Frozen:
            return "snowflake";
    }
    throw OutOfRangeError("gameModeType");
}

IconsDataPack::Icon IconsDataPack::GetIcon(RewardType rewardType, RewardIconType iconType,
                                           HeroType heroType) {
    const int pixels = iconType == RewardIconType::Big ? kLarge : kSmall;
    const std::string type = NameOf(iconType), name = NameOfReward(rewardType);
    if (heroType == kNoHero && !name.empty()) return Get(name, pixels);
    if (rewardType == RewardType::Hero) return Get(HeroTypeExtensions::GetId(heroType), pixels);
    if (rewardType == RewardType::Shards) return Get(HeroTypeExtensions::GetId(heroType) + "_shard", pixels);
    const TextValue values[] = {"rewardType", NameOf(rewardType), "iconType",
                                type,         "heroType",         HeroTypeExtensions::GetId(heroType)};
    throw Error(FormatText("No sprite with {0}={1}, {2}={3}, {4}={5}", values));
}

IconsDataPack::Icon IconsDataPack::GetCounterIcon(RewardType rewardType) {
    const std::string name = NameOfReward(rewardType);
    if (!name.empty()) return Get(name);
    throw Error("No counter icon at reward type " + std::to_string(static_cast<int>(rewardType)) + "!");
}

IconsDataPack::Icon IconsDataPack::GetSkinIcon(HeroType heroType, bool master) {
    return OfHero(heroType, master ? "_master" : "", master ? "master" : "non-master");
}
IconsDataPack::Icon IconsDataPack::GetHeroSimplifiedIcon(HeroType heroType) {
    return OfHero(heroType, "", "simplified");
}
IconsDataPack::Icon IconsDataPack::GetHeroEventProgressBarIcon(HeroType heroType) {
    return OfHero(heroType, "", "event progress bar");
}
IconsDataPack::Icon IconsDataPack::GetHeroEventProgressBarShardIcon(HeroType heroType) {
    return OfHero(heroType, "_shard", "event progress bar shard");
}
IconsDataPack::Icon IconsDataPack::GetHeroEventProgressBarShardAdderIcon(HeroType heroType) {
    return OfHero(heroType, "_shard", "event progress bar shard adder");
}

IconsDataPack::Icon IconsDataPack::GetSimplifiedGameModeIcon(GameModeType gameModeType) {
    return Get(NameOfMode(gameModeType));
}
IconsDataPack::Icon IconsDataPack::GetBannerGameModeSprite(GameModeType gameModeType) {
    return Get(NameOfMode(gameModeType), kLarge);
}

}  // namespace game
