#include <gmock/gmock.h>

#include "engine/physics/rigidbody.h"
#include "engine/render/effects/world_text.h"
#include "engine/sound/audio_source.h"
#include "game/base/shared_values.h"
#include "game/character/joystick.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/level_content/devices/device_rooms.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/minigames/shade_and_blur.h"
#include "game/level_content/props/doors.h"
#include "game/level_content/props/safe_chest.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_perk.h"
#include "game/widgets/world/level_timer.h"

// The puzzles of terminals and safes, solved by a player in a small level.
namespace game {
namespace {

constexpr Vec2 kScreens[] = {{540, 960}, {540, 1080}, {540, 1170}, {540, 1260}};  // 9:16 to 9:21

using PuzzleRooms = DeviceRooms;

TEST_F(PuzzleRooms, APuzzleClosesWhenTheHeroDiesAtIt) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    PlayerStatsHandler::instance->Death(kUp, true);
    Pass(0.1f);
    EXPECT_FALSE(UICodeMiniGame::instance->IsOpen());
    EXPECT_FALSE(Character::instance->Enabled());
}

TEST_F(PuzzleRooms, AThumbThatSteersOnTypesNothing) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Pass(0.5f);
    const auto typedBy = [this](float way) {
        Input::Press(1, {0.5f, 0.6f});
        Pass(0.1f);
        Input::Move(1, {0.5f + way, 0.6f});
        Pass(0.5f);
        Input::Press(2, {0.05f, 0.95f});  // the other hand takes hold of the phone
        Pass(0.1f);
        Input::Release(1);
        Input::Release(2);
        Pass(0.1f);
        return UICodeMiniGame::instance->textField->text.size();
    };
    EXPECT_EQ(typedBy(0.08f), 0);
    EXPECT_EQ(typedBy(0.03f), 1);
}

TEST_F(PuzzleRooms, AShotThatWasOnItsWayMissesTheHeroAtAPuzzle) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    const auto hit = [] {
        const float before = PlayerStatsHandler::instance->Health();
        PlayerStatsHandler::instance->GetHit(HitType::Projectile, nullptr, 1, kUp);
        return PlayerStatsHandler::instance->Health() < before;
    };
    EXPECT_FALSE(hit());
    Pass(0.4f);
    Finger().Touch(*UICodeMiniGame::instance, *UICodeMiniGame::instance->closeButton);
    Pass(1);
    EXPECT_TRUE(hit());
}

// A clock over the puzzle would look as if it showed how much time is left to solve it.
TEST_F(PuzzleRooms, NoClockOrJoystickOfTheLevelLiesOnAPuzzle) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7, 8.3f}));
    const TimerHandle disguise = SingletonTimer::AddTimer(10, [] {});
    const SceneObject& clock =
        UITimerManager::AddTimer<UITimer>(Character::instance->Object(), 2.0f * kUp, disguise).Object();
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Pass(0.3f);
    const SceneObject& joystick = Joystick::instance->Object();
    for (const SceneObject* shown : {&clock, &joystick}) EXPECT_FALSE(shown->ActiveInHierarchy());
    TapKey("Escape");
    for (const SceneObject* shown : {&clock, &joystick}) EXPECT_TRUE(shown->ActiveInHierarchy());
}

TEST_F(PuzzleRooms, APuzzleOutOfWhichTheHeroLeaptOpensAgain) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Character::instance->Body().Teleport({5, 0, 8});
    Pass(2);
    TapKey("Escape");
    Pass(1.1f);
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    EXPECT_TRUE(WaitFor<UICodeMiniGame>());
}

