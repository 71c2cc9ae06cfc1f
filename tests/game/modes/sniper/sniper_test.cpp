#include "game/modes/sniper/sniper_gameplay.h"

#include "engine/animation/skeleton.h"
#include "engine/canvas/text.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "game/base/game_speed.h"
#include "game/base/math_ext.h"
#include "game/base/shared_values.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/level_content/devices/character_enter_zone.h"
#include "game/level_content/props/glass.h"
#include "game/modes/sniper/sniper_animation.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/hud/text_announcer.h"
#include "game/weapons/companions/player_drone.h"
#include "game/widgets/world/marker_factory.h"
#include "support/fair_sniper.h"
#include "support/played_game.h"
#include "support/targets.h"

using namespace game;

namespace {

class SniperTest : public PlayedGame {
protected:
    void Begin(const std::string& level = "sniper/terrace") {
        Start(level);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        SniperShooter::EventAllTargetsKilled.Add(SniperGameplay::instance.Get(), [this] { ++wins; });
    }
    bool WalkToTheNest() {
        const Vec3 nest = SniperGameplay::instance->Object().Position();
        return WalkTo({nest.x, nest.z}, 0.6f) &&
               PassUntil([] { return UISniperMode::instance->Object().ActiveSelf(); }, 6);
    }
    static bool RifleIsMarked() {
        const auto& rifle = UIMarkerFactory::instance->config->GetIcon(UIMarkerIcon::Rifle);
        return std::ranges::any_of(Find<UIMarker>(),
                                   [&](const UIMarker* marker) { return marker->icon->sprite == rifle; });
    }
    // Lets the player shoot at the targets. False when the hero dies or the player takes too long.
    bool Snipe(FairSniper& player) {
        const bool won = PassUntil(
            [&] {
                player.Play();
                return wins > 0 || PlayerStatsHandler::instance->Dead();
            },
            120);
        player.LetGo();
        return won && wins > 0;
    }
    void AimWithAFinger() {
        Begin();
        ASSERT_TRUE(WalkToTheNest());
        SniperShooter::EventShot.Add(SniperShooter::instance.Get(), [this](bool) { ++shots; });
        SniperControls::EventSnipingButtonPressed();
        Input::Press(1, {0.5f, 0.5f});
    }
    void AlarmThem() {
        Begin();
        ASSERT_TRUE(WalkToTheNest());
        SniperControls::EventSnipingButtonPressed();
        SniperControls::EventDragged({-40, 0});  // into the sky
        Pass(0.6f);
        SniperControls::EventReleased();
    }
    // Shoots at a point of the target, measured from his feet, while he stands at `feet`.
    float DamageOfAShot(SniperModeEnemyFSM& target, Vec3 feet, Vec3 point) {
        Damageable& body = *target.GetComponent<Damageable>();
        body.SetHealth(100);
        target.Object().SetPosition(feet);
        SniperControls::EventSnipingButtonPressed();
        SniperControls::EventPressed();
        Pass(0.6f);
        target.Object().SetPosition(feet);
        const Vec3 way = feet + point - SniperCamera::GetPosition();
        const Vec3 turn = ToEuler(LookRotation(way)) - ToEuler(LookRotation(SniperCamera::GetDirection()));
        SniperControls::EventDragged({DeltaAngle(0, turn.x), DeltaAngle(0, turn.y)});
        SniperControls::EventReleased();
        Pass(1.5f);
        return 100 - body.Health();
    }
    static void KillTargets() {
        for (SniperModeEnemyFSM* target : Find<SniperModeEnemyFSM>())
            target->GetHit(HitType::Instant, PlayerTargetUnit::instance.Get(), 100, kForward);
    }
    // The hero has a perk that revives him once.
    void BeginWithTwoLives() {
        Begin();
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_extralife"), false, true);
    }
    void DieAndComeBack() {
        PlayerStatsHandler::instance->Death(kUp, true);
        Pass(0.2f);
        ASSERT_TRUE(PlayerStatsHandler::instance->Dead());
        EXPECT_FALSE(SniperShooter::IsGameplayActive());
        ASSERT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 8));
    }
    // The player can steer the hero again, and the camera follows him.
    void ExpectOrdinaryPlay() {
        Pass(1);
        EXPECT_FALSE(UISniperMode::instance->Object().ActiveSelf());
        EXPECT_NEAR(CameraController2::instance->cameraObj->fieldOfView, 40, 0.5f);
        const Vec3 view = CameraController2::instance->cameraObj->Object().Position();
        EXPECT_GT(view.y, 12);
        EXPECT_TRUE(WalkTo({4, 6}));
    }
    int wins = 0, shots = 0;
};

}  // namespace

