#pragma once
#include <memory>

#include "game/core/types/game_mode_type.h"
#include "game/core/types/reward_type.h"

namespace engine {
struct Sprite;
}

namespace game {

enum class RewardIconType { Normal = 0, Epic = 1, Big = 2 };

// The pictures of rewards, heroes and game modes. Asking for one that is missing raises an error that names
// it.
class IconsDataPack {
public:
    using Icon = std::shared_ptr<engine::Sprite>;

    // With a hero, returns the icon of that hero's own reward; only the types Hero and Shards have one.
    static Icon GetIcon(RewardType rewardType, RewardIconType iconType, HeroType heroType);
    static Icon GetCounterIcon(RewardType rewardType);

    static Icon GetSkinIcon(HeroType heroType, bool master);
    static Icon GetHeroSimplifiedIcon(HeroType heroType);
    static Icon GetHeroEventProgressBarIcon(HeroType heroType);
    static Icon GetHeroEventProgressBarShardIcon(HeroType heroType);
    static Icon GetHeroEventProgressBarShardAdderIcon(HeroType heroType);

    // The name of the icon that the next two return.
    static const char* NameOfMode(GameModeType gameModeType);
    static Icon GetSimplifiedGameModeIcon(GameModeType gameModeType);
    static Icon GetBannerGameModeSprite(GameModeType gameModeType);
};

}  // namespace game
