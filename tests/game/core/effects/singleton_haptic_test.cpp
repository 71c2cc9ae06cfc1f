#include "game/core/effects/singleton_haptic.h"

#include "support/world_test.h"

using namespace game;

class SingletonHapticTest : public WorldTest {
protected:
    SingletonHapticTest() {
        SingletonHaptic::play = [this](HapticType type) { felt.push_back(type); };
    }
    ~SingletonHapticTest() override {
        SingletonHaptic::play = nullptr;
        SingletonHaptic::HasHaptic = true;
    }
    std::vector<HapticType> felt;
};

TEST_F(SingletonHapticTest, OnlyTheFirstRequestOfAFrameIsFeltAlsoWhenTheSwitchWasOff) {
    world.Tick();
    SingletonHaptic::ForceHaptic(HapticType::LightImpact);
    SingletonHaptic::ForceHaptic(HapticType::Success);
    world.Tick();
    SingletonHaptic::HasHaptic = false;
    SingletonHaptic::ForceHaptic(HapticType::HeavyImpact);
    SingletonHaptic::HasHaptic = true;
    SingletonHaptic::ForceHaptic(HapticType::Warning);
    world.Tick();
    SingletonHaptic::ForceHaptic(HapticType::Selection);
    EXPECT_EQ(felt, (std::vector{HapticType::LightImpact, HapticType::Selection}));

    SingletonHaptic& haptic = Create("haptic").AddComponent<SingletonHaptic>();
    haptic.AddHaptic(HapticType::Success);
    EXPECT_EQ(haptic.CurrentHaptics(), 1);
    Pass(0.1f);
    EXPECT_EQ(haptic.CurrentHaptics(), 0);
}
