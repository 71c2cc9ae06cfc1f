#include "engine/canvas/image.h"
#include "engine/physics/rigidbody.h"
#include "game/base/math_ext.h"
#include "game/modes/infection/infection_progress_bar.h"
#include "game/modes/zombie_levels.h"
#include "game/weapons/attack/attacker_module.h"

namespace game {
namespace {

class InfectionBar : public ZombieLevels {
protected:
    void PutHero(Vec3 place) { Character::instance->Body().Teleport(SetY(place, HeroPlace().y)); }
};

TEST_F(InfectionBar, ShowsHowManyWereSavedAndHowManyTurned) {
    ASSERT_TRUE(Begin("clinic_ward"));
    LetGo();
    EnemyCollection::instance->KillAll();
    AttackerModule::instance->holdsFire = [] { return true; };
    ProtectHero();
    const auto& bar = *Game().ActiveScene().FindAll<UIZombieInfectionProgressBar>().at(0);
    const HostageGroup& group = *Find<HostageGroup>().at(0);

    PutHero(Find<CurePickup>().at(0)->Object().Position());
    ASSERT_TRUE(PassUntil([] { return CureOnCharacter::instance->HasCure(); }, 3));
    ASSERT_TRUE(PassUntil([&] { return group.IsInfected(); }, 10));
    PutHero(group.Position() + kRight * 1.3f);
    Pass(0.6f);
    EXPECT_NEAR(bar.hostage.progress->fillAmount, 1 / 3.0f, 0.01f);
    EXPECT_EQ(bar.zombie.progress->fillAmount, 0);
    EXPECT_FALSE(bar.zombie.crown->ActiveSelf());

    ASSERT_TRUE(PassUntil([&] { return bar.zombie.crown->ActiveSelf(); }, 40)) << "most have turned";
    Pass(0.5f);
    EXPECT_NEAR(bar.zombie.progress->fillAmount, 2 / 3.0f, 0.01f);
    EXPECT_FALSE(bar.hostage.crown->ActiveSelf());
}

}  // namespace
}  // namespace game