TEST_F(SniperTest, AFairPlayerWinsAndTheExitOpens) {
    for (const char* level : {"sniper/first_shot", "sniper/terrace", "sniper/balcony", "sniper/lounge",
                              "sniper/board_meeting", "sniper/penthouse", "sniper/rooftop"}) {
        SCOPED_TRACE(level);
        Begin(level);
        ASSERT_TRUE(WalkToTheNest());
        EXPECT_FALSE(LevelEndNode::instance->IsOpen());
        FairSniper player(1);
        ASSERT_TRUE(Snipe(player)) << "health " << PlayerStatsHandler::instance->Health();
        EXPECT_TRUE(LevelEndNode::instance->IsOpen());
        Pass(1);
        EXPECT_NEAR(CameraController2::instance->cameraObj->fieldOfView, 40, 0.5f);
        EXPECT_TRUE(PlayLevel()) << "he walks on as before";
        EXPECT_EQ(wins, 1);
        wins = 0;
        End();
    }
}

TEST_F(SniperTest, TheLidOfTheRifleCaseOpensUpwards) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    const SceneObject& hinge = Game().FindFirst<RifleCaseLid>()->Object();
    EXPECT_GT(hinge.GetComponentInChildren<Renderer>()->WorldBounds().min.y, 0);
}

TEST_F(SniperTest, WhoComesFromTheSideTurnsToTheRifleCase) {
    Begin();
    const SceneObject& nest = SniperGameplay::instance->Object();
    Character::instance->Body().Teleport(nest.Position() + nest.Right() * 2.0f);
    WalkTo({nest.Position().x, nest.Position().z}, 0.6f);
    ASSERT_TRUE(PassUntil([] { return SniperShooter::IsGameplayActive(); }, 1));
    Pass(0.5f);
    const SceneObject& lid = Game().FindFirst<RifleCaseLid>()->Object();
    const SceneObject& hero = Character::instance->Object();
    EXPECT_LT(Angle(hero.Forward(), SetY(lid.Position() - hero.Position(), 0)), 10);
}

TEST_F(SniperTest, TheRifleLiesInItsCaseOrInHisHands) {
    Begin();
    const SceneObject& lying = *SniperGameplay::instance->animationData.SniperRifle;
    EXPECT_TRUE(lying.ActiveInHierarchy());
    ASSERT_TRUE(WalkToTheNest());
    EXPECT_FALSE(lying.ActiveInHierarchy());
    KillTargets();
    Pass(3);
    EXPECT_TRUE(lying.ActiveInHierarchy());
}

TEST_F(SniperTest, WhoLooksOverAWallIsHitAboveItAlone) {
    Begin("sniper/board_meeting");
    ASSERT_TRUE(WalkToTheNest());
    constexpr Vec3 kBehindPillar{9.5f, 0, 26.5f};
    SniperModeEnemyFSM& target = *Find<SniperModeEnemyFSM>().front();
    // Alarmed, another guard may run into the line of fire.
    for (SniperModeEnemyFSM* other : Find<SniperModeEnemyFSM>())
        if (other != &target) other->Object().SetActive(false);
    const float head = target.Object().Find("Head")->Position().y;
    EXPECT_EQ(DamageOfAShot(target, kBehindPillar, kUp), 0) << "the wall covers his chest";
    EXPECT_EQ(DamageOfAShot(target, kBehindPillar, kUp * head), SniperBalance::HeadshotDamage);
    EXPECT_TRUE(std::ranges::none_of(Find<GlassScript>(), &GlassScript::Broken)) << "he shot over the panes";
}

