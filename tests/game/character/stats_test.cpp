#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/canvas/rect_transform.h"
#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/base/game_speed.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/color_changer.h"
#include "game/character/joystick.h"
#include "game/character/player_target_unit.h"
#include "game/core/save/states_hero.h"
#include "game/level/flow/level_end_node.h"
#include "game/widgets/world/health_bar_ui.h"
#include "support/blood.h"
#include "support/hero_test.h"
#include "support/silent_sounds.h"
#include "templates/ui/hud/hud_parts.h"

namespace game {
namespace {

class StatsTest : public HeroTest {
protected:
    StatsTest() {
        Stats().heroHealth = [] { return 10.0f; };
        Stats().TransferHealthProportions();
    }
    // The hero begins with 10 health and no armour.
    void SetHealth(float health, float armor = 0) {
        Stats().SetArmorMax(std::max(armor, 3.0f));
        Stats().AddHealthArmor(health - Stats().Health(), armor - Stats().Armor());
    }
    void Hit(float damage, HitType type = HitType::Melee) {
        PlayerTargetUnit::instance->GetHit(type, nullptr, damage, kForward);
    }
};

TEST_F(StatsTest, ArmourThenHealthTakeAHit) {
    struct Case {
        float health, armor, damage, healthLeft, armorLeft;
    };
    for (const Case& c :
         {Case{10, 2, 5, 10, 1}, Case{10, 0.5f, 5, 10, 0}, Case{10, 2, 0.25f, 10, 1.75f},
          Case{10, 0, 2, 8, 0}, Case{5, 0, 3, 2.75f, 0},  // 3 * 0.75, as less than 3 would be left
          Case{5, 0, 4, 2.8f, 0}}) {                      // 4 * 0.55, as less than 1.5 would be left
        SCOPED_TRACE(testing::Message()
                     << c.health << " health, " << c.armor << " armour, hit of " << c.damage);
        SetHealth(c.health, c.armor);
        Hit(c.damage);
        EXPECT_FLOAT_EQ(Stats().Health(), c.healthLeft);
        EXPECT_FLOAT_EQ(Stats().Armor(), c.armorLeft);
        EXPECT_FLOAT_EQ(CharacterState::instance->Health.Value(), c.healthLeft) << "and it is saved";
        EXPECT_FLOAT_EQ(CharacterState::instance->Armor.Value(), c.armorLeft);
        EXPECT_FLOAT_EQ(Stats().healthBar->bars[0].fill, c.healthLeft / 10) << "and seen above him";
        Pass(1);
    }
}

TEST_F(StatsTest, AHardContractHurtsMore) {
    SetHealth(10);
    Gameplay::harm = 2;
    Hit(2);
    Gameplay::harm = 1;
    EXPECT_FLOAT_EQ(Stats().Health(), 6);
}

TEST_F(StatsTest, ASavedHealthWithWhichNobodyCanLiveReadsAsTheMost) {
    const float most = Stats().HealthMax();
    for (const auto& [saved, read] : {std::pair{4.0f, 4.0f},
                                      {0.0f, most},
                                      {-3.0f, most},
                                      {most * 2, most},
                                      {std::numeric_limits<float>::infinity(), most},
                                      {std::numeric_limits<float>::quiet_NaN(), most}}) {
        CharacterState::instance->Health.SetValue(saved);
        Stats().OnStarted();
        EXPECT_EQ(Stats().Health(), read) << saved;
    }
    SetHealth(1);
    Stats().SaveHealthArmor();
    Hit(1000);
    ASSERT_TRUE(Stats().Dead());
    EXPECT_GT(CharacterState::instance->Health.Value(), 0);
}

TEST_F(StatsTest, AWeakHeroIsSparedForAMoment) {
    SetHealth(3.9f);
    Hit(0.1f);
    const float health = Stats().Health();
    Pass(0.25f);
    Hit(1);
    EXPECT_EQ(Stats().Health(), health);
    Pass(0.1f);
    Hit(1);
    EXPECT_LT(Stats().Health(), health);
}

TEST_F(StatsTest, OneLethalHitIsMadeLighter) {
    SetHealth(2);
    Hit(4);  // 4 * 0.55 = 2.2, halved so that the hero lives
    EXPECT_FLOAT_EQ(Stats().Health(), 0.9f);
    EXPECT_TRUE(CharacterState::instance->Cheated.Value());
    Pass(1);
    SetHealth(2);
    Hit(4);  // only the first deadly hit is halved
    EXPECT_FLOAT_EQ(Stats().Health(), -0.2f);
    EXPECT_TRUE(Stats().Dead());
}

TEST_F(StatsTest, AStrongEnoughBlowKillsAllTheSame) {
    SetHealth(1);
    Hit(10);  // 10 * 0.55 = 5.5, of which a quarter is still deadly
    EXPECT_FLOAT_EQ(Stats().Health(), -0.375f);
    EXPECT_TRUE(Stats().Dead());
}

TEST_F(StatsTest, WhoListensMayCancelAHit) {
    int hits = 0;
    Stats().EventDamage.Add(&hero, [&](HitType, Component*, float damage) { ++hits; });
    const int shield =
        Stats().EventPreDamage.Add(&hero, [](HitType, Component*, float& damage) { damage = 0; });
    SetHealth(10, 2);
    Hit(5);
    EXPECT_EQ(hits, 0);
    EXPECT_EQ(Stats().Armor(), 2);
    Stats().EventPreDamage.Remove(shield);
    Hit(5);
    EXPECT_EQ(hits, 1) << "armour that holds is a hit too";
}

TEST_F(StatsTest, HeFallsInSlowMotionAndComesBack) {
    Steer({0, 0.1f}, 0.5f);
    int deaths = 0, revives = 0;
    Stats().EventDeath.Add(&hero, [&] { ++deaths; });
    Stats().EventRevive.Add(&hero, [&] { ++revives; });
    SetHealth(0.5f);
    Hit(200);
    Hit(200);
    world.Tick(2);
    EXPECT_EQ(deaths, 1);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.5f);
    EXPECT_FALSE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance));
    Pass(2);
    const SceneObject& head = Mover().SkinHost().Skeleton()[Bone::Head];
    EXPECT_LT(head.Position().y, 0.6f) << "he lies on the floor";
    EXPECT_GT(head.Position().y, -0.2f);

    Stats().Revive();
    EXPECT_EQ(revives, 1);
    EXPECT_FLOAT_EQ(Time::Scale(), GameSpeed::kPlay);
    EXPECT_EQ(Stats().Health(), Stats().HealthMax());
    EXPECT_EQ(CharacterState::instance->Health.Value(), Stats().HealthMax());
    EXPECT_TRUE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance));
    Pass(1);
    EXPECT_GT(head.Position().y, 1) << "he stands";
    EXPECT_NEAR(Velocity().z, 7, 0.05f) << "the finger still steers him";
    Hit(1);
    EXPECT_FLOAT_EQ(Stats().Health(), Stats().HealthMax() - 1);
}

