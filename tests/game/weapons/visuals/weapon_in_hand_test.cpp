#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/character/character_animations.h"
#include "game/character/skin_host.h"
#include "game/core/play/level_exit.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/visuals/reach_rings.h"
#include "support/armed_hero_test.h"

namespace game {
namespace {

class OpenExit final : public Component, public LevelExit {
    void TakeUnitInside(IEnterEndNode&, float, float) override {}
};

class WeaponInHandTest : public ArmedHeroTest {
protected:
    WeaponGameplayController& TakeReady(const std::string& id) {
        WeaponGameplayController& weapon = Take(id);
        Pass(1);
        return weapon;
    }
    AimSolver& Aim() { return Mover().SkinHost().Aimer(); }
    float AimsPast(Vec3 place) { return glm::distance(Aim().Target().Position(), place); }
    // Ignores weapons further below: the hand is a descendant of the shoulder.
    bool ShowsWeapon(BodyPart part) {
        for (const MeshRenderer* weapon :
             Mover().SkinHost().Place(part).GetComponentsInChildren<MeshRenderer>())
            if (weapon->Enabled() && weapon->Object().Parent() == &Mover().SkinHost().Place(part))
                return true;
        return false;
    }
};

TEST_F(WeaponInHandTest, HePointsAtWhomHeShootsAndThenLowersHisArm) {
    TakeReady("weapon_pistol");
    Dummy& enemy = AddEnemy({0, 0, 4}, 100);
    EXPECT_FALSE(Aim().Enabled());
    ASSERT_LT(TimeUntil([&] { return Aim().Enabled(); }), 1);
    world.Tick();
    EXPECT_LT(AimsPast(enemy.Position()), 0.2f);
    const Vec3 aside{1, 0, 4};
    enemy.Object().SetPosition(aside);
    world.Tick();
    EXPECT_LT(AimsPast(aside), 0.2f) << "he runs";
    Destroy(enemy.Object());
    world.Tick(2);
    EXPECT_LT(AimsPast(aside), 0.2f) << "he is gone";
    Pass(1);
    EXPECT_FALSE(Aim().Enabled());
}

TEST_F(WeaponInHandTest, HowHeHoldsItAndThatHeMovesWithIt) {
    constexpr int kHold = 1, kAttack = 2;  // layers of the hero's animator
    struct Situation {
        const char *weapon, *arms;
    };
    const Situation situations[] = {
        {"weapon_ak47", "Two Handed"}, {"weapon_mustard", "Free"}, {"weapon_bow", "Free"}};
    const Animator& animator = Mover().Animations().Animator();
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.weapon);
        TakeReady(situation.weapon);
        EXPECT_TRUE(animator.IsInState(situation.arms, kHold));
        EXPECT_FALSE(animator.IsInState("Hit", kAttack));
        Dummy& enemy = AddEnemy({0, 0, 3}, 100);
        EXPECT_LT(TimeUntil([&] { return animator.IsInState("Hit", kAttack); }), 3);
        Destroy(enemy.Object());
        Pass(1);
    }
}

TEST_F(WeaponInHandTest, WithANewWeaponHisHandsAreFreeOfTheOldOne) {
    TakeReady("weapon_agentpistols");
    EXPECT_TRUE(ShowsWeapon(BodyPart::HandL));
    TakeReady("weapon_katana");
    EXPECT_FALSE(ShowsWeapon(BodyPart::HandL));
}

TEST_F(WeaponInHandTest, InANewLookHeStillHoldsIt) {
    const SceneObject& weapon = TakeReady("weapon_katana").Object();
    PlayerSkinHost& host = Mover().SkinHost();
    host.Rebuild(*host.look);
    Mover().Body().Teleport({5, 0, 0});
    Pass(0.1f);
    EXPECT_LT(glm::distance(weapon.Position(), host.Place(BodyPart::HandR).Position()), 0.3f);
}

TEST_F(WeaponInHandTest, OutOfSmokeItLooksAsBefore) {
    const MeshRenderer& blade = *TakeReady("weapon_katana").Object().GetComponentInChildren<MeshRenderer>();
    const std::shared_ptr<Material> before = blade.SharedMaterial();
    Mover().SkinHost().SetInSmoke(true);
    EXPECT_NE(blade.SharedMaterial(), before);
    Mover().SkinHost().SetInSmoke(false);
    EXPECT_EQ(blade.SharedMaterial(), before);
}

TEST_F(WeaponInHandTest, ForEachShotOfABowAnArrowIsDrawn) {
    const SceneObject& arrow = *TakeReady("weapon_bow").Object().Find("Arrow");
    AddEnemy({0, 0, 4}, 100);
    for (int shot = 1; shot <= 2; ++shot) {
        SCOPED_TRACE(shot);
        EXPECT_FALSE(arrow.ActiveInHierarchy());
        ASSERT_LT(TimeUntil([&] { return arrow.ActiveInHierarchy(); }), 3);
        const float before = arrow.LocalPosition().z;
        Pass(0.3f);
        EXPECT_LT(arrow.LocalPosition().z, before - 0.1f);
        ASSERT_LT(TimeUntil([&] { return !arrow.ActiveInHierarchy(); }), 1);
    }
}