TEST_F(SniperTest, ABulletStopsAtWallsAndGoesThroughGlass) {
    constexpr Vec3 kBeforeTheOthers{12, 0, 20.2f};
    Begin("sniper/rooftop");
    ASSERT_TRUE(WalkToTheNest());
    SniperModeEnemyFSM& target = *Find<SniperModeEnemyFSM>().front();
    const struct {
        const char* what;
        int layer;
        float damage;
    } obstacles[] = {{"glass", layers::kGlass, SniperBalance::Damage}, {"a wall", layers::kWalls[0], 0}};
    for (const auto& [what, layer, damage] : obstacles) {
        SCOPED_TRACE(what);
        SceneObject& object = Game().ActiveScene().Create(what);
        object.SetLayer(layer);
        object.SetPosition(kBeforeTheOthers + Vec3(0, 1.25f, -1));
        object.AddComponent<BoxCollider>([](BoxCollider& box) { box.SetSize({3, 2.5f, 0.1f}); });
        const Crate& obstacle = object.AddComponent<Crate>();
        EXPECT_EQ(DamageOfAShot(target, kBeforeTheOthers, kUp * 0.8f), damage);
        EXPECT_EQ(obstacle.hits, 1);
        Destroy(object);
    }
}

TEST_F(SniperTest, HeLooksRoundThroughTheScopeAloneAndNotBehindHim) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    Pass(1);
    const Vec3 ahead = SniperCamera::GetDirection();
    SniperControls::EventDragged({0, 10});
    EXPECT_LT(Angle(SniperCamera::GetDirection(), ahead), 0.1f);
    SniperControls::EventSnipingButtonPressed();
    EXPECT_FALSE(Character::instance->SkinHost().BodyRenderer().Enabled()) << "he stands before it";
    EXPECT_FALSE(UISniperMode::instance->cardsContract->ActiveSelf()) << "his contract covers it";
    for (const float side : {-1.0f, 1.0f}) {
        for (int drag = 0; drag < 20; ++drag) SniperControls::EventDragged({0, side * 10});
        EXPECT_NEAR(Angle(SetY(SniperCamera::GetDirection(), 0), SetY(ahead, 0)),
                    SniperGameplay::instance->maxVerticalAngleSpan / 2, 1);
    }
}

TEST_F(SniperTest, AShotKicksTheViewUpAndItComesBack) {
    AimWithAFinger();
    Pass(0.6f);
    const Vec3 aim = SniperCamera::GetDirection();
    Input::Release(1);
    float highest = 0;
    for (int tick = 0; tick < 60; ++tick) {
        Game().Tick();
        highest = std::max(highest, Angle(SniperCamera::GetDirection(), aim));
    }
    ASSERT_EQ(shots, 1);
    EXPECT_NEAR(highest, SniperBalance::RecoilAngle, 1);
    EXPECT_LT(Angle(SniperCamera::GetDirection(), aim), 0.1f);
}