// Each time the hero steps off the mat, a timer starts that makes the puzzle ready to open again. A timer
// that is still running when the puzzle opens must not open it once more.
TEST_F(PuzzleRooms, APuzzleThatWasClosedStaysSoWhileTheHeroStandsThere) {
    constexpr Vec3 kThere{7.5f, 0, 9.3f}, kAway{5, 0, 8};
    Enter("keypad");
    ASSERT_TRUE(WalkTo({kThere.x, kThere.z}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Pass(1);
    TapKey("Escape");
    Pass(1);
    for (const auto& [place, seconds] :
         {std::pair(kAway, 0.5f), {kThere, 0.1f}, {kAway, 0.5f}, {kThere, 1.0f}}) {
        Character::instance->Body().Teleport(place);
        Pass(seconds);
    }
    ASSERT_TRUE(UICodeMiniGame::instance->IsOpen());
    TapKey("Escape");
    Pass(3);
    EXPECT_FALSE(UICodeMiniGame::instance->IsOpen());
}

TEST_F(PuzzleRooms, TheLevelBehindAPuzzleKeepsItsShapeInEveryWindow) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    for (const Vec2 screen : {Vec2{540, 960}, {1280, 720}, {2560, 1080}}) {
        Input::SetScreen(screen);  // the player pulls at the window's edge
        Game().Tick();
        EXPECT_NEAR(UIShadeAndBlur::instance->lens->Aspect(), screen.x / screen.y, 0.03f);
    }
}

TEST_F(PuzzleRooms, TheKeypadIsSolvedOnEveryPhone) {
    for (const Vec2 screen : kScreens) {
        SCOPED_TRACE(screen.y);
        Input::SetScreen(screen);
        Enter("keypad");
        ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
        ASSERT_TRUE(WaitFor<UICodeMiniGame>());
        EXPECT_FALSE(Gameplay::going);
        Pass(0.4f);
        Finger().Type("4712");
        EXPECT_TRUE(AlertEnabler::IsEnabled()) << "a wrong code is heard";
        Pass(0.5f);
        Finger().TypeWithTwoThumbs("4711");
        Pass(1);
        EXPECT_TRUE(Gameplay::going);
        EXPECT_TRUE(WalkToTheExit());
        End();
    }
}

TEST_F(PuzzleRooms, TheWiresAreSolvedOnEveryPhone) {
    for (const Vec2 screen : kScreens) {
        SCOPED_TRACE(screen.y);
        Input::SetScreen(screen);
        Enter("wires");
        ASSERT_TRUE(WalkTo({2.5f, 9.3f}));
        ASSERT_TRUE(WaitFor<UIWiresMiniGame>());
        Pass(1);
        UIWiresMiniGame& board = *UIWiresMiniGame::instance;
        for (const auto& [plug, socket] : {std::pair(0, 2), {1, 1}, {2, 0}}) {
            EXPECT_TRUE(board.IsOpen());
            Finger().Plug(plug, socket);
        }
        Pass(1);
        EXPECT_FALSE(board.IsOpen());
        EXPECT_TRUE(WalkToTheExit());
        End();
    }
}

TEST_F(PuzzleRooms, AHandShowsWhoNeverHadThePuzzleWhatToDo) {
    for (const auto& [room, place] : {std::pair("safe", Vec2(2.5f, 12.15f)), {"wires", {2.5f, 9.3f}}}) {
        SCOPED_TRACE(room);
        const MiniGameOverlay* puzzle = nullptr;
        const auto open = [&] {
            const auto puzzles = Game().FindAll<MiniGameOverlay>();
            const auto found = std::ranges::find_if(puzzles, &MiniGameOverlay::IsOpen);
            puzzle = found == puzzles.end() ? nullptr : *found;
            return puzzle != nullptr;
        };
        const auto isTaught = [&] { return puzzle->tutorial->ActiveInHierarchy(); };
        Enter(room);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        for (const MiniGameOverlay* closed : Game().FindAll<MiniGameOverlay>())
            EXPECT_FALSE(closed->tutorial && closed->tutorial->ActiveSelf());
        ASSERT_TRUE(WalkTo(place));
        ASSERT_TRUE(PassUntil(open, 3.5f));
        Pass(2);
        EXPECT_TRUE(isTaught());
        Input::Press(1, {0.3f, 0.9f});
        Pass(0.1f);
        Input::Move(1, {0.4f, 0.9f});
        Pass(0.1f);
        Input::Release(1);
        Pass(2);
        EXPECT_FALSE(isTaught()) << "he tries it";
        Pass(1.5f);
        EXPECT_TRUE(isTaught()) << "he hesitates";

        TapKey("Escape");
        Character::instance->Body().Teleport({5, 0, 8});
        Pass(2);
        ASSERT_TRUE(WalkTo(place));
        ASSERT_TRUE(PassUntil(open, 3.5f));
        Pass(5);
        EXPECT_FALSE(isTaught()) << "he knows it by now";
        End();
    }
}

// The objects of a puzzle stand far away from the level.
TEST_F(PuzzleRooms, APuzzleIsHeardWhereTheHeroIs) {
    Enter("safe");
    ASSERT_TRUE(WalkTo({2.5f, 12.15f}));
    ASSERT_TRUE(
        PassUntil([] { return UISafeMiniGame::instance && UISafeMiniGame::instance->IsOpen(); }, 3.5f));
    int heard = 0;
    for (const AudioSource* sound : Game().FindAll<AudioSource>()) {
        if (!sound->IsPlaying() || sound->loop) continue;
        ++heard;  // the puzzle makes a sound as it appears
        if (sound->spatial)
            EXPECT_LT(glm::distance(sound->Object().Position(), HeroPlace()), 30) << sound->clip->Name();
    }
    EXPECT_GT(heard, 0);
}

TEST_F(PuzzleRooms, TheSafeIsSolvedOnEveryPhone) {
    for (const Vec2 screen : kScreens) {
        SCOPED_TRACE(screen.y);
        Input::SetScreen(screen);
        Enter("safe");
        ASSERT_TRUE(WalkTo({2.5f, 12.15f}));
        ASSERT_TRUE(
            PassUntil([] { return UISafeMiniGame::instance && UISafeMiniGame::instance->IsOpen(); }, 3.5f));
        EXPECT_FALSE(LevelEndNode::instance->IsOpen());
        Pass(1.2f);
        UISafeMiniGame& dial = *UISafeMiniGame::instance;
        constexpr int kThumb = 7;
        Input::Press(kThumb, {0.9f, 0.95f});  // another thumb only rests on the screen
        Finger().TurnTheDial();
        Input::Release(kThumb);
        EXPECT_TRUE(PlayerInventory::instance->GetTakenPerks().empty());
        Pass(2);
        EXPECT_FALSE(dial.IsOpen());
        EXPECT_EQ(PlayerInventory::instance->GetTakenPerks().size(), 1u);
        EXPECT_TRUE(LevelEndNode::instance->IsOpen());
        EXPECT_TRUE(WalkToTheExit());
        End();
    }
}

TEST_F(PuzzleRooms, AThumbThatTurnedTheDialSteersFromWhereItLies) {
    constexpr int kThumb = 1;
    const auto isOpen = [] { return UISafeMiniGame::instance && UISafeMiniGame::instance->IsOpen(); };
    for (const bool stays : {false, true}) {  // whether the steering thumb never left the screen
        Enter("safe");
        ASSERT_TRUE(PassUntil([&] {
            if (InLevel() && !isOpen()) SteerTowards({2.5f, 0, 12.15f});
            return isOpen();
        }));
        if (!stays) LetGo();
        Pass(1.2f);
        Input::Press(kThumb, {0.2f, 0.6f});
        Pass(0.1f);
        Input::Move(kThumb, {0.7f, 0.6f});
        Pass(0.1f);
        UISafeMiniGame::instance->AnimateWin();
        Pass(2);
        ASSERT_TRUE(Gameplay::going);
        EXPECT_EQ(SharedValues::stickDirection.Value(), Vec2(0)) << "he runs off by himself";
        Input::Move(kThumb, {0.7f, 0.7f});
        Pass(0.5f);
        EXPECT_NEAR(SharedValues::stickDirection.Value().y, -1, 0.01f);
        Input::Release(kThumb);
        End();
    }
}

TEST_F(PuzzleRooms, AThumbThatPullsWhileASolvedPuzzleSinksSteersAtOnce) {
    Enter("keypad");
    ASSERT_TRUE(WalkTo({7.5f, 9.3f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    UICodeMiniGame::instance->AnimateWin();
    Pass(0.1f);
    Input::Press(1, {0.5f, 0.7f});
    Pass(0.1f);
    Input::Move(1, {0.5f, 0.8f});
    Pass(2);
    EXPECT_NEAR(SharedValues::stickDirection.Value().y, -1, 0.01f);
    Input::Release(1);
}

TEST_F(PuzzleRooms, InALiveEventASafeHoldsNoPerkThatFindsNothingInItsLevel) {
    Enter("safe");
    ASSERT_TRUE(PassUntil([] { return bool(PlayerInventory::instance); }));
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTesla);
    PlayerInventory& inventory = *PlayerInventory::instance;
    for (int hero = 0; hero < 5; ++hero) {
        while (inventory.HasFreePerkSlots()) Game().FindFirst<SafeChestGiver>()->giveItem();
        for (const PlayerPerk* perk : inventory.GetTakenPerks())
            EXPECT_THAT(perk->id,
                        testing::Not(testing::AnyOf("perk_keyhack", "perk_codehack", "perk_jammer")));
        inventory.ClearItems();
    }
}

TEST_F(PuzzleRooms, TwoTerminalsOfOneKindDoNotHearEachOther) {
    Enter("terminals");
    ASSERT_TRUE(WalkTo({8, 7.35f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Pass(0.5f);
    Finger().Touch(*UICodeMiniGame::instance, *UICodeMiniGame::instance->closeButton);
    EXPECT_FALSE(UICodeMiniGame::instance->IsOpen());
    ASSERT_TRUE(WalkTo({2, 7.35f}));
    ASSERT_TRUE(WaitFor<UICodeMiniGame>());
    Pass(0.5f);
    Finger().Type("22");
    Pass(1);
    EXPECT_FALSE(AlertEnabler::IsEnabled()) << "the first one heard a wrong code";
    EXPECT_FALSE(Game().FindFirst<LasersTrap>()->IsActive());
    EXPECT_FALSE(Game().FindFirst<ElectricDoor>()->IsOpened());
}

}  // namespace
}  // namespace game
