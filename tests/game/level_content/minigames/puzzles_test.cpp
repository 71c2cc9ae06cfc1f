#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/store/key_value_store.h"
#include "game/base/math_ext.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/wire.h"
#include "game/level_content/props/safe_chest.h"
#include "support/furnished_floor.h"
#include "support/puzzle_finger.h"

// What solves the puzzles of terminals and safes, and what is left of a try when the player gives up.
namespace game {
namespace {

class PuzzlesTest : public FurnishedFloor {
protected:
    PuzzlesTest() {
        for (const char* lesson :
             {UISafeMiniGame::MINIGAME_SAFE_FIRST_LAUNCH, UIWiresMiniGame::MINIGAME_WIRES_FIRST_LAUNCH})
            KeyValueStore::Shared().Set(lesson, 1);
    }

    void Open(MiniGame& puzzle) {
        solved = 0;
        if (puzzle.EventCompleted.Empty()) puzzle.EventCompleted.Add(&hero, [this] { ++solved; });
        puzzle.Appear();
        Pass(0.5f);
    }
    void GiveUp(const MiniGameOverlay& overlay) {
        finger.Touch(overlay, *overlay.closeButton);
        EXPECT_FALSE(overlay.IsOpen());
    }

    const PuzzleFinger finger{world};
    int solved = 0;
};

TEST_F(PuzzlesTest, AKeypadWantsItsWholeCodeAndForgetsAWrongOne) {
    MiniGame& puzzle = *Put<DeviceDisablerMiniGame>("terminal", kAway, R"({"code": "4711"})").minigame;
    const UICodeMiniGame& keypad = *UICodeMiniGame::instance;
    struct Situation {
        const char* what;
        std::vector<const char*> typed;  // with a pause after each
        const char* shown;
        bool isSolved = false;
    };
    const Situation situations[] = {
        {"a part of it", {"471"}, "471"},
        {"the rest, after giving up", {"1"}, "1"},
        {"a wrong one", {"4712"}, ""},
        {"a key while it still shakes", {"47124", "4711"}, "4711", true},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        Open(puzzle);
        EXPECT_EQ(keypad.textField->text, "");
        for (const char* keys : situation.typed) {
            finger.Type(keys);
            Pass(0.7f);
        }
        EXPECT_EQ(keypad.textField->text, situation.shown);
        EXPECT_EQ(solved, situation.isSolved);
        if (!situation.isSolved) GiveUp(keypad);
    }
}

TEST_F(PuzzlesTest, WhoeverSolvedOneCannotGiveItUpAnyMore) {
    MiniGame& puzzle = *Put<DeviceDisablerMiniGame>("terminal", kAway, R"({"code": "1"})").minigame;
    Open(puzzle);
    finger.Type("1");
    finger.Touch(*UICodeMiniGame::instance, *UICodeMiniGame::instance->closeButton);
    Pass(1);
    EXPECT_EQ(solved, 1);
}

TEST_F(PuzzlesTest, EachPlugWantsTheSocketOfItsColour) {
    MiniGame& puzzle =
        *Put<DeviceDisablerMiniGame>("terminal", kAway, R"({"puzzle": "wires", "colours": "ygp"})").minigame;
    const UIWiresMiniGame& board = *UIWiresMiniGame::instance;
    // The socket of each plug, or - for a plug in its nest, whose cable doesn't show.
    const auto places = [&] {
        std::string all;
        for (const auto& plug : board.plugs) {
            const auto holds = [&](const auto& socket) { return socket.HasConnectionWith(plug); };
            const auto socket = std::ranges::find_if(board.sockets, holds);
            const bool isPlugged = socket != board.sockets.end();
            EXPECT_EQ(plug.wire->line->Enabled(), isPlugged);
            EXPECT_LT(glm::distance(plug.wire->Positions().front(), plug.wire->Object().Position()), 1);
            all += isPlugged ? static_cast<char>('0' + (socket - board.sockets.begin()))
                             : (plug.Position() == plug.nest->Position() ? '-' : '?');
        }
        return all;
    };
    struct Situation {
        const char* what;
        std::vector<std::pair<int, int>> moves;  // a plug, and its socket
        const char* places;
        bool isSolved = false;
    };
    const Situation situations[] = {
        {"mixed up", {{0, 0}, {1, 1}, {2, 2}}, "012"},
        {"two into one", {{0, 2}, {1, 2}}, "2--"},
        {"one pulled over", {{0, 0}, {0, 2}, {1, 1}, {2, 0}}, "210", true},
    };
    for (const Situation& situation : situations) {
        SCOPED_TRACE(situation.what);
        Open(puzzle);
        EXPECT_EQ(places(), "---");
        for (const auto& [plug, socket] : situation.moves) finger.Plug(plug, socket);
        EXPECT_EQ(places(), situation.places);
        Pass(1);
        EXPECT_EQ(solved, situation.isSolved);
        if (!situation.isSolved) GiveUp(board);
    }
}

TEST_F(PuzzlesTest, ADialWantsItsNumbersInTheirOrderAndALightTellsRoughlyWhere) {
    auto& puzzle = dynamic_cast<SafeMiniGame&>(*Put<SafeChestGiver>("safe", kAway).minigame);
    puzzle.winDivisionIndexes = {20, 5, 12};
    UISafeMiniGame& dial = *UISafeMiniGame::instance;
    size_t found = 0;
    dial.EventDivisionHitted.Add(&hero, [&] {
        const float place = 10.0f * static_cast<float>(puzzle.winDivisionIndexes.at(found++));
        EXPECT_LT(std::abs(DeltaAngle(dial.WheelAngle(), -place)), 6) << found;
        const float light = ToEuler(dial.shiny->Object().LocalRotation()).z;
        EXPECT_LT(std::abs(DeltaAngle(light, place)), 31) << found;
    });
    Open(puzzle);
    for (int drag = 0; drag < 4 && found == 0; ++drag) finger.TurnTheDial(1);
    EXPECT_EQ(found, 1);
    GiveUp(dial);
    found = 0;
    Open(puzzle);
    finger.TurnTheDial();
    Pass(2);
    EXPECT_EQ(found, 3) << "whoever gave up begins anew";
    EXPECT_EQ(solved, 1);
}

}  // namespace
}  // namespace game