TEST_F(WeaponInHandTest, TwinPistolsShootInTurn) {
    WeaponGameplayController& weapon = TakeReady("weapon_agentpistols");
    int shots = 0;
    weapon.attacker.ProjectileLaunched.Add(&hero, [&](PlayerProjectile*) { ++shots; });
    AddEnemy({0, 0, 4}, 100);
    const auto flashes = [&](BodyPart hand) {
        return !Mover().SkinHost().Place(hand).GetComponentInChildren<ParticleSystem>()->Particles().empty();
    };
    for (const BodyPart hand : {BodyPart::HandR, BodyPart::HandL, BodyPart::HandR, BodyPart::HandL}) {
        const int before = shots;
        ASSERT_LT(TimeUntil([&] { return shots > before; }), 2);
        world.Tick();
        EXPECT_TRUE(flashes(hand)) << "shot " << shots;
        EXPECT_TRUE(Aim().aimed->IsBelow(Mover().SkinHost().Place(hand))) << "shot " << shots;
        EXPECT_GT(Aim().Target().Position().z, 3) << "shot " << shots << " is not aimed at the enemy";
        EXPECT_FALSE(flashes(hand == BodyPart::HandR ? BodyPart::HandL : BodyPart::HandR))
            << "shot " << shots;
    }
}

TEST_F(WeaponInHandTest, ShadowBladesLieOnHisBackUntilHeFights) {
    TakeReady("weapon_shadowblades");
    const auto areDrawn = [&] {
        EXPECT_NE(ShowsWeapon(BodyPart::HandR), ShowsWeapon(BodyPart::ShoulderR));
        EXPECT_EQ(ShowsWeapon(BodyPart::HandR), ShowsWeapon(BodyPart::HandL));
        return ShowsWeapon(BodyPart::HandR);
    };
    EXPECT_FALSE(areDrawn());
    Dummy& enemy = AddEnemy({0, 0, 1.2f}, 100);
    Pass(0.2f);
    EXPECT_TRUE(areDrawn());
    for (int tick = 0; tick < 270; ++tick, world.Tick()) ASSERT_TRUE(areDrawn()) << "he fights on";

    IWornWeapon& worn = *Mover().SkinHost().weapon;
    worn.Show(false);
    EXPECT_FALSE(ShowsWeapon(BodyPart::HandR) || ShowsWeapon(BodyPart::ShoulderR)) << "he cannot be seen";
    worn.Show(true);
    EXPECT_TRUE(areDrawn());
    Destroy(enemy.Object());
    Pass(2);
    EXPECT_FALSE(areDrawn());
}

TEST_F(WeaponInHandTest, TheHandThatThrewIsEmptyUntilTheNextOneIsReady) {
    WeaponGameplayController& weapon = TakeReady("weapon_knives");
    const auto size = [&] { return weapon.Object().LocalScale().x; };
    const float whole = size();
    AddEnemy({0, 0, 3}, 100);
    ASSERT_LT(TimeUntil([&] { return size() == 0; }), 1);
    EXPECT_LT(TimeUntil([&] { return weapon.reloader->IsReady(); }), 2);
    EXPECT_NEAR(size(), whole, 0.05f);
}

// The beam is seen only for a moment after the shot.
TEST_F(WeaponInHandTest, ASniperRifleDrawsABeamToWhomItHits) {
    const WeaponGameplayController& weapon = TakeReady("weapon_sleekhandawp");
    const auto beam = [&]() -> const SpriteRenderer* {
        for (const SpriteRenderer* strip : weapon.Object().GetComponentsInChildren<SpriteRenderer>())
            if (strip->Enabled()) return strip;
        return nullptr;
    };
    EXPECT_FALSE(beam());
    AddEnemy({0, 0, 5}, 100);
    ASSERT_LT(TimeUntil([&] { return beam(); }), 3);
    for (int tick = 0; tick < 54 && beam(); ++tick, world.Tick())
        ASSERT_NEAR(beam()->WorldBounds().max.z, 5, 0.5f);
    EXPECT_FALSE(beam());
}

TEST_F(WeaponInHandTest, HisRingIsSeenWhileItMeansSomething) {
    Take("weapon_katana");
    LevelExit::current = &Create("exit").AddComponent<OpenExit>();
    SceneObject& floor = hero.AddChild("Reach");
    floor.SetLocalPosition(kUp * 0.1f);
    FieldOfView& light = AddReachLight(floor);
    floor.AddComponent<WeaponRadiusShower>([&](WeaponRadiusShower& shower) { shower.fov = &light; });
    const Renderer& ring = *light.renderer;
    world.Tick();
    EXPECT_TRUE(ring.Enabled());
    Stats().Death(kZero, true);
    world.Tick();
    EXPECT_FALSE(ring.Enabled()) << "he is dead";
    Stats().Revive();
    world.Tick();
    EXPECT_TRUE(ring.Enabled());
    LevelExit::EventPlayerEnterStarted();
    world.Tick();
    EXPECT_FALSE(ring.Enabled()) << "he leaves";
}

}  // namespace
}  // namespace game