TEST_F(SniperTest, AHeadIsHitUpToTheTopOfHairOrHatAndNotBesideIt) {
    constexpr Vec3 kBeforeTheOthers{12, 0, 20.2f};
    for (const std::string kind : {"enemy_snipermode", "boss_snipermode"}) {
        SCOPED_TRACE(kind);
        Begin("sniper/rooftop");
        ASSERT_TRUE(WalkToTheNest());
        const auto targets = Find<SniperModeEnemyFSM>();
        SniperModeEnemyFSM& target =
            **std::ranges::find_if(targets, [&](auto* one) { return one->Object().Name() == kind; });
        const SkinHost& body = *target.GetSkinHost();
        const float top = body.BodyRenderer().WorldBounds().max.y;
        const float eyes = body.Skeleton()[Bone::Head].Position().y + 0.25f;
        const auto damage = [&](Vec3 point) { return DamageOfAShot(target, kBeforeTheOthers, point); };
        EXPECT_EQ(damage({0, top - 0.08f, 0}), SniperBalance::HeadshotDamage);
        EXPECT_EQ(damage({0, eyes, 0}), SniperBalance::HeadshotDamage);
        EXPECT_EQ(damage({0, top - 0.8f, 0}), SniperBalance::Damage);
        for (const float side : {-0.33f, 0.33f}) EXPECT_EQ(damage({side, eyes, 0}), 0);
        EXPECT_EQ(damage({0, top + 0.05f, 0}), 0);
        End();
    }
}

TEST_F(SniperTest, WhoAlarmsThemAndDawdlesIsShot) {
    AlarmThem();
    const Ref<LevelFlowController> level = LevelFlowController::instance;
    EXPECT_TRUE(PassUntil([] { return PlayerStatsHandler::instance->Dead(); }, 90));
    Pass(2);
    const Skeleton& body = Character::instance->SkinHost().Skeleton();
    EXPECT_LT(body[Bone::Head].Position().z, body[Bone::Hips].Position().z - 0.3f) << "he lies on his back";
    EXPECT_TRUE(PassUntil([&] { return !level && InLevel(); })) << "he begins anew";
    EXPECT_EQ(wins, 0);
}

TEST_F(SniperTest, TheSignsOverTheirHeadsFaceThePlayer) {
    AlarmThem();
    Pass(1);
    const std::vector<AlwaysControlRotation*> signs = Find<AlwaysControlRotation>();
    ASSERT_FALSE(signs.empty());
    for (const AlwaysControlRotation* sign : signs)
        EXPECT_LT(Angle(sign->Object().Forward(), SniperCamera::GetDirection()), 1);
}

TEST_F(SniperTest, TheyTurnRoundToShootAndDoNotFlipRound) {
    AlarmThem();
    std::map<SniperModeEnemyFSM*, Vec3> facing;
    float sharpest = 0;
    const auto isHit = [&] {
        for (SniperModeEnemyFSM* guard : Find<SniperModeEnemyFSM>()) {
            const Vec3 before = std::exchange(facing[guard], guard->Object().Forward());
            if (before != kZero) sharpest = std::max(sharpest, Angle(before, facing[guard]));
        }
        return PlayerStatsHandler::instance->HealthPercentage() < 1;
    };
    ASSERT_TRUE(PassUntil(isHit, 90));
    EXPECT_LT(sharpest, 25) << "degrees a tick";
}

TEST_F(SniperTest, TheWinIsToldOnceHoweverManyFallTogether) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    KillTargets();
    Pass(1);
    EXPECT_EQ(wins, 0) << "the player sees the last one fall first";
    Pass(5);
    EXPECT_EQ(wins, 1);
    ExpectOrdinaryPlay();
}

TEST_F(SniperTest, WhatSeveralFallingTogetherAreWorthIsReadBelowTheirCards) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    KillTargets();
    const RectTransform& cards = *UISniperMode::instance->topEnemiesAndHealth->GetComponent<RectTransform>();
    int seen = 0;
    for (int tenths = 0; tenths < 20; ++tenths) {
        Pass(0.1f);
        for (const Ref<Text>& word : UITextAnnouncer::instance->texts) {
            if (!word->Enabled()) continue;
            ++seen;
            EXPECT_FALSE(cards.Contains(word->Rectangle().CenterOnScreen())) << tenths;
        }
    }
    EXPECT_GT(seen, 5);
    EXPECT_EQ(UITextAnnouncer::instance->shift, Vec2(0)) << "the cards are gone";
}

