#include "engine/animation/animator.h"
#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/shader_utils.h"
#include "game/character/body_lights.h"
#include "game/character/character_animations.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_change.h"
#include "game/core/look/loose_part.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/spare/play/skin_object.h"
#include "support/hero_test.h"
#include "templates/core/figures/figure_look.h"
#include "templates/player/heroes/hero_looks.h"

namespace game {
namespace {

class SkinTest : public HeroTest {
protected:
    PlayerSkinHost& Host() { return Mover().SkinHost(); }
    int Bones() { return static_cast<int>(hero.GetComponentsInChildren<Skeleton>(true).size()); }
    bool Wears(HeroType type) {
        return Host().BodyRenderer().Parts().front().mesh ==
               LookOf(type)->parts[static_cast<int>(Bone::Hips)];
    }
    void Change(HeroType type) { FullSkinChange(LookOf(type)).ChangeSkinOf(Host()); }
    void Wear(HeroType type) { MeshMatSkinChange(LookOf(type)).ChangeSkinOf(Host()); }
};

TEST_F(SkinTest, AFullChangeMakesAnotherPersonOfHim) {
    std::vector<std::string> told;
    const auto note = [&](std::string word) { return [&told, word](auto&...) { told.push_back(word); }; };
    Host().EventSkinChanged.Add(&hero, note("changed"));
    FullSkinChange::SkinChangeStarted.Add(&hero, note("started"));
    FullSkinChange::SkinChangeDone.Add(&hero, note("done"));
    Ref<Skeleton> before = &Host().Skeleton();

    Steer({0, 0.1f}, 0.3f);
    Change(HeroType::outfit_trooper);
    EXPECT_EQ(told, (std::vector<std::string>{"changed", "started"}));
    EXPECT_FALSE(Host().BodyRenderer().Enabled()) << "hidden until he moves";
    EXPECT_EQ(Bones(), 1);
    world.Tick();
    EXPECT_EQ(told.back(), "done");
    EXPECT_TRUE(Host().BodyRenderer().Enabled());
    EXPECT_FALSE(before);
    EXPECT_TRUE(Wears(HeroType::outfit_trooper));
    Pass(0.3f);
    EXPECT_EQ(hero.GetComponent<Animator>()->BoundSkeleton(), &Host().Skeleton());
    EXPECT_NE(Host().Skeleton().CurrentPose()[Bone::LeftUpLeg], BodyPose::Rest()[Bone::LeftUpLeg])
        << "he runs";
}

TEST_F(SkinTest, SkinsThatAreOwnedAreRemembered) {
    SkinObject& skin =
        Create("skin").AddComponent<SkinObject>([](SkinObject& made) { made.skinId = "dragon"; });
    EXPECT_FALSE(PlayerSkinDataUtil::HasSkin(skin));
    PlayerSkinDataUtil::SetSkinOwned(skin, true);
    EXPECT_TRUE(PlayerSkinDataUtil::HasSkin(skin));
    EXPECT_EQ(PlayerSkinDataUtil::GetSelectedSkin(), "outfit_default");
}

TEST_F(SkinTest, AnIceCoatLiesOverHimAndALightGoesAgain) {
    const auto coats = [this] { return Host().BodyRenderer().SharedMaterials().size(); };
    const size_t before = coats();
    ParticleSystem& sparks = Create("sparks").AddComponent<ParticleSystem>();
    SceneObject& light = Create("light");
    light.AddComponent<GlowScr>([](GlowScr& glow) { glow.suluet = std::make_shared<Material>("glow"); })
        .Activate();
    EXPECT_EQ(coats(), before + 1);
    Destroy(light);
    world.Tick();
    EXPECT_EQ(coats(), before);
    Create("ice")
        .AddComponent<Freezingg>([&](Freezingg& ice) {
            ice.bluesilhuette = std::make_shared<Material>("glow");
            ice.effect = &sparks;
        })
        .Activate();
    EXPECT_EQ(coats(), before + 1);
}

TEST_F(SkinTest, TwoInOneTickLeaveNothingBehind) {
    Change(HeroType::outfit_trooper);
    Change(HeroType::outfit_snowy);
    Pass(0.1f);
    EXPECT_TRUE(Wears(HeroType::outfit_snowy));
    EXPECT_EQ(Bones(), 1);
    EXPECT_EQ(world.FindAll<BodyRenderer>(true).size(), 1u);
    EXPECT_EQ(world.FindAll<Ragdoll>(true).size(), 1u);
}

TEST_F(SkinTest, OtherClothesKeepTheBones) {
    const Skeleton* bones = &Host().Skeleton();
    Wear(HeroType::outfit_blaze);
    EXPECT_TRUE(Wears(HeroType::outfit_blaze));
    EXPECT_EQ(&Host().Skeleton(), bones);
    EXPECT_NE(Host().BodyRenderer().SharedMaterial(), LookOf(HeroType::outfit_blaze)->material)
        << "a tint shows on him alone";

    Change(HeroType::outfit_trooper);
    Pass(0.1f);
    Wear(HeroType::outfit_blaze);  // gives the hero his own bones back
    Pass(0.1f);
    EXPECT_TRUE(Wears(HeroType::outfit_blaze));
    EXPECT_EQ(Host().Skeleton().Measures().shoulderWidth, LookOf(kFirstHero)->measures.shoulderWidth);
    EXPECT_EQ(hero.GetComponent<Animator>()->BoundSkeleton(), &Host().Skeleton()) << "he moves in them";
}

TEST_F(SkinTest, DyedHeIsStillSeenThroughWallsAndTheDyeStaysClean) {
    const Color red = Color::Hex(0xff0000);
    const auto dye = std::make_shared<Material>("surface", red);
    Host().SetNormalBodyMaterial(dye);
    for (const bool inSmoke : {true, false}) Host().SetInSmoke(inSmoke);
    const Material& worn = *Host().BodyRenderer().SharedMaterial();
    EXPECT_EQ(worn.GetColor(), red);
    EXPECT_EQ(&worn.GetShader(), ShaderUtils::GetSilhouetteSurfaceShader());
    EXPECT_NE(&worn, dye.get()) << "a tint shows on him alone";
}

TEST_F(SkinTest, WhoIsGoneBeforeHeIsShownIsLeftAlone) {
    SceneObject& other = Create("other");
    SkinHost& host = other.AddComponent<SkinHost>([](SkinHost& made) { made.look = LookOf(kFirstHero); });
    FullSkinChange(LookOf(HeroType::outfit_blaze)).ChangeSkinOf(host);
    Destroy(other);
    Pass(0.1f);
}

TEST_F(SkinTest, SmokeAndDeathWorkOnTheNewBody) {
    Change(HeroType::outfit_blackgoo);
    Pass(0.1f);
    const auto worn = Host().BodyRenderer().SharedMaterial();
    Mover().SetInSmoke(true);
    EXPECT_NE(Host().BodyRenderer().SharedMaterial(), worn);
    Mover().SetInSmoke(false);
    EXPECT_EQ(Host().BodyRenderer().SharedMaterial(), worn);
    Stats().Death(kForward, true);
    Pass(2);
    EXPECT_TRUE(Host().Ragdoll().IsLimp());
    EXPECT_LT(Host().HitBone().Position().y, 0.6f);
}

TEST_F(SkinTest, InSmokeHeSneaksAndIsDimWhateverHeWears) {
    const auto sneaks = [&] { return hero.GetComponent<Animator>()->IsInState("Crawl"); };
    const auto looks = [&] { return Host().BodyRenderer().SharedMaterial(); };
    PlayerTargetUnit::instance->SetInSmoke(true);
    const auto dim = looks();
    Pass(0.3f);
    EXPECT_TRUE(sneaks());
    Wear(HeroType::outfit_blaze);
    EXPECT_EQ(looks(), dim);
    Host().SetNormalBodyMaterial(std::make_shared<Material>("surface", Color::Hex(0xff0000)));
    EXPECT_EQ(looks(), dim) << "a dye gives him away";
    Stats().Death(kZero, true);
    Pass(0.1f);
    EXPECT_NE(looks(), dim) << "his body is seen";
}

TEST_F(SkinTest, HeHoldsARifleInBothHandsInANewSkinToo) {
    const auto holds = [&] { return hero.GetComponent<Animator>()->IsInState("Two Handed", 1); };
    Mover().Animations().SwitchTwoHanded();
    Pass(1);
    EXPECT_TRUE(holds());
    Change(HeroType::outfit_trooper);
    Pass(0.5f);
    EXPECT_TRUE(holds());
}

TEST_F(SkinTest, ACapeSwingsBehindHimAndIsStiffWhereATrapDoorHoldsHim) {
    Change(HeroType::outfit_duskcape);
    Pass(1);
    const SceneObject& cape = hero.GetComponentInChildren<LoosePart>()->Object();
    const auto swing = [&] { return ToEuler(cape.LocalRotation()).x; };
    const float rest = swing();
    Steer({0, 0.1f}, 1);
    EXPECT_GT(swing(), rest + 10);
    Mover().Activate(true);
    const float held = swing();
    LetGo();
    Pass(0.5f);
    EXPECT_EQ(swing(), held);
    Mover().Activate(false);
    Pass(2);
    EXPECT_NEAR(swing(), rest, 1);
}

TEST_F(SkinTest, EveryHeroHasTwoLooksOfHisOwn) {
    std::set<const FigureLook*> looks;
    for (const HeroType type : HeroTypeExtensions::All().subspan(1)) {
        EXPECT_TRUE(HeroSkins().GetSkinFromType(type, false).skin);
        EXPECT_TRUE(HeroSkins().GetSkinFromType(type, true).skin);
        looks.insert({LookOf(type, false).get(), LookOf(type, true).get()});
    }
    EXPECT_EQ(looks.size(), 2 * (HeroTypeExtensions::All().size() - 1));
}

}  // namespace
}  // namespace game
