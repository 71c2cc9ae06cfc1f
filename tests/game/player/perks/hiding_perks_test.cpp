#include "engine/animation/skeleton.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/base/input_provider.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/skin_host.h"
#include "game/core/save/states_hero.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "game/player/perks/disguise_perk.h"
#include "game/player/perks/perks_test.h"
#include "game/player/perks/revive_perks.h"
#include "game/player/perks/simple_perks.h"
#include "game/player/perks/stealth_perk.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/reach_rings.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/overhead_text.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

class HidingTest : public PerksTest {
protected:
    HidingTest() {
        world.Persistent().Create("input").AddComponent<GameInputProvider>();
        PlayerWeapon* katana = ItemsCatalogue().weapons.front().item.get();
        PlayerInventory::instance->SetDefaultWeapon(katana, true);
        world.Tick(2);
    }
    static bool IsFound() { return PlayerTargetUnit::instance->Role() == UnitRole::Player; }
    void RunAndStop() {
        Steer({0, 0.1f}, 0.5f);
        LetGo();
        Pass(0.6f);  // until the joystick's direction has eased back to zero
    }
};

TEST_F(HidingTest, StandingStillHeIsABoxUntilHeMoves) {
    Take<StealthPerk>("perk_stealth");
    EXPECT_TRUE(IsFound());
    RunAndStop();
    EXPECT_FALSE(IsFound());
    EXPECT_TRUE(AttackerModule::instance->holdsFire());
    EXPECT_FALSE(Mover().SkinHost().BodyRenderer().Enabled());
    EXPECT_GT(world.ActiveScene().Find("Cardboard box")->LocalScale().x, 0.9f);
    AddGuard(hero.Position() + Vec3(0, 0, 1.2f));
    Pass(1);
    EXPECT_FALSE(AttackerModule::instance->Attacking()) << "he waits";
    PlayerInventory::instance->TryGetPerkInstance<StealthPerk>()->Setup(nullptr, nullptr, true);
    EXPECT_FALSE(IsFound());
    EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled()) << "without the box";
    EXPECT_FALSE(
        AttackerModule::instance->Weapon()->Object().GetComponentInChildren<MeshRenderer>()->Enabled());

    Steer({0, -0.1f}, 0.1f);
    EXPECT_TRUE(IsFound());
    EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled());
    EXPECT_FALSE(world.ActiveScene().Find("Cardboard box"));
}

TEST_F(HidingTest, WhoStopsInTheMiddleOfABlowHidesAfterIt) {
    Take<StealthPerk>("perk_stealth");
    for (const auto& [weapon, runsOn] :
         {std::pair{"weapon_katana", true}, {"weapon_katana", false}, {"weapon_knives", false}}) {
        SCOPED_TRACE(weapon);
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetWeaponById(weapon), true, false);
        GameInputProvider::instance->EventInputMoveBegin();
        EnemyFSM& guard = AddGuard(hero.Position() + kForward * 1.2f);
        ASSERT_TRUE(PassUntil([] { return AttackerModule::instance->Attacking(); }, 3));
        GameInputProvider::instance->EventInputMoveEnd();
        world.Tick();
        EXPECT_TRUE(IsFound());
        if (runsOn) GameInputProvider::instance->EventInputMoveBegin();
        ASSERT_TRUE(PassUntil([&] { return guard.Died(); }, 2));
        Pass(0.2f);
        EXPECT_EQ(IsFound(), runsOn);
    }
}

TEST_F(HidingTest, OutOfTheBoxComesNoWeaponThatHeHadPutAway) {
    Take<StealthPerk>("perk_stealth");
    const auto& blade = *AttackerModule::instance->Weapon()->Object().GetComponentInChildren<MeshRenderer>();
    for (const bool carries : {true, false}) {
        Mover().SkinHost().PutWeaponAway(carries);
        EXPECT_EQ(blade.Enabled(), !carries);
        RunAndStop();
        EXPECT_FALSE(blade.Enabled());
        Steer({0, -0.1f}, 0.1f);
        EXPECT_EQ(blade.Enabled(), !carries);
        LetGo();
    }
}

TEST_F(HidingTest, NewClothesAreNotSeenBesideTheBox) {
    Take<StealthPerk>("perk_stealth");
    Take<DisguisePerk>("perk_disguise");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    RunAndStop();
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return PlayerTargetUnit::instance->Disguised; }, 4));
    Pass(0.2f);
    EXPECT_FALSE(Mover().SkinHost().BodyRenderer().Enabled());
    ASSERT_TRUE(PassUntil([] { return !PlayerTargetUnit::instance->Disguised; }, 30));
    Pass(0.2f);
    EXPECT_FALSE(Mover().SkinHost().BodyRenderer().Enabled()) << "his own clothes neither";
}