TEST_F(SniperTest, WhoComesBackToLifeTakesTheRifleAgain) {
    BeginWithTwoLives();
    ASSERT_TRUE(SteerIntoPlay());
    EXPECT_TRUE(RifleIsMarked());
    ASSERT_TRUE(WalkToTheNest());
    EXPECT_FALSE(RifleIsMarked()) << "he holds it";
    FairSniper player(2);
    PassUntil([&] { return player.Play(), SniperShooter::IsTargeting(); });
    player.LetGo();
    DieAndComeBack();
    EXPECT_TRUE(RifleIsMarked());
    ExpectOrdinaryPlay();
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
    ASSERT_TRUE(WalkToTheNest());
    EXPECT_TRUE(Snipe(player));
    Pass(3);
    EXPECT_EQ(wins, 1);
}

TEST_F(SniperTest, WhenTheLastTargetFallsWithTheHeroTheRifleKnowsIt) {
    BeginWithTwoLives();
    ASSERT_TRUE(WalkToTheNest());
    KillTargets();
    DieAndComeBack();
    EXPECT_EQ(wins, 0) << "the dead have not won";
    ExpectOrdinaryPlay();
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    WalkTo({nest.x, nest.z}, 0.6f);
    Pass(1);
    EXPECT_EQ(wins, 1);
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    EXPECT_TRUE(PlayLevel());
}

// The hero is revived before the fall of the last target has been shown.
TEST_F(SniperTest, AQuickRevivalDoesNotTellTheWinTwice) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    KillTargets();
    PlayerStatsHandler::instance->Death(kUp, true);
    Pass(0.2f);
    PlayerStatsHandler::instance->Revive();
    Pass(3);
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    WalkTo({nest.x, nest.z}, 0.6f);
    Pass(1);
    EXPECT_EQ(wins, 1);
}

TEST_F(SniperTest, TargetsMayFallBeforeHeHoldsTheRifle) {
    Begin();
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    WalkTo({nest.x, nest.z}, 0.6f);
    ASSERT_TRUE(PassUntil([] { return SniperShooter::IsGameplayActive(); }, 1));
    KillTargets();
    Pass(6);
    EXPECT_EQ(wins, 1);
    ExpectOrdinaryPlay();
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
}

TEST_F(SniperTest, HisDroneIsGoneAsSoonAsHeKneelsAtTheCaseAndComesBackWithTheWin) {
    Begin();
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("weapon_dronebaton"), true, false);
    ASSERT_TRUE(WalkTo({4, 6}));
    EXPECT_EQ(Find<PlayerDrone>().size(), 1);
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    WalkTo({nest.x, nest.z}, 0.6f);
    ASSERT_TRUE(PassUntil([] { return SniperShooter::IsGameplayActive(); }, 1));
    EXPECT_TRUE(Find<PlayerDrone>().empty());
    KillTargets();
    Pass(6);
    EXPECT_EQ(Find<PlayerDrone>().size(), 1);
}

TEST_F(SniperTest, ALevelLeftInTheMiddleLeavesNothingBehind) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    FairSniper player(3);
    PassUntil([&] { return player.Play(), SniperShooter::IsTargeting(); });
    Game().LoadScene("first_steps_1");
    player.LetGo();
    Pass(0.1f);
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EXPECT_FALSE(SniperShooter::IsGameplayActive());
    EXPECT_FALSE(SniperModeEnemyFSM::gameplayActive.Value());
    EXPECT_TRUE(PlayLevel());
}

