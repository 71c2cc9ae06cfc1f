#include "game/modes/mech/mech_hijack.h"

#include "game/enemies/brain/alert_enabler.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_cage.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "support/furnished_floor.h"

namespace game {
namespace {

class HijackTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kCage{30, 0, 0};

    HijackTest() {
        Put("mech", kCage);
        PutHero(kZero);
        hijack_.emplace(Mover(), *world.FindFirst<Mech>(), Cage(), config_);
        Cage().StartRoutine(hijack_->RunRoutine());
    }
    MechCage& Cage() const { return *world.FindFirst<MechCage>(); }
    bool IsCaught() const { return Cage().lockObstacle->ActiveSelf(); }

private:
    const MechHijackConfig config_{.Radius = 5,
                                   .StartDelay = 1,
                                   .StartDelayReleaseDuration = 1,
                                   .RetainDuration = 8,
                                   .ReleaseDuration = 16};
    std::optional<MechHijack> hijack_;
};

TEST_F(HijackTest, TheMechIsHisWhoStandsByItLongEnough) {
    constexpr float kInside = 4.8f, kOutside = 5.2f;  // metres from the mech
    const struct {
        const char* what;
        float distance, seconds;
        bool alarm, caught;
    } moments[] = {
        {"he passes by", kInside, 0.8f, false, true},
        {"and is gone again", kOutside, 1, false, true},
        {"he comes back: all begins anew", kInside, 0.8f, false, true},
        {"everybody hears of it", kInside, 0.3f, true, true},
        {"he has almost got it", kInside, 7.2f, true, true},
        {"somebody drives him off", kOutside, 1, true, true},
        {"back again he has to stay a moment before it goes on", kInside, 1.5f, true, true},
        {"and to win back what he lost", kInside, 0.9f, true, true},
        {"it is his", kInside, 0.5f, true, false},
    };
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        PutHero(kCage - kRight * moment.distance);
        Pass(moment.seconds);
        EXPECT_EQ(AlertEnabler::IsEnabled(), moment.alarm);
        EXPECT_EQ(IsCaught(), moment.caught);
    }
}

TEST_F(HijackTest, WhoeverIsFarAwayHurriesToHimWhoTakesIt) {
    EnemyFSM& guard = AddGuard(kCage + kRight * 40.0f, 90);
    PutHero(kCage - kRight * 4.0f);
    EXPECT_TRUE(PassUntil([&] { return Attacks(guard); }, 9));
}

}  // namespace
}  // namespace game