// The rifle's targets shoot back, so they have to see the hero.
TEST_F(HidingTest, AtARifleOfTheLevelHeIsNeitherHiddenNorDisguised) {
    Take<DisguisePerk>("perk_disguise");
    Take<StealthPerk>("perk_stealth");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return PlayerTargetUnit::instance->Disguised; }, 4));
    RunAndStop();
    Gameplay::atGuns = true;
    Pass(0.2f);
    EXPECT_TRUE(IsFound());
    EXPECT_TRUE(Mover().SkinHost().BodyRenderer().Enabled());
    RunAndStop();
    EXPECT_TRUE(IsFound());
    Gameplay::atGuns = false;
}

TEST_F(HidingTest, InAGuardsClothesNobodyKnowsHim) {
    Take<DisguisePerk>("perk_disguise");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    Pass(1);
    EXPECT_TRUE(IsFound()) << "the body is not cold yet";
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 3));
    Pass(0.2f);
    EXPECT_TRUE(PlayerInventory::instance->CurrentWeaponInstance()) << "other clothes, the same weapon";

    const SceneObject& seconds = Mover().Object().GetComponentInChildren<OverheadText>()->textMesh->Object();
    EXPECT_TRUE(seconds.ActiveSelf());

    HurtHero(1);
    EXPECT_FALSE(IsFound());
    Pass(0.4f);
    EXPECT_TRUE(IsFound());
    EXPECT_FALSE(seconds.ActiveSelf());
    EXPECT_TRUE(PlayerInventory::instance->CurrentWeaponInstance());
    EXPECT_TRUE(AttackerModule::instance->Weapon());
}

TEST_F(HidingTest, OnlyAGuardsClothesFitAndOnlyOnce) {
    Take<DisguisePerk>("perk_disguise");
    for (const auto& [kind, fit] : {std::pair{"boss_tompson", false},
                                    {"enemy_goldenrunner", false},
                                    {"enemy_zombie", false},
                                    {"robot_red", false},
                                    {"enemy_melee", true}}) {
        EnemyFSM& enemy = AddEnemy(kind, {2, 0, 2});
        world.Tick(2);
        const auto look = [&] {
            const EnemySkinHost* skin = enemy.GetSkinHost();
            return skin ? skin->BodyRenderer().Parts().front().mesh : nullptr;
        };
        const auto own = look();
        Kill(enemy);
        PutHero({2, 0, 2});
        Pass(3.5f);
        EXPECT_EQ(!IsFound(), fit) << kind;
        EXPECT_EQ(look() != own, fit) << kind << ", who wears nothing now";
    }
    HurtHero(1);
    Pass(3.5f);
    EXPECT_TRUE(IsFound());
    Kill(AddGuard({2, 0, 2}));
    Pass(5);
    EXPECT_FALSE(IsFound()) << "the next one's fit as well";
}

TEST_F(HidingTest, NeitherHalfOfWhoeverWasCutKeepsHisClothes) {
    Take<DisguisePerk>("perk_disguise");
    EnemyFSM& guard = AddGuard({0, 0, 2});
    world.Tick(2);
    const auto clothes = [&] {
        std::vector<std::shared_ptr<Mesh>> worn;
        for (const SlicedEnemy::BodyPart& half : SlicedEnemiesController::TryGetSlicedEnemy(guard)->bodyParts)
            worn.push_back(dynamic_cast<BodyRenderer&>(*half.visual).Parts().front().mesh);
        return worn;
    };
    const auto own = clothes();
    Strike(guard, 5);
    PutHero({0, 0, 2});
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 4));
    for (size_t half = 0; half < own.size(); ++half) EXPECT_NE(clothes()[half], own[half]);
}

TEST_F(HidingTest, AGuardsClothesLastTenSecondsOfPlay) {
    const DisguisePerk& perk = Take<DisguisePerk>("perk_disguise");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 4));
    Pass(perk.disguiseLifeTime - 0.2f);
    Gameplay::Stop();
    Pass(5);
    EXPECT_FALSE(IsFound()) << "he solves a puzzle";
    Gameplay::Resume();
    Pass(1);
    EXPECT_TRUE(IsFound()) << "though nobody has hurt him";
}

TEST_F(HidingTest, WhoHasWonLeavesInAGuardsClothesWithoutTheSecondsAboveHim) {
    Take<DisguisePerk>("perk_disguise");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 4));
    Pass(0.2f);
    const OverheadText* seconds = Mover().Object().GetComponentInChildren<OverheadText>();
    EXPECT_TRUE(seconds->textMesh->Object().ActiveSelf());
    Gameplay::EventFinished();
    Pass(0.2f);
    EXPECT_FALSE(seconds->textMesh->Object().ActiveSelf());
}

