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
    constexpr float kLifetime = 3;  // seconds until the puddle dries up
    const auto poison = std::dynamic_pointer_cast<ToxicCharacterBuff>(PoisonBuff());
    poison->existTime = 0.6f;
    poison->maxStacks = 4;
    struct Situation {
        const char* what;
        float from, to;  // when he stands in it
        int blows;
    };
    const Situation situations[] = {
        {"he runs through it", 0.1f, 0.2f, 3},
        {"he stays in it", 0.1f, 1.5f, 5},
        {"he waits until it has dried up", kLifetime + 0.1f, kLifetime + 1, 0},
        {"he stays until then", kLifetime - 0.1f, kLifetime + 1, 3},
    };
    ProtectHero();
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        hits_ = 0;
        ToxicZone& puddle = *Instantiate(kPoisonSpot, nullptr, {kPuddle}).GetComponent<ToxicZone>();
        puddle.lifetime = kLifetime;
        puddle.SetAppliedModifier(poison);
        Pass(situation.from);
        PutHero(kPuddle);
        Pass(situation.to - situation.from);
        PutHero(kAway);
        const auto bubbles = [&] { return hero.Find(poison->vfxPrefab->name) != nullptr; };
        EXPECT_EQ(bubbles(), situation.blows > 0);
        Pass(7);
        EXPECT_EQ(hits_, situation.blows);
        EXPECT_FALSE(bubbles()) << "they stay on him";
    }
}

}  // namespace
}  // namespace game
