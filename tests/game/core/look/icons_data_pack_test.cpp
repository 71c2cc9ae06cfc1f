#include "game/core/look/icons_data_pack.h"
#include "game/core/types/hero_type.h"

#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "engine/core/error.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_presentation.h"
#include "game/economy/heroes/hero_skin.h"
#include "templates/ui/icons/game_icons.h"

using namespace game;

namespace {
std::string ErrorOf(auto ask) {
    try {
        ask();
    } catch (const engine::Error& error) {
        return error.what();
    }
    return "";
}
}  // namespace

// A missing picture is an error in the middle of a menu, so there is one for everything.
TEST(IconsDataPackTest, EveryRewardHeroAndModeHasItsPictures) {
    RegisterGameIcons();
    for (const auto& [reward, name] : engine::EnumNames<RewardType>()) {
        EXPECT_TRUE(IconsDataPack::GetIcon(reward, RewardIconType::Epic, kNoHero)) << name;
        EXPECT_TRUE(IconsDataPack::GetCounterIcon(reward)) << name;
    }
    for (const HeroType hero : HeroTypeExtensions::All()) {
        if (hero == kNoHero) continue;
        EXPECT_NE(IconsDataPack::GetSkinIcon(hero, true), IconsDataPack::GetSkinIcon(hero, false));
        EXPECT_NE(IconsDataPack::GetIcon(RewardType::Shards, RewardIconType::Normal, hero),
                  IconsDataPack::GetIcon(RewardType::Hero, RewardIconType::Normal, hero));
        EXPECT_TRUE(IconsDataPack::GetHeroSimplifiedIcon(hero));
        const HeroPresentation& presentation = *AssetsManager::GetHeroPresentation(hero);
        EXPECT_EQ(presentation.GetHeroIcon(), IconsDataPack::GetSkinIcon(hero, false));
        EXPECT_TRUE(presentation.GetHeroSkin().skin);
    }
    for (const auto& [mode, name] : engine::EnumNames<GameModeType>())
        EXPECT_TRUE(IconsDataPack::GetSimplifiedGameModeIcon(mode)) << name;
}

TEST(IconsDataPackTest, MissingPictureIsNamed) {
    EXPECT_EQ(ErrorOf([] {
                  IconsDataPack::GetIcon(RewardType::Tokens, RewardIconType::Epic, HeroType::outfit_blaze);
              }),
              "No sprite with rewardType=Tokens, iconType=Epic, heroType=outfit_blaze");
    EXPECT_EQ(ErrorOf([] { IconsDataPack::GetSkinIcon(kNoHero, true); }),
              "No sprite at hero type outfit_none! array: master");
    EXPECT_NE(ErrorOf([] { IconsDataPack::GetSimplifiedGameModeIcon(static_cast<GameModeType>(99)); }), "");
}
