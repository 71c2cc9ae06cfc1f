#include "game/level_content/hazards/toxic.h"

#include "engine/render/effects/particle_system.h"
#include "support/furnished_floor.h"
#include "templates/level_content/hazards/hazards.h"

// How often poison hurts the hero.
namespace game {
namespace {

using ToxicTest = FurnishedFloor;

TEST_F(ToxicTest, PoisonHurtsAsLongAsTheHeroStandsInItAndThreeTimesMore) {
    constexpr Vec3 kPuddle{10, 0, 10};
    struct Situation {
        const char* what;
        float from, to;  // seconds since the puddle was made; it dries up after three
        int blows;
    };
    const Situation situations[] = {
        {"runs through it", 0.1f, 0.2f, 3},
        {"stays in it", 0.1f, 1.5f, 5},
        {"waits until it has dried up", 3.1f, 4, 0},
        {"stays until then", 2.9f, 4, 3},
    };
    ProtectHero();
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        PutHero(kAway);
        hits_ = 0;
        const Ref<SceneObject> puddle = &Instantiate(kPoisonSpot, nullptr, {kPuddle});
        puddle->GetComponent<ToxicZone>()->SetAppliedModifier(PoisonBuff());
        Pass(situation.from);
        PutHero(kPuddle);
        Pass(situation.to - situation.from);
        PutHero(kAway);
        Pass(7);
        EXPECT_EQ(hits_, situation.blows);
        EXPECT_FALSE(hero.Find("Poisoned")) << "its bubbles stay on him";
    }
}

}  // namespace
}  // namespace game
