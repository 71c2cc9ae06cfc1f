#include "templates/player/heroes/heroes.h"

#include <set>

#include "engine/canvas/icons.h"
#include "game/economy/heroes/hero_skin.h"
#include "support/world_test.h"
#include "templates/core/figures/figure_look.h"
#include "templates/player/heroes/hero_looks.h"
#include "templates/ui/icons/game_icons.h"

namespace game {
namespace {

using HeroesTest = LoggedTest;

TEST_F(HeroesTest, EachHasHisOwnLooksAndPictures) {
    RegisterGameIcons();
    ASSERT_EQ(HeroKinds().size(), HeroTypeExtensions::All().size() - 1) << "all but none";
    std::set<std::string> names;
    for (const HeroKind& kind : HeroKinds()) {
        const HeroType hero = kind.definition.heroType;
        const std::string id = HeroTypeExtensions::GetId(hero);
        SCOPED_TRACE(id);
        EXPECT_TRUE(names.insert(kind.definition.heroName).second);
        for (const bool master : {false, true}) {
            EXPECT_TRUE(HeroSkins().GetSkinFromType(hero, master).skin);
            EXPECT_TRUE(LookOf(hero, master)->parts[static_cast<size_t>(Bone::Head)]);
        }
        EXPECT_NE(LookOf(hero), LookOf(hero, true));
        for (const char* form : {"", "_master", "_shard"}) EXPECT_TRUE(Icons::Get(id + form, 64));
    }
    EXPECT_THROW(LookOf(kNoHero), OutOfRangeError);
}

}  // namespace
}  // namespace game
