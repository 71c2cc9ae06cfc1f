#include "engine/physics/collider.h"
#include "game/core/units/smoke_cover.h"
#include "game/core/units/units_manager.h"
#include "support/world_test.h"

namespace game {
namespace {

class SomeUnit final : public Component, public Unit {
public:
    Vec3 Position() const override { return Object().Position(); }
    UnitRole Role() const override { return role; }
    float VisionReduction() const override { return vision; }
    bool IsTargetable() const override { return targetable; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit&) override {}

    UnitRole role = UnitRole::Hostage;
    float vision = 1;
    bool targetable = true;
};

class UnitsTest : public WorldTest {
protected:
    SomeUnit& AddUnit(UnitRole role, Vec3 place) {
        SceneObject& object = Create("unit");
        object.SetPosition(place);
        object.AddComponent<SphereCollider>();
        return object.AddComponent<SomeUnit>([=](SomeUnit& unit) { unit.role = role; });
    }
    SomeUnit& hostage = AddUnit(UnitRole::Hostage, {0, 0, 4});
    SomeUnit& player = AddUnit(UnitRole::Player, {0, 0, 8});
    SomeUnit& enemy = AddUnit(UnitRole::Enemy, {3, 0, 0});
    UnitsManager& units = Create("units").AddComponent<UnitsManager>();

    using Found = std::vector<ITarget*>;
    static constexpr UnitRole kAllies = TargetMasks::Allies;
};

TEST_F(UnitsTest, FindsByRoleAndDistance) {
    EXPECT_EQ(units.GetAllTargets(kAllies), (Found{&hostage, &player}));
    EXPECT_EQ(units.GetAllTargets(UnitRole::Enemy), Found{&enemy});
    EXPECT_EQ(units.GetTargetsByRoleAndDistance(kAllies, kZero, 5), Found{&hostage});
    hostage.vision = 0.5f;  // found from half as far
    EXPECT_EQ(units.GetTargetsByRoleAndDistance(kAllies, kZero, 5), Found{});
    EXPECT_EQ(units.GetTargetsByRoleAndDistance(kAllies, kZero, 8), (Found{&hostage, &player}));
    player.role = UnitRole::None;  // in disguise
    hostage.targetable = false;
    EXPECT_EQ(units.GetAllTargets(kAllies), Found{});
    EXPECT_EQ(units.RaycastAllTargets(kZero, kForward, kAllies, 20), Found{});
    player.role = UnitRole::Player;
    hostage.targetable = true;
    EXPECT_EQ(units.RaycastAllTargets(kZero, kForward, kAllies, 20), (Found{&hostage, &player}));
    EXPECT_EQ(units.RaycastAllTargets(kZero, kForward, kAllies, 6), Found{&hostage});
}

struct Smoke final : SmokeCover {
    std::vector<ITarget*> GetTargetsInPosition(Vec3) const override { return covered; }
    bool ShowsUnit(const ITarget&) const override { return false; }
    bool Covers(Vec3) const override { return true; }
    std::vector<ITarget*> covered;
};

TEST_F(UnitsTest, SmokeHidesNobodyFromWhoStandsInIt) {
    Create("smoke").AddComponent<Smoke>().covered = {&hostage, &player, &enemy};
    player.targetable = false;
    EXPECT_EQ(units.GetTargets(&enemy, kAllies, kZero, 5), Found{&hostage});
    enemy.SetInSmoke(true);
    EXPECT_EQ(units.GetTargets(&enemy, kAllies, kZero, 5), (Found{&hostage, &hostage, &player}));
}

TEST_F(UnitsTest, TheDeadAndTheGoneLeaveIt) {
    units.AddUnit(player);
    EXPECT_EQ(units.GetAllTargets(UnitRole::Player), Found{&player}) << "held once";
    player.EventDeath()(nullptr, &player, 1, kZero);
    EXPECT_FALSE(units.Contains(player));
    units.AddUnit(player);
    EXPECT_TRUE(units.Contains(player));
    Destroy(hostage.Object());
    world.Tick();
    EXPECT_EQ(units.GetAllTargets(kAllies), Found{&player});
}

}  // namespace
}  // namespace game