TEST_F(SniperTest, ARoundTakesAPatientLookAndAnEmptyRifleIsReloaded) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    int rounds = SniperBalance::MaxAmmo, reloads = 0;
    SniperShooter::EventShot.Add(SniperShooter::instance.Get(), [&](bool) { ++shots; });
    SniperShooter::EventAmmoChanged.Add(SniperShooter::instance.Get(), [&](int left) { rounds = left; });
    SniperShooter::EventReloadStarted.Add(SniperShooter::instance.Get(), [&](float) { ++reloads; });
    const auto look = [&](float seconds) {
        SniperControls::EventSnipingButtonPressed();
        SniperControls::EventPressed();
        SniperControls::EventDragged({-40, 0});  // into the sky
        Pass(seconds);
        SniperControls::EventReleased();
    };
    look(0.3f);
    EXPECT_EQ(shots, 0);
    Pass(0.5f);
    EXPECT_TRUE(SniperShooter::IsTargeting());
    Pass(0.5f);
    EXPECT_FALSE(SniperShooter::IsTargeting());
    for (int shot = 1; shot <= SniperBalance::MaxAmmo; ++shot) {
        look(0.6f);
        EXPECT_EQ(shots, shot);
        if (shot < SniperBalance::MaxAmmo) Pass(1);
    }
    EXPECT_EQ(rounds, 0);
    Pass(0.5f);
    EXPECT_EQ(reloads, 1);
    SniperControls::EventSnipingButtonPressed();
    EXPECT_FALSE(SniperShooter::IsTargeting());
    Pass(1.7f);
    EXPECT_EQ(rounds, SniperBalance::MaxAmmo);
}

TEST_F(SniperTest, WhoAimsAgainAtOnceFindsTheScopeStillThere) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    SniperControls::EventSnipingButtonPressed();
    SniperControls::EventPressed();
    Pass(1);
    SniperControls::EventReleased();
    ASSERT_TRUE(PassUntil([] { return !SniperShooter::IsTargeting(); }, 2));
    SniperControls::EventSnipingButtonPressed();
    Game().Tick();
    EXPECT_GT(UISniperMode::instance->sniperView->alpha, 0.9f) << "the level flashes";
}

TEST_F(SniperTest, TheViewFollowsAFingerEvenlyAt60PicturesASecond) {
    AimWithAFinger();
    Pass(0.6f);
    std::vector<float> turns;
    for (int picture = 1; picture <= 20; ++picture) {
        Input::Move(1, {0.5f + 0.004f * static_cast<float>(picture), 0.5f});
        for (float lead = picture % 2 ? 0.5f : 1; lead >= 0; --lead) {
            Input::SetLead(lead);
            const Vec3 before = SniperCamera::GetDirection();
            Game().Tick();
            turns.push_back(Angle(before, SniperCamera::GetDirection()));
        }
    }
    const auto [least, most] = std::ranges::minmax(turns);
    EXPECT_GT(least, most * 0.9f);
}

TEST_F(SniperTest, AFingerThatComesDownBehindAPauseNeitherFiresNorTurnsTheView) {
    AimWithAFinger();
    Pass(0.6f);
    Input::Release(1);
    Pass(0.6f);
    ASSERT_EQ(shots, 1);
    ASSERT_TRUE(SniperShooter::IsTargeting());
    TapKey("Escape");
    const Vec3 aim = SniperCamera::GetDirection();
    const Vec2 key = UIButton::WayBack()->Object().Rectangle()->CenterOnScreen() / Input::ScreenSize();
    Input::Press(1, {key.x, 1 - key.y});
    Game().Tick();
    Input::Move(1, {key.x + 0.05f, 1 - key.y});
    Game().Tick();
    EXPECT_LT(glm::distance(SniperCamera::GetDirection(), aim), 0.001f);
    Input::Release(1);
    Game().Tick();
    EXPECT_FALSE(GameSpeed::IsPaused());
    EXPECT_EQ(shots, 1);
}