TEST_F(HidingTest, NothingStandsOverHisBody) {
    Take<DisguisePerk>("perk_disguise");
    Take<EngageArmorPerk>("perk_engagearmor");
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 4));
    Pass(0.2f);
    const SceneObject& words = Stats().overheadText->textMesh->Object();
    const float& bar = Stats().healthBar->barBack->color.a;
    const Renderer& reach = *hero.GetComponentInChildren<WeaponRadiusShower>()->fov->renderer;
    EXPECT_TRUE(words.ActiveInHierarchy()) << "the seconds of his disguise";
    EXPECT_TRUE(reach.Enabled());

    Stats().Death(kZero, true);
    world.Tick(2);
    Kill(AddGuard({8, 0, 8}));  // as by a bullet that was on its way when the hero died
    Stats().overheadText->SetText(9, "+2", kWhite, 5);
    Pass(1);
    EXPECT_FALSE(words.ActiveInHierarchy());
    EXPECT_EQ(bar, 0);
    EXPECT_FALSE(reach.Enabled());

    Stats().Revive();
    Pass(0.5f);
    EXPECT_TRUE(IsFound()) << "he has taken off the clothes";
    EXPECT_EQ(bar, 1);
    EXPECT_TRUE(reach.Enabled());
}

TEST_F(HidingTest, TheImposterIsStillInHisSpareSkinAfterADisguise) {
    Take<DisguisePerk>("perk_disguise");
    Take<ImposterRevivePerk>("perk_imposter");
    KillHero();
    ASSERT_TRUE(PassUntil([&] { return !Stats().Dead(); }, 8));
    Pass(1);
    const auto dye = [&] { return Mover().SkinHost().BodyRenderer().SharedMaterial()->GetColor(); };
    const Color spareSkin = dye();
    EXPECT_NE(spareSkin, kWhite);
    Kill(AddGuard({2, 0, 2}));
    PutHero({2, 0, 2});
    ASSERT_TRUE(PassUntil([] { return !IsFound(); }, 4));
    EXPECT_NE(dye(), spareSkin);

    const modifications::Modification showsHisMaster = modifications::MasterSkin();
    const auto bite = [&] {
        WeaponGameplayController& jaws =
            *GiveWeapon(WeaponKindOf("weapon_jaws")).GetComponent<WeaponGameplayController>();
        showsHisMaster->OnUpgradeApply(jaws);
        jaws.attacker.AttackStarted(nullptr);
    };
    const auto clothes = [&] { return Mover().SkinHost().BodyRenderer().Parts().front().mesh; };
    const auto ofGuard = clothes();
    bite();
    EXPECT_EQ(clothes(), ofGuard) << "guards still take him for one of theirs";
    ASSERT_TRUE(PassUntil([] { return IsFound(); }, 30));
    EXPECT_EQ(dye(), spareSkin);
    const auto own = clothes();
    bite();
    EXPECT_NE(clothes(), own);
    Pass(1.2f);
    EXPECT_EQ(clothes(), own);
    EXPECT_EQ(dye(), spareSkin);
}

TEST_F(HidingTest, TheImpostersShellHoldsOnlyWhatWasSeenInHisHand) {
    for (const bool away : {false, true}) {
        PlayerInventory::instance->ClearItems();
        PlayerInventory::instance->RemoveLostPerks();
        CharacterState::instance->ImposterReviveUsed.SetValue(false);
        Take<ImposterRevivePerk>("perk_imposter");
        Mover().SkinHost().PutWeaponAway(away);
        const auto blade =
            AttackerModule::instance->Weapon()->Object().GetComponentInChildren<MeshRenderer>()->GetMesh();
        KillHero();
        ASSERT_TRUE(PassUntil([&] { return !Stats().Dead(); }, 8));
        SceneObject& shell = *world.ActiveScene().Find("Shell");
        const auto parts = shell.GetComponentsInChildren<MeshRenderer>();
        EXPECT_EQ(std::ranges::count(parts, blade, &MeshRenderer::GetMesh), away ? 0 : 1);
        Destroy(shell);
        world.Tick();
    }
}

TEST_F(HidingTest, ALevelThatIsLostMeanwhileStaysLost) {
    for (const bool asZombie : {false, true}) {
        if (asZombie) {
            Take<ZombieRevivePerk>("perk_zombie");
        } else {
            Take<ExtraLifePerk>("perk_extralife");
        }
        Pass(0.2f);
        KillHero();
        Pass(asZombie ? 2 : 1);
        ASSERT_TRUE(Stats().Dead());
        Gameplay::EventLost();
        EXPECT_FALSE(PlayerInventory::instance->IsReviving());
        Pass(8);
        EXPECT_TRUE(Stats().Dead()) << asZombie;
        Stats().Revive();
    }
}