TEST_F(StatsTest, HeStandsUpWhereHeLies) {
    Stats().Death(kRight * 12.0f, true);
    Pass(2);
    const SceneObject& hips = Mover().SkinHost().RootBone().Object();
    const Vec2 lies = ToXZ(hips.Position());
    EXPECT_GT(lies.x, 1);
    Stats().Revive();
    for (int tick = 0; tick < 45; ++tick) {
        EXPECT_LT(glm::distance(ToXZ(hips.Position()), lies), 0.1f);
        world.Tick();
    }
    EXPECT_LT(glm::distance(ToXZ(hero.Position()), lies), 0.1f);
}

TEST_F(StatsTest, WhoFellOutOfTheLevelComesBackAtItsStart) {
    Touch();
    world.Tick();
    Drag({0, 0.1f});
    Pass(0.5f);
    Mover().Body().Teleport({150, 1, 0});  // beside the floor
    Pass(4);
    EXPECT_TRUE(Stats().Dead());
    EXPECT_FALSE(CameraController2::instance->Enabled());
    Drag({0.1f, 0});
    Pass(1);

    Stats().Revive();
    EXPECT_TRUE(CameraController2::instance->Enabled());
    Pass(1);
    EXPECT_FALSE(Stats().Dead());
    EXPECT_NEAR(hero.Position().y, 0, 0.05f);
    EXPECT_LT(std::abs(hero.Position().x), 12) << "where the level began, and some steps on";
    EXPECT_NEAR(Velocity().x, 7, 0.05f) << "where the finger shows now";
    EXPECT_NEAR(CameraController2::instance->Object().Position().x, hero.Position().x, 2);
}