TEST_F(SniperTest, OneThumbAimsWhileTheOneThatSteeredStillLiesThere) {
    Begin();
    const Vec3 nest = SniperGameplay::instance->Object().Position();
    ASSERT_TRUE(WalkTo({nest.x, nest.z}, 0.6f));
    Input::Press(3, {0.2f, 0.8f});
    ASSERT_TRUE(WalkToTheNest());
    SniperShooter::EventShot.Add(SniperShooter::instance.Get(), [this](bool) { ++shots; });
    SniperControls::EventSnipingButtonPressed();
    Input::Press(1, {0.5f, 0.5f});
    Pass(0.6f);
    const Vec3 aim = SniperCamera::GetDirection();
    Input::Move(1, {0.6f, 0.5f});
    Game().Tick();
    EXPECT_GT(glm::distance(SniperCamera::GetDirection(), aim), 0.01f);
    Input::Release(1);
    Game().Tick();
    EXPECT_EQ(shots, 1);
}

TEST_F(SniperTest, TheFingerOnTheKeyAimsWhateverOthersDo) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    Pass(1);
    SniperShooter::EventShot.Add(SniperShooter::instance.Get(), [this](bool) { ++shots; });
    const Vec2 key = UISniperMode::instance->sniperButtonTrigger->Object().Rectangle()->CenterOnScreen() /
                     Input::ScreenSize();
    const auto expectAim = [&](int finger, Vec2 place, bool aims) {
        const Vec3 before = SniperCamera::GetDirection();
        Input::Move(finger, place);
        Game().Tick();
        EXPECT_EQ(glm::distance(SniperCamera::GetDirection(), before) > 0.01f, aims) << finger;
    };
    constexpr int kThumb = 1, kLater = 2, kHand = 3;
    Input::Press(kHand, {0.03f, 0.97f});
    Pass(0.1f);
    Input::Press(kThumb, {key.x, 1 - key.y});
    Pass(0.6f);
    Input::Press(kLater, {0.9f, 0.2f});
    Game().Tick();
    expectAim(kLater, {0.8f, 0.2f}, false);
    expectAim(kHand, {0.13f, 0.97f}, false);
    expectAim(kThumb, {key.x - 0.1f, 1 - key.y}, true);
    Input::Release(kHand);
    Input::Release(kLater);
    Pass(0.1f);
    EXPECT_EQ(shots, 0);
    Input::Release(kThumb);
    Game().Tick();
    EXPECT_EQ(shots, 1);
}

// To press the key that ends the pause the player has to lift the finger that aims.
TEST_F(SniperTest, NoRoundIsFiredFromBehindAPause) {
    AimWithAFinger();
    Pass(1);
    TapKey("Escape");
    const Vec3 aim = SniperCamera::GetDirection();
    Input::Move(1, {0.7f, 0.6f});
    Game().Tick(2);
    EXPECT_LT(glm::distance(SniperCamera::GetDirection(), aim), 0.001f) << "his targets stand still";
    Input::Release(1);
    Pass(0.5f);
    Tap(UIButton::WayBack()->Object());
    Pass(0.5f);
    EXPECT_FALSE(GameSpeed::IsPaused());
    EXPECT_EQ(shots, 0);
    Pass(1);
    EXPECT_FALSE(SniperShooter::IsTargeting());
}

TEST_F(SniperTest, NoRoundIsFiredWhenThePlayerIsCalledAway) {
    AimWithAFinger();
    Pass(1);
    Game().PauseApplication(true);
    Input::LetGo();
    Game().PauseApplication(false);
    Pass(0.5f);
    EXPECT_EQ(shots, 0);
    Pass(1);
    EXPECT_FALSE(SniperShooter::IsTargeting());
}

TEST_F(SniperTest, WhoWantsToRunOnAfterTheLastShotRunsAsSoonAsHeMay) {
    Begin();
    ASSERT_TRUE(WalkToTheNest());
    Pass(1);
    KillTargets();
    Pass(0.5f);
    Input::Press(1, {0.5f, 0.7f});
    Pass(0.1f);
    Input::Move(1, {0.5f, 0.8f});
    Pass(2);
    EXPECT_NEAR(SharedValues::stickDirection.Value().y, -1, 0.01f);
    Input::Release(1);
}
