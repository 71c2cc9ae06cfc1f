#include "engine/render/body_renderer.h"
#include "game/base/math_ext.h"
#include "game/character/skin_host.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/modes/infection/hostage_group.h"
#include "support/furnished_floor.h"
#include "templates/ui/hud/hud.h"

namespace game {
namespace {

class CuresTest : public FurnishedFloor {
protected:
    CuresTest() {
        BuildHud(world.ActiveScene());
        hero.AddComponent<CureOnCharacter>();
    }
    static bool LooksIll(const HostageAI& hostage) {
        const Renderer& body = hostage.GetComponent<CharacterSkinHost>()->BodyRenderer();
        return body.SharedMaterial()->GetColor(HostageGroup::AddColor).a > 0.02f;
    }
    static bool HasCure() { return CureOnCharacter::instance->HasCure(); }
};

TEST_F(CuresTest, WhoIsIllIsFreedByWhoBringsACure) {
    constexpr Vec3 kGroup{20, 0, 0};
    constexpr float kRadius = 2;  // metres
    Put("cure", {-20, 0, 0});
    const nlohmann::json settings{{"delay", 5}, {"time", 10}, {"radius", kRadius}};
    HostageGroup& group = Put<HostageGroup>("hostage_group", kGroup, settings.dump());
    world.Tick(2);
    Gameplay::EventStarted();
    const HostageAI& hostage = *group.Hostages().front();
    int freed = 0, met = 0;
    HostageGroup::EventPlayerIsNear.Add(&group, [&](HostageGroup&) { ++met; });
    group.freeUpEvent.Add(&group, [&] { ++freed; });

    const struct {
        const char* what;
        Vec3 hero;
        float seconds;
        bool ill, hasCure;
        int freed, met;  // how often the group was freed, and the hero came near it
    } moments[] = {
        {.what = "he looks at them", .hero = kGroup - kRight * (kRadius - 0.2f), .seconds = 1, .met = 1},
        {.what = "he takes the cure", .hero = {-20, 0, 0}, .seconds = 1, .hasCure = true, .met = 1},
        {.what = "nobody needs it yet",
         .hero = kGroup - kRight * (kRadius - 0.2f),
         .seconds = 2.5f,
         .hasCure = true,
         .met = 2},
        {.what = "now they do, but he stands too far away",
         .hero = kGroup - kRight * (kRadius + 0.2f),
         .seconds = 2,
         .ill = true,
         .hasCure = true,
         .met = 2},
        {.what = "they are free",
         .hero = kGroup - kRight * (kRadius - 0.2f),
         .seconds = 0.1f,
         .ill = true,
         .freed = 1,
         .met = 3},
    };
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        PutHero(moment.hero);
        Pass(moment.seconds);
        EXPECT_EQ(group.IsInfected(), moment.ill);
        EXPECT_EQ(LooksIll(hostage), moment.ill && moment.freed == 0);
        EXPECT_EQ(HasCure(), moment.hasCure);
        EXPECT_EQ(freed, moment.freed);
        EXPECT_EQ(met, moment.met);
    }
}

TEST_F(CuresTest, ADroppedCureFallsIntoNoWall) {
    constexpr Vec3 kPassage{20, 0, 0};
    const SceneObject& cure = Put("cure", kPassage);
    for (const float side : {-0.8f, 0.8f})
        AddBox(kPassage + Vec3(side, 1.25f, 0), {0.4f, 2.5f, 9}, layers::kWalls[0]);
    for (int time = 0; time < 9; ++time) {
        PutHero(SetY(cure.Position(), 0));
        ASSERT_TRUE(PassUntil(&HasCure, 1));
        PutHero(kPassage);
        CureOnCharacter::instance->DropCure();
        Pass(1.2f);  // the cure lies there, and can't be taken yet
        EXPECT_LT(std::abs(cure.Position().x - kPassage.x), 0.5f);
    }
}

}  // namespace
}  // namespace game