TEST_F(StatsTest, AWonLevelStaysWon) {
    struct Exit final : LevelEndNode {
        void RiseManually() override {}
        void SetupAfterEnterEvent() override {}
    };
    LevelEndNode& exit = Create("exit").AddComponent<Exit>();
    SceneObject& second = Create("Hero");  // from now on PlayerStatsHandler::instance is this hero's
    BuildHero(second);
    world.Tick();
    exit.EventPlayerEnterStarted();
    PlayerStatsHandler::instance->GetHit(HitType::Projectile, nullptr, 100, kForward);
    EXPECT_EQ(PlayerStatsHandler::instance->Health(), PlayerStatsHandler::instance->HealthMax());
}

TEST_F(StatsTest, HisBarFadesWhenNobodyNeedsIt) {
    struct Situation {
        const char* what;
        float health;
        bool steered, going, fades;
    };
    Joystick& stick = AddJoystick(glass.GetOrAddComponent<RectTransform>());
    for (const Situation& now : {Situation{"before he runs", 9, false, true, false},
                                 {"hurt a little", 9, true, true, true},
                                 {"while he solves a puzzle", 9, true, false, false},
                                 {"nearly dead", 2, true, true, false}}) {
        SCOPED_TRACE(now.what);
        if (now.steered) stick.Appear(true);
        Gameplay::going = now.going;
        SetHealth(now.health);
        Stats().ShowHealthBar();
        Pass(Stats().healthBarShowTime - 0.1f);
        EXPECT_EQ(Stats().healthBar->barBack->color.a, 1);
        Pass(0.5f);
        EXPECT_EQ(Stats().healthBar->barBack->color.a, now.fades ? 0 : 1);
    }
    Stats().HideBarAndFeedbackOnLevel(false);
    Hit(1);
    EXPECT_FALSE(Stats().healthBar->Object().ActiveInHierarchy()) << "where a level shows something else";
}

TEST_F(StatsTest, HisWoundsAreHeardAndBleed) {
    AddSharedEffects();
    const SilentSounds sounds({AudioPlace::Player_Hit, AudioPlace::Player_Death}, 0.5f);
    struct Situation {
        const char* what;
        float armor, damage;
        HitType type;
        bool bleeds, dies;
    };
    for (const Situation& now : {Situation{"a blow", 0, 1, HitType::Melee, true, false},
                                 {"one that armour holds", 2, 1, HitType::Melee, true, false},
                                 {"poison", 0, 1, HitType::Indirect, false, false},
                                 {"a deadly blow", 0, 1000, HitType::Melee, true, true}}) {
        SCOPED_TRACE(now.what);
        SetHealth(9, now.armor);
        Pass(3);
        EXPECT_FALSE(SomebodyBleeds());
        Hit(now.damage, now.type);
        world.Tick(2);
        EXPECT_EQ(SomebodyBleeds(), now.bleeds);
        EXPECT_TRUE(sounds.IsHeard(AudioPlace::Player_Hit));
        EXPECT_EQ(sounds.IsHeard(AudioPlace::Player_Death), now.dies);
    }
    Pass(1);
    Hit(1);
    EXPECT_FALSE(sounds.IsHeard(AudioPlace::Player_Hit)) << "the dead feel nothing";
}

