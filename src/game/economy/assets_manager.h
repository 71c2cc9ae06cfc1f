#pragma once
#include <memory>
#include <vector>

#include "game/core/look/icons_data_pack.h"
#include "game/core/sound/audio_pack.h"
#include "game/enemies/brain/enemy_sprites_collection.h"

namespace game {

class AdChestRewardGenerator;
class DeathRewardGenerator;
class HeroCyclicCollection;
class HeroPresentation;
class IBossRewardGenerator;
class LimitedHeroOfferRewardGenerator;
class MissionRewardGenerator;
class StealthRewardGenerator;
struct HeroSkin;

// Finds the shared settings and pictures of the game, so that features need not include each other. Its
// header names many neighbours but includes few; keep it so.
class AssetsManager {
public:
    // --- pictures
    using Icon = IconsDataPack::Icon;
    static Icon GetIcon(RewardType rewardType, RewardIconType iconType = RewardIconType::Normal,
                        HeroType heroType = kNoHero) {
        return IconsDataPack::GetIcon(rewardType, iconType, heroType);
    }
    static Icon GetCounterIcon(RewardType rewardType) { return IconsDataPack::GetCounterIcon(rewardType); }
    static Icon GetHeroSimplifiedIcon(HeroType hero) { return IconsDataPack::GetHeroSimplifiedIcon(hero); }
    static Icon GetHeroEventProgressBarIcon(HeroType hero) {
        return IconsDataPack::GetHeroEventProgressBarIcon(hero);
    }
    static Icon GetHeroEventProgressBarShardIcon(HeroType hero) {
        return IconsDataPack::GetHeroEventProgressBarShardIcon(hero);
    }
    static Icon GetHeroEventProgressBarShardAdderIcon(HeroType hero) {
        return IconsDataPack::GetHeroEventProgressBarShardAdderIcon(hero);
    }
    // Without an enemy, or for one without a portrait, this is the picture of an ordinary guard.
    static Icon GetEnemySprite(const EnemyFSM* enemy, bool big) {
        return EnemySpritesCollection::GetEnemySprite(enemy, big);
    }
    static Icon GetSkinIcon(HeroType hero, bool master) { return IconsDataPack::GetSkinIcon(hero, master); }
    static Icon GetSkinIcon(HeroType hero);  // the master look once the player has earned it
    static Icon GetSimplifiedGameModeIcon(GameModeType mode) {
        return IconsDataPack::GetSimplifiedGameModeIcon(mode);
    }
    static Icon GetBannerGameModeIcon(GameModeType mode) {
        return IconsDataPack::GetBannerGameModeSprite(mode);
    }

    // --- heroes
    static const HeroSkin& GetSkinFromType(HeroType hero, bool master);
    static const HeroSkin& GetSkinFromType(HeroType hero);  // the master look once the player has earned it
    static const HeroPresentation* GetHeroPresentation(HeroType hero);  // null when the hero has none
    static HeroCyclicCollection& GetHeroesGiveCollection();
    static std::vector<HeroType> GetAllEventsHeroes();
    static int GetOnboardingUpgradeCost(int level);

    // --- rewards and difficulty; linearIndex is the contract's number, 0 for the player's first
    static int GetContractsReward(int linearIndex);
    static float GetEnemyDamage(int linearIndex);
    static IBossRewardGenerator& GetBossRewardGenerator();  // of the running game mode
    static DeathRewardGenerator& GetDeathRewardGenerator();
    static StealthRewardGenerator& GetStealthRewardGenerator();
    static MissionRewardGenerator& GetMissionsRewardGenerator();
    static AdChestRewardGenerator& GetAdChestRewardGenerator();
    static LimitedHeroOfferRewardGenerator& GetLimitedHeroOfferRewardGenerator();
    static const RewardsAudioPack::RewardAudio& GetRewardAudio(RewardType rewardType) {
        return RewardsAudioPack::Default().GetRewardAudio(rewardType);
    }
};

}  // namespace game