TEST_F(HidingTest, AnExtraLifeIsSpentFirstAndOnce) {
    const float cameraLag = CameraController2::instance->smoothSpeed;
    const Vec3 start{2, 0, 1};
    PutHero(start);
    Take<ExtraLifePerk>("perk_extralife");
    Take<ImposterRevivePerk>("perk_imposter");
    PutHero({5, 0, 5});
    Pass(0.2f);
    EXPECT_TRUE(PlayerInventory::instance->WillRevive());
    for (int life = 0; life < 2; ++life) {
        KillHero();
        EXPECT_TRUE(PassUntil([&] { return !Stats().Dead(); }, 8)) << life;
        EXPECT_LT(glm::distance(hero.Position(), start), 1) << "back at the start";
        EXPECT_FLOAT_EQ(Stats().Health(), Stats().HealthMax());
        EXPECT_EQ(PlayerInventory::instance->WillRevive(), life == 0);
        Pass(2);
    }
    EXPECT_TRUE(world.ActiveScene().Find("Shell")) << "of the second death";
    EXPECT_FLOAT_EQ(CameraController2::instance->smoothSpeed, cameraLag);
    KillHero();
    Pass(8);
    EXPECT_TRUE(Stats().Dead());

    Stats().Revive();
    PlayerInventory::instance->ClearItems();  // as after each floor of a tower
    PlayerInventory::instance->RemoveLostPerks();
    Take<ExtraLifePerk>("perk_extralife");
    EXPECT_TRUE(PlayerInventory::instance->WillRevive()) << "he has paid for another";
}

TEST_F(HidingTest, ANewLifeComesToWhereABlowHasThrownHim) {
    Take<ExtraLifePerk>("perk_extralife");
    PlayerInventory::instance->SaveCheatDeathMark(true);
    Stats().GetHit(HitType::Indirect, nullptr, 1000, kForward * 12.0f);
    const SceneObject* rings = nullptr;
    ASSERT_TRUE(PassUntil([&] { return (rings = world.ActiveScene().Find("Revive effect")) != nullptr; }, 3));
    const Vec2 lies = ToXZ(Mover().SkinHost().RootBone().Object().Position());
    EXPECT_GT(glm::distance(lies, ToXZ(hero.Position())), 0.5f);
    EXPECT_LT(glm::distance(lies, ToXZ(rings->Position())), 0.1f);

    ASSERT_TRUE(PassUntil([&] { return !Stats().Dead(); }, 3));
    const SceneObject& hips = Mover().SkinHost().RootBone().Object();
    EXPECT_LT(glm::length(ToXZ(hips.Position())), 0.1f) << "he does not slide to the start";
    EXPECT_GT(hips.Position().y, 0.5f) << "on his feet";
}

TEST_F(HidingTest, AZombieRisesWhereHeFell) {
    Take<ZombieRevivePerk>("perk_zombie");
    PutHero({5, 0, 5});
    Pass(0.2f);
    KillHero();
    const SceneObject& hips = Mover().SkinHost().RootBone().Object();
    EXPECT_TRUE(PassUntil([&] { return world.ActiveScene().Find("Grave") != nullptr; }, 3));
    ASSERT_TRUE(PassUntil([&] { return hips.Position().y < -0.3f; }, 10)) << "into his grave";
    AddGuard(hero.Position() + kRight);
    Pass(0.2f);
    EXPECT_LT(hips.Position().y, 0) << "near a guard he would sneak, but not yet";
    float last = 0;
    bool rises = false, sinksAgain = false;
    EXPECT_TRUE(PassUntil(
        [&] {
            const float height = hips.Position().y;
            sinksAgain |= rises && height < last;
            rises |= height > last;
            last = height;
            return !Stats().Dead();
        },
        10));
    EXPECT_TRUE(rises);
    EXPECT_FALSE(sinksAgain);
    EXPECT_GT(glm::length(hero.Position()), 4);
    EXPECT_NEAR(hero.Position().y, 0, 0.1f);
}

TEST_F(HidingTest, WhoFellOutOfTheLevelIsNotRevivedThere) {
    Gameplay::mode = GameModeType::Frozen;
    Take<ImposterRevivePerk>("perk_imposter");
    for (const bool asZombie : {false, true}) {
        if (asZombie) Take<ZombieRevivePerk>("perk_zombie");
        PutHero({150, 1, 0});  // beside the floor
        ASSERT_TRUE(PassUntil([&] { return Stats().Dead(); }, 8));
        ASSERT_TRUE(PassUntil([&] { return !Stats().Dead(); }, 8));
        Pass(4);
        EXPECT_FALSE(Stats().Dead()) << asZombie;
        EXPECT_NEAR(hero.Position().y, 0, 0.1f) << asZombie;
        EXPECT_TRUE(CameraController2::instance->Enabled());
    }
    Gameplay::mode = GameModeType::Default;
}

}  // namespace
}  // namespace game
