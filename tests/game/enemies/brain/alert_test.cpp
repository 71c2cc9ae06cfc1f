#include "game/enemies/brain/alert_enabler.h"
#include "support/guarded_floor.h"
#include "support/silent_sounds.h"

namespace game {
namespace {

class AlertTest : public GuardedFloor {
protected:
    AlertTest() {
        PutHero({-50, 0, -50});
        Alarm().alertTime = 4;
        Pass(0.1f);
    }
    AlertEnabler& Alarm() { return *AlertEnabler::instance; }
};

TEST_F(AlertTest, LastsSomeTimeAfterTheLastAlert) {
    Alarm().Alert(kZero);
    Pass(3);
    Alarm().Alert(kZero);
    Pass(3);
    EXPECT_TRUE(AlertEnabler::IsEnabled());
    Pass(1.2f);
    EXPECT_FALSE(AlertEnabler::IsEnabled());

    Alarm().SetAlertInfinite();
    Alarm().Alert(kZero);
    Pass(20);
    EXPECT_TRUE(AlertEnabler::IsEnabled());
    Alarm().DisableAlert();
    EXPECT_FALSE(AlertEnabler::IsEnabled());
}

TEST_F(AlertTest, ASirenSoundsAsLongAsItLasts) {
    const SilentSounds sounds({AudioPlace::Alert});
    for (int time = 0; time < 2; ++time) {
        Alarm().Alert(kZero);
        Pass(3.8f);
        EXPECT_TRUE(sounds.IsHeard(AudioPlace::Alert));
        Pass(0.4f);
        EXPECT_FALSE(sounds.IsHeard(AudioPlace::Alert));
    }
}

TEST_F(AlertTest, SendsEverybodyOutButThoseWhoRaisedIt) {
    EnemyFSM& watching = AddGuard({5, 0, 0});
    EnemyFSM& other = AddGuard({-5, 0, 0});
    Pass(0.1f);
    Alarm().hasAlert = false;
    Alarm().Alert(kZero);
    EXPECT_FALSE(AlertEnabler::IsEnabled());
    EXPECT_TRUE(OnHisRound(other));

    Alarm().hasAlert = true;
    EnemyFSM* const excluded[] = {&watching};
    Alarm().AlertEveryoneExcept(kZero, excluded);
    EXPECT_TRUE(OnHisRound(watching));
    EXPECT_TRUE(Investigates(other));
    const Vec3 from = other.Position();
    EXPECT_TRUE(PassUntil([&] { return glm::distance(other.Position(), from) > 2; }, 6)) << "he searches";
}

TEST_F(AlertTest, StaysOffWhenPlayHasEnded) {
    for (Event<>* end : {&Gameplay::EventFinished, &Gameplay::EventLost}) {
        Alarm().hasAlert = true;
        Alarm().Alert(kZero);
        (*end)();
        Alarm().Alert(kZero);
        EXPECT_FALSE(AlertEnabler::IsEnabled());
    }
}

}  // namespace
}  // namespace game