TEST_F(StatsTest, ANewFloorOfATowerFindsHimWhole) {
    SetHealth(2, 3);
    Stats().SaveHealthArmor();
    Stats().ResetStateWithUpdate();
    EXPECT_EQ(Stats().Health(), Stats().HealthMax());
    EXPECT_EQ(Stats().Armor(), 0);
    EXPECT_EQ(Stats().healthBar->bars[0].fill, 1);
    EXPECT_EQ(Mover().SkinHost().BodyRenderer().SharedMaterial()->GetColor("_AddColor").a, 0);
}

TEST_F(StatsTest, NothingGivesHimMoreThanHeCanHold) {
    SetHealth(8, 2);
    Stats().AddHealthArmor(1, 0.5f);
    EXPECT_EQ(Stats().Health(), 9);
    EXPECT_EQ(Stats().Armor(), 2.5f);
    Stats().AddHealthArmor(5, 5);
    EXPECT_EQ(Stats().Health(), 10);
    EXPECT_EQ(Stats().Armor(), 3);
    SetHealth(1);
    Stats().AddHealthArmorMax();
    EXPECT_EQ(Stats().Health(), 10);
    EXPECT_EQ(Stats().Armor(), 3);
}

TEST_F(StatsTest, AHealthierHeroKeepsHisPart) {
    SetHealth(5);
    Stats().heroHealth = [] { return 12.0f; };
    Stats().TransferHealthProportions();
    EXPECT_FLOAT_EQ(Stats().HealthMax(), 12);
    EXPECT_FLOAT_EQ(Stats().Health(), 6);
}

TEST_F(StatsTest, HisTintTellsHowHeIs) {
    const auto shine = [&] {
        return Mover().SkinHost().BodyRenderer().SharedMaterial()->GetColor("_AddColor");
    };
    EXPECT_EQ(shine().a, 0);
    Hit(1);
    EXPECT_EQ(shine(), kWhite);
    Pass(0.4f);
    EXPECT_NEAR(shine().a, 0, 0.01f);
    SetHealth(2);
    Pass(0.2f);
    const float pulse = shine().a;
    EXPECT_GT(pulse, 0.2f);
    Pass(0.3f);
    EXPECT_NE(shine().a, pulse);
    SetHealth(2, 3);
    Hit(1);
    Pass(0.03f);
    Hit(1);
    Pass(0.03f);
    EXPECT_EQ(shine(), kWhite) << "no pulse in the second flash either";
    Pass(0.4f);
    PlayerColorChanger& changer = *hero.GetComponent<PlayerColorChanger>();
    changer.ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Freezed, 0.5f);
    EXPECT_FLOAT_EQ(shine().a, changer.typeColors[1].a / 2);
    EXPECT_FLOAT_EQ(shine().b, changer.typeColors[1].b);

    Mover().SetInSmoke(true);
    EXPECT_FLOAT_EQ(shine().b, changer.typeColors[1].b) << "smoke doesn't hide it";
    SetHealth(10);
    changer.ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Default, 0);
    Mover().SetInSmoke(false);
    EXPECT_EQ(shine().a, 0) << "he thawed in the smoke";
}

TEST_F(StatsTest, NothingShinesOnThatIsOver) {
    using Type = PlayerColorChanger::PlayerSideColorType;
    PlayerColorChanger& changer = *hero.GetComponent<PlayerColorChanger>();
    const auto shine = [&] {
        return Mover().SkinHost().BodyRenderer().SharedMaterial()->GetColor("_AddColor").a;
    };
    changer.ChangeSideColor(Type::Poisoned, 1);
    Hit(1);
    changer.ChangeSideColor(Type::Default, 1);
    Pass(0.4f);
    EXPECT_EQ(shine(), 0) << "the poison ended just as he was hit";

    changer.ChangeSideColor(Type::Poisoned, 1);
    Stats().Death(kZero, true);
    Pass(2);  // time runs slowly while the hero falls
    EXPECT_EQ(shine(), 0);
    changer.ChangeSideColor(Type::Poisoned, 0.5f);
    EXPECT_EQ(shine(), 0) << "poison goes on in the dead";
    Stats().Revive();
    EXPECT_GT(shine(), 0);
}

}  // namespace
}  // namespace game
