#include "engine/canvas/text.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/base/game_speed.h"
#include "game/character/camera_controller.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/feel/crawling_module.h"
#include "game/feel/gameplay_flow.h"
#include "support/hero_test.h"
#include "templates/character/gameplay_feel.h"
#include "templates/ui/hud/hud.h"

namespace game {
namespace {

class SomeEnemy final : public EnemyFSM {
public:
    void OnStarted() override {}  // this enemy needs no numbers from content/enemies

protected:
    void Cycle(float) override {}
};

class FeelTest : public HeroTest {
protected:
    FeelTest() {
        AddGameplayFeel(world.ActiveScene());
        BuildHud(world.ActiveScene());
        enemy_ = &AddEnemy({30, 0, 0});
        world.Tick(2);
    }
    SomeEnemy& AddEnemy(Vec3 place) {
        SceneObject& object = Create("enemy");
        object.SetPosition(place);
        object.AddComponent<Damageable>();
        SomeEnemy& enemy = object.AddComponent<SomeEnemy>();
        EnemyFSM* enemies[] = {&enemy};
        EnemyCollection::AddEnemies(enemies);
        return enemy;
    }
    bool Says(const std::string& words) {
        for (const Text* text : world.FindAll<Text>())
            if (text->text == words && text->Enabled() && text->Alpha() > 0) return true;
        return false;
    }
    Quat CameraTurn() { return CameraController2::instance->cameraObj->Object().LocalRotation(); }

    GameplayFlow& Flow() { return *GameplayFlow::instance; }
    void Kill() { EnemyCollection::instance->RaiseKillEvent(*enemy_); }

private:
    Ref<SomeEnemy> enemy_;
};

TEST_F(FeelTest, KillsInQuickSuccessionAreAnnounced) {
    Pass(2);
    Kill();
    Pass(0.3f);
    Kill();
    Pass(0.45f);  // announced after 0.6 s of play, which are 0.55 s of real time
    EXPECT_FALSE(Says("DOUBLE KILL!"));
    Pass(0.15f);
    EXPECT_TRUE(Says("DOUBLE KILL!"));
    Pass(0.2f);
    Kill();
    world.Tick();
    EXPECT_TRUE(Says("TRIPLE KILL!"));
    for (int i = 0; i < 2; ++i) {
        Pass(0.2f);
        Kill();
        world.Tick();
        EXPECT_TRUE(Says("RAMPAGE!!!"));
    }
    Pass(3);
    Kill();
    Pass(1);
    EXPECT_FALSE(Says("DOUBLE KILL!")) << "one alone is nothing";
}

TEST_F(FeelTest, AKillShakesTheCameraForAMoment) {
    EXPECT_EQ(CameraTurn(), kNoRotation);
    Kill();
    float most = 0;
    for (int i = 0; i < 30; ++i) {
        world.Tick();
        most = std::max(most, Angle(CameraTurn() * kForward, kForward));
    }
    EXPECT_GT(most, 0.2f);
    Pass(1);
    EXPECT_NEAR(Angle(CameraTurn() * kForward, kForward), 0, 0.001f);
    EXPECT_THROW(Flow().ShakeCamera(static_cast<CameraShakeParamsSO::Type>(99)), OutOfRangeError);
}

TEST_F(FeelTest, AShakeCutShortLeavesTheCameraInItsPlace) {
    const SceneObject& camera = CameraController2::instance->cameraObj->Object();
    const Vec3 before = camera.LocalPosition();
    Flow().ShakeCamera(CameraShakeParamsSO::Type::Boss);
    Pass(0.1f);
    EXPECT_GT(glm::distance(camera.LocalPosition(), before), 0.001f);
    Flow().ShakeCamera(CameraShakeParamsSO::Type::Kill);
    Pass(1);
    EXPECT_NEAR(glm::distance(camera.LocalPosition(), before), 0, 0.001f);
}

TEST_F(FeelTest, SlowMotionKeepsOffAPause) {
    EXPECT_FLOAT_EQ(Time::Scale(), GameSpeed::kPlay);
    Flow().GoSlowMo(SlowMoAnimSO::Type::Boss);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.3f);
    GameSpeed::Pause(true);
    Pass(0.5f);
    EXPECT_EQ(Time::Scale(), 0);
    Pass(2);  // the slow motion is measured in real time, so it ends during the pause
    GameSpeed::Pause(false);
    EXPECT_FLOAT_EQ(Time::Scale(), GameSpeed::kPlay);
    EXPECT_THROW(Flow().GoSlowMo(static_cast<SlowMoAnimSO::Type>(99)), OutOfRangeError);
}

TEST_F(FeelTest, ANewSceneRunsAtItsOwnPace) {
    GameSpeed::Set(0.5f);
    world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}}; });
    world.LoadScene("hub");
    world.Tick(2);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(GameSpeed::Get(), 1);
}

TEST_F(FeelTest, HeSneaksNearAnEnemy) {
    Steer({-0.1f, 0}, 0.5f);
    EXPECT_FALSE(CrawlingModule::instance->IsCrawling());
    SomeEnemy& near = AddEnemy(hero.Position() + Vec3(0, 0, 3));
    Pass(0.1f);
    EXPECT_TRUE(CrawlingModule::instance->IsCrawling());
    EXPECT_NEAR(Velocity().x, -7 * 0.55f, 0.02f);
    near.GetHit(HitType::Indirect, nullptr, 1, kZero);
    Pass(0.1f);
    EXPECT_FALSE(CrawlingModule::instance->IsCrawling());
}

}  // namespace
}  // namespace game
