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
        {"he looks at them", kGroup - kRight * (kRadius - 0.2f), 1, false, false, 0, 1},
        {"he takes the cure", {-20, 0, 0}, 1, false, true, 0, 1},
        {"nobody needs it yet", kGroup - kRight * (kRadius - 0.2f), 2.5f, false, true, 0, 2},
        {"now they do, but he stands too far away", kGroup - kRight * (kRadius + 0.2f), 2, true, true, 0, 2},
        {"they are free", kGroup - kRight * (kRadius - 0.2f), 0.1f, true, false, 1, 3},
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
